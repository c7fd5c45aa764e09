/*
 * Starts the game twice and compares the requests under /content/. After each start, Settle waits
 * until the downloads are over, and LookAndHear loads a jacket and a song. TakeRequests then has
 * to return only what was requested since its previous call, or the second comparison would also
 * see the first start.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Framework;

/// <summary>Checks which files the game downloads from the sample server when it starts.</summary>
public sealed class StartUpTests : PlayedGame
{
    [Fact]
    public void The_first_start_downloads_the_used_content_and_the_second_only_the_indexes()
    {
        string[] indexes = ["AssetBundle/Android/index", "Pack/Android/index"];
        Settle();
        LookAndHear();
        var calls = TakeRequests("/content/");
        Assert.Equal(indexes, calls[..2]);
        Assert.Contains("AssetBundle/Android/Tivane-Jacket-610000001", calls);
        Assert.Contains("Pack/Android/livemusic-610000001", calls);
        Loop.Scenes.Load("Tivane/Bootstrap.scene", SceneMode.Replace);
        Frames(3);
        Settle();
        LookAndHear();
        Assert.Equal(indexes, TakeRequests("/content/"));
    }

    /// <summary>
    /// A request count of 0 is also true before the first request begins, so 120 frames pass
    /// between the title's appearance and that check.
    /// </summary>
    private void Settle()
    {
        FramesUntil(static () => ViewService.IsValid && ViewService.Instance.GetView<TitleView>() is not null);
        Frames(120);
        FramesUntil(static () => HttpService.Instance.RequestCount() == 0);
    }

    private void LookAndHear()
    {
        Texture? jacket = null;
        Run(AssetBundleService.Instance.LoadAssetAsync<Texture>(PathHelper.JacketNamePath("610000001"), loaded => jacket = loaded));
        Assert.NotNull(jacket);
        var song = PathHelper.LiveMusicPath("610000001");
        Run(SoundUlvoService.Instance.LoadCueSheet(song, useAwb: true, isEmbed: false));
        Assert.NotNull(SoundUlvoService.Instance.GetCueSheet(song));
    }

    /// <summary>
    /// Starts the routine as a step of the sound service, also for the jacket, and advances frames
    /// until it ends.
    /// </summary>
    private void Run(System.Collections.IEnumerator routine)
    {
        var step = SoundUlvoService.Instance.StartStep(routine);
        FramesUntil(() => step.HasEnded);
    }
}
