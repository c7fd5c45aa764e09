using System.Diagnostics;

namespace Tivane.Tests.Scenes;

/// <summary>Loading as it goes with the real clock, where a large scene takes longer than a small one.</summary>
public sealed class SceneOrderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("tivane-test-").FullName;

    [Fact]
    public void Scenes_open_in_the_order_in_which_they_were_asked_for()
    {
        using var loop = new GameLoop(new() { ProfileFolder = folder });
        using var largeMayCome = new ManualResetEventSlim();
        loop.Assets.Mount(new TextFiles { ["Large.scene"] = "", ["Small.scene"] = "" });
        loop.Assets.Add((path, _) =>
        {
            if (path == "Large.scene") largeMayCome.Wait();
            return new SceneFile { Path = path, Build = _ => { } };
        });
        loop.Scenes.Load("Large.scene");
        var small = loop.Scenes.Load("Small.scene", SceneMode.Replace);
        var time = Stopwatch.StartNew();
        while (!small.File.IsDone && time.Elapsed.TotalSeconds < 10) loop.RunFrame();
        Assert.Empty(loop.Scenes.Open);
        largeMayCome.Set();
        while (!small.IsDone && time.Elapsed.TotalSeconds < 10) loop.RunFrame();
        Assert.Equal(["Small"], loop.Scenes.Open.Select(scene => scene.Name));
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
