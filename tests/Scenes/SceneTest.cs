namespace Tivane.Tests.Scenes;

/// <summary>Base class for tests whose content files are written in the test.</summary>
public abstract class SceneTest : GameTest
{
    protected SceneTest()
    {
        SceneTypes.Register(typeof(SceneTest).Assembly);
        Loop.Assets.Mount(Files);
        Files["UI/skirt.png"] = Files["star.png"] = "";
    }

    private protected TextFiles Files { get; } = [];

    /// <summary>Opens a scene that consists of the given XML elements.</summary>
    protected Scene Open(string elements, string path = "UI/Test.scene")
    {
        Files[path] = $"<Scene>{elements}</Scene>";
        var load = Loop.Scenes.Load(path);
        Frames(3);
        return load.Scene ?? throw new InvalidOperationException(string.Join('\n', Entries.Select(entry => entry.Text)));
    }

    /// <summary>Tries to open a scene with a mistake, and returns the error message.</summary>
    protected string OpenWrong(string elements)
    {
        Files["UI/Test.scene"] = $"<Scene>{elements}</Scene>";
        Loop.Scenes.Load("UI/Test.scene");
        Frames(3);
        return TakeFailure().Text;
    }
}
