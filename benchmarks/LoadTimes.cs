/*
 * Loads pictures, then whole scenes, then dressed figures, and records the frames that pass
 * meanwhile. Before each round the bundles and unused assets are unloaded, so that a load has to
 * go through the cache again. Wait drives all of this: it starts a coroutine on the bootstrap
 * object and runs frames until that has ended. What a round has created is removed at its end,
 * before the next one unloads.
 */
using System.Diagnostics;
using QIR.CORVANTE;

namespace Tivane.Benchmarks;

/// <summary>
/// Measures how long the loading of downloaded screens and pictures holds up the main thread: its work for a frame, minus its work for a frame
/// without loading.
/// </summary>
public static class LoadTimes
{
    private static readonly string[] pictures = ["Tivane/Gallery/Card/72.png", "Tivane/Gallery/Card/22.png", "Tivane/Gallery/Card/91.png",
        "Tivane/Live/Note/tap.png", "Tivane/Common/Image/Background/seaside.png"];

    public static void Print(GameWindow window, string profile)
    {
        using var client = new ServedClient(window, profile);
        var game = client.Game;
        var host = game.Scenes.Get<BootstrapKernel>()!;
        var service = AssetBundleService.Instance;
        var screen = new SceneObject("Screen", game.Scenes.Create("Pictures"));
        screen.Add<Canvas>();
        var shown = new List<SceneObject>();

        Console.WriteLine($"\n{"Loading from the cache",-26}{"usual frame",15}{"longest",12}{"total",12}");
        for (var round = 0; round < 4; round++)
        {
            service.Unload(unloadAllLoadedObjects: false);
            Wait(AssetBundleHelper.UnloadUnusedAssets());
            // The usual frame is the middle of 60 frames without loading, so a single slow one
            // doesn't shift it.
            var still = Enumerable.Range(0, 60).Select(_ => RunFrame()).Order().ElementAt(30);
            var times = new List<double>();
            // Each picture is waited for before the next load starts, so the loads never overlap
            // and the list holds the frames of all five.
            foreach (var path in pictures)
                times.AddRange(Wait(service.LoadAssetAsync<Sprite>(path, Show)));
            // The last picture may be drawn for the first time only in the frame after its load.
            // The extra entry also keeps the list from being empty, on which Max would throw.
            times.Add(RunFrame());
            // Subtracts the usual frame from the longest only: with 4 ms and 10 ms, the table
            // shows 6 ms. The total keeps whole frames. The first round isn't printed, as its
            // files may still have to be downloaded.
            if (round > 0) Console.WriteLine($"{"five pictures",-26}{still,12:0.0} ms{times.Max() - still,9:0.0} ms{times.Sum(),9:0} ms");
            foreach (var picture in shown) picture.Destroy();
            shown.Clear();
        }

        void Show(Sprite? sprite)
        {
            var picture = new SceneObject("Picture", screen);
            // A missing picture has to stop the run, since a failed load would otherwise count as
            // a fast one.
            picture.Add<Image>(image => image.Sprite = sprite ?? throw new FileNotFoundException("A picture of the content has another name now."));
            shown.Add(picture);
        }

        foreach (var view in (string[])["CommonConfirmView", "GalleryView"])
            for (var round = 0; round < 3; round++)
            {
                service.Unload(unloadAllLoadedObjects: false);
                Wait(AssetBundleHelper.UnloadUnusedAssets());
                Scene? opened = null;
                // The callback stores the scene, which is needed afterwards to unload it.
                var times = Wait(service.LoadSceneAsync(service.GetScenePath(view), scene => opened = scene));
                times.Add(RunFrame());
                Console.WriteLine($"{view,-26}{"",15}{times.Max(),9:0.0} ms{times.Sum(),9:0} ms");
                Wait(Unload(opened!));
            }

        Console.WriteLine($"\n{"From the cache",-26}{"shown after",15}{"frames",12}");
        for (var round = 0; round < 6; round++)
        {
            service.Unload(unloadAllLoadedObjects: false);
            Wait(AssetBundleHelper.UnloadUnusedAssets());
            var figure = new SceneObject("Figure", screen).Add<MiniCharacter>();
            var start = Stopwatch.GetTimestamp();
            var frames = Wait(Dress(figure)).Count;
            // The first round isn't printed, because it may have to download the dress.
            if (round > 0) Console.WriteLine($"{"a figure of an idol",-26}{Stopwatch.GetElapsedTime(start).TotalMilliseconds,12:0} ms{frames,12}");
            if (figure.Character is null) throw new FileNotFoundException("The dress of the content has another name now.");
            figure.Object.Destroy();
        }

        // Loads the figure first and its motion controller after that, so the time printed covers
        // both, one after the other.
        static System.Collections.IEnumerator Dress(MiniCharacter figure)
        {
            yield return figure.SetLoadCharacterAsset("102", false);
            yield return MiniCharacterHelper.LoadCharacterContoroller("102", MiniCharacterHelper.HomeMotion, figure.SetLoadedCharacterController);
        }

        static System.Collections.IEnumerator Unload(Scene scene)
        {
            yield return Game.Scenes.Unload(scene);
        }

        List<double> Wait(System.Collections.IEnumerator routine)
        {
            // Returns the time of each frame that ran, and an empty list if the routine ends as
            // soon as it is started.
            var (step, times) = (host.StartStep(routine), new List<double>());
            while (!step.HasEnded) times.Add(RunFrame());
            return times;
        }

        double RunFrame() => client.RunFrame();
    }
}
