namespace Tivane.Tests.Scenes;

/// <summary>A running game whose content is written in the test.</summary>
public abstract class SceneTest : GameTest
{
    protected SceneTest()
    {
        SceneTypes.Register(typeof(SceneTest).Assembly);
        Loop.Assets.Mount(Files);
        Files["UI/skirt.png"] = Files["star.png"] = "";
    }

    private protected TextFiles Files { get; } = [];

    /// <summary>Opens a scene written as its inner elements.</summary>
    protected Scene Open(string elements, string path = "UI/Test.scene")
    {
        Files[path] = $"<Scene>{elements}</Scene>";
        var load = Loop.Scenes.Load(path);
        Frames(3);
        return load.Scene ?? throw new InvalidOperationException(string.Join('\n', Entries.Select(entry => entry.Text)));
    }

    /// <summary>The messages for a scene that can't be opened.</summary>
    protected string OpenWrong(string elements)
    {
        Files["UI/Test.scene"] = $"<Scene>{elements}</Scene>";
        Loop.Scenes.Load("UI/Test.scene");
        Frames(3);
        return TakeFailure().Text;
    }
}
