using QIR.CORVANTE;

namespace Tivane.Tests.Live;

/// <summary>
/// Tests that songs and stories can be played to their ends if files that the content server lists are missing, damaged or never sent.
/// </summary>
public sealed class MissingFileTests : PlayedGame
{
    private const string Effects = "Se/Se.acb", Song = "610000001";

    /// <param name="fault">The server's simulated failure for these files.</param>
    /// <param name="files">Parts of the names of files that songs and stories need.</param>
    [Theory]
    [InlineData("status 404", "livemusic-", "voice-scenario-")]
    [InlineData("short", "movie-", "tivane-voice-")]
    [InlineData("drop", "movie-")]
    [InlineData("status 404", "MiniCharacter-Character-", "StandCharacter-Face-")]
    [InlineData("short", "Tivane-Stage-", "ScenarioBackground-", "Tivane-Jacket-", "bgm-")]
    [InlineData("status 404", "se-se", "se-story", "StandCharacter-Body-", "Tivane-View-Tutorial-")]
    public void Songs_and_stories_can_be_finished_although_files_are_missing_or_damaged(string fault, params string[] files)
    {
        foreach (var file in files) Server.Switches.Set($"{fault} {file}");
        GoHome();
        if (files.Contains("se-se")) TakeAwayEffects();
        Read();
        Sing();
        Assert.False(ErrorService.Instance.IsShow);
        Assert.All(files, file => Assert.Contains(Server.Requests.All, request => request.Path.Contains(file)));
    }

    /// <param name="line">The simulated failure of the connection: it breaks off (drop), or stays open without any reply (quiet).</param>
    [Theory]
    [InlineData("drop")]
    [InlineData("quiet")]
    public void Songs_and_stories_can_be_finished_if_their_sounds_cannot_be_downloaded(string line)
    {
        string[] sounds = ["livemusic-", "voice-scenario-", "bgm-"];
        foreach (var sound in sounds) Server.Switches.Set($"{line} {sound}");
        // Read opens the story without the game's first download, which could not end: it waits for the sound files that the server doesn't send
        // here.
        Read();
        Sing();
        Assert.False(ErrorService.Instance.IsShow);
        Assert.All(sounds, sound => Assert.Contains(Server.Requests.All, request => request.Path.Contains(sound)));
    }

    [Fact]
    public void A_song_whose_chart_cannot_be_downloaded_does_not_start_and_costs_nothing()
    {
        Server.Switches.Set("player trained");
        Server.Switches.Set($"status 404 Tivane-LiveData-{Song}");
        GoHome();
        Driver.Open(nameof(LiveSelectView));
        Driver.Wait(1);
        Driver.Tap("Information/Start");
        Driver.Tap("SupporterRow");
        Driver.View(nameof(LiveSelectDeckView));
        TakeRequests();
        Driver.Tap("Bottom/Start");
        Driver.View(nameof(CommonConfirmView));
        Driver.Expect("\"The Notes Are Lost\"");
        Driver.Wait(0.5);
        Driver.Tap("\"OK\"");
        Driver.ExpectNone(nameof(CommonConfirmView));
        Assert.Empty(TakeRequests("/api/"));
        Driver.Tap("Ways/Home");
        Driver.View(nameof(HomeView));
    }

    /// <summary>
    /// Unloads the sound effects, which are installed with the program, so that the client requests them from the content server. Also removes the
    /// song's dance and effect timelines from the index of files.
    /// </summary>
    private void TakeAwayEffects()
    {
        var removing = SoundUlvoService.Instance.StartStep(SoundHelper.RemoveCueSheetAndUnbindVerdo(Effects));
        FramesUntil(() => removing.HasEnded);
        foreach (var timeline in (string[])[LiveHelper.GetDanceDataName(Song), LiveHelper.GetEffectDataName(Song)])
            Assert.True(AssetBundleService.Instance.AssetIndex.FileIndex.Remove(AssetBundleHelper.ComplementBasePath(timeline)));
    }

    private void Read()
    {
        Driver.Open(nameof(MainScenarioSelectView));
        Driver.Tap("Rows/Episode");
        Driver.View(nameof(ScenarioView), 60);
        for (var frame = 0; !ScenarioPlayer.Instance.Object.GetAllBelow<Component>().Exists(static shown => shown.Name == "ToBeContinued"); frame++)
        {
            Assert.True(frame < 20_000, Engine.Driver.Dump());
            if (frame % 10 == 0) ScenarioPlayer.Instance.OnClick();
            Frames();
        }
        Driver.Wait(1);
        Driver.Tap("640,300");
        Driver.View(nameof(ItemAcceptPopupView));
    }

    /// <summary>Plays a song up to its result screen, but skips the middle.</summary>
    private void Sing()
    {
        Driver.Open($"{nameof(LiveSelectView)} MuiscId={Song}");
        Driver.Wait(1);
        StartLive();
        Until(static () => SoundGamePlayer.Instance.PlayState == SoundGamePlayer.State.Play);
        Driver.Wait(8);
        var player = SoundGamePlayer.Instance;
        Assert.InRange(player.GetSoundTime(), 7900, 8100);
        Assert.InRange(player.GetSoundMaxTime(), 100_000, 104_000);
        player.SetBgmTime(player.GetSoundMaxTime() - 3000);
        Driver.View(nameof(LiveResultView), 60);
        Until(static () => ViewService.Instance.GetView<LiveResultView>() is { } result
            && result.Object.GetAllBelow<StandardText>().Exists(static text => text.Name == "Points"));
    }
}
