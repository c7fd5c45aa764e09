using System.Diagnostics;

namespace Tivane.Tests.Scenes;

/// <summary>Loads scenes with the real clock, where a large scene takes longer than a small one.</summary>
public sealed class SceneOrderTests() : GameTest(TimeProvider.System)
{
    [Fact]
    public void Scenes_open_in_the_order_in_which_they_were_requested()
    {
        using var largeMayCome = new ManualResetEventSlim();
        Loop.Assets.Mount(new TextFiles { ["Large.scene"] = "", ["Small.scene"] = "" });
        Loop.Assets.Add((path, _) =>
        {
            if (path == "Large.scene") largeMayCome.Wait();
            return new SceneFile { Path = path, Build = _ => { } };
        });
        Loop.Scenes.Load("Large.scene");
        var small = Loop.Scenes.Load("Small.scene", SceneMode.Replace);
        var time = Stopwatch.StartNew();
        while (!small.File.IsDone && time.Elapsed.TotalSeconds < 10) Loop.RunFrame();
        Assert.Equal([Scene], Loop.Scenes.Open);
        largeMayCome.Set();
        while (!small.IsDone && time.Elapsed.TotalSeconds < 10) Loop.RunFrame();
        Assert.Equal(["Small"], Loop.Scenes.Open.Select(scene => scene.Name));
    }
}
