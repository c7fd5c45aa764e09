using QIR.CORVANTE;

namespace Tivane.Tests.Live;

/// <summary>The content server lists files that it doesn't have, or that are damaged, or never sends: songs and stories go on to their ends.</summary>
public sealed class MissingFileTests : PlayedGame
{
    private const string Effects = "Se/Se.acb", Song = "610000001";

    /// <param name="fault">What the server makes of them.</param>
    /// <param name="files">Some for a song, some for a story.</param>
    [Theory]
    [InlineData("status 404", "livemusic-", "voice-scenario-")]
    [InlineData("short", "movie-", "tivane-voice-")]
    [InlineData("drop", "movie-")]
    [InlineData("status 404", "MiniCharacter-Character-", "StandCharacter-Face-")]
    [InlineData("short", "Tivane-Stage-", "ScenarioBackground-", "Tivane-Jacket-", "bgm-")]
    [InlineData("status 500", "se-se", "se-story", "StandCharacter-Body-", "Tivane-View-Tutorial-")]
    public void A_song_and_a_story_reach_their_ends_without(string fault, params string[] files)
    {
        foreach (var file in files) Server.Switches.Set($"{fault} {file}");
        GoHome();
        if (files.Contains("se-se")) TakeAwayEffects();
        Read();
        Sing();
        Assert.False(ErrorService.Instance.IsShow);
        Assert.All(files, file => Assert.Contains(Server.Requests.All, request => request.Path.Contains(file)));
    }

    /// <param name="line">It is gone, or nothing comes over it.</param>
    [Theory]
    [InlineData("drop")]
    [InlineData("quiet")]
    public void A_line_over_which_no_sounds_come_ends_neither_song_nor_story(string line)
    {
        string[] sounds = ["livemusic-", "voice-scenario-", "bgm-"];
        foreach (var sound in sounds) Server.Switches.Set($"{line} {sound}");
        // Without the first download, which needs all that it asks for.
        Read();
        Sing();
        Assert.False(ErrorService.Instance.IsShow);
        Assert.All(sounds, sound => Assert.Contains(Server.Requests.All, request => request.Path.Contains(sound)));
    }

    [Fact]
    public void Without_its_notes_a_song_costs_nothing()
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

    /// <summary>They come with the program; what the content server says about them counts for who has lost them.</summary>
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

    /// <summary>The middle of the song is left out.</summary>
    private void Sing()
    {
        Driver.Open($"{nameof(LiveSelectView)} MuiscId={Song}");
        Driver.Wait(1);
        GoOnStage();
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
