using QIR.CORVANTE;
using Tivane.Tests.Api;
using Tivane.Tests.Server;

namespace Tivane.Tests.Options;

/// <summary>The options' screen, changed as a player does it, on the sample server.</summary>
public sealed class OptionTests : ApiTest
{
    private readonly TestServer sample;
    private readonly Engine.Driver driver;
    private SceneObject device = null!;
    private SoundUlvoBgmPlayer music = null!;

    public OptionTests()
    {
        Loop.Assets.Mount(new FolderSource(Desktop.ProgramFolders.Content));
        sample = new(Clock);
        AtEnd(sample.Dispose);
        driver = new(() => Frames());
        AtEnd(driver.Dispose);
        Enter();
    }

    private static LocalData Data => LocalDataService.Instance.Data!;

    private static UserOptionSettingsStruct Options => UserService.Instance.StructCache.Get<UserOptionSettingsStruct>()!;

    [Fact]
    public void What_is_applied_counts_at_once_and_is_there_after_a_restart()
    {
        Open();
        Move("Music", 8);
        driver.Tap("Effects/button");
        driver.Tap("Voices/button");
        Move("Voices", 2);
        driver.Tap("Speeds4");
        Assert.Equal(0.5f, music.Volume);
        Apply();
        Assert.Equal(0.8f, music.Volume);
        Assert.Equal(0, OptionHelper.GetVolume("Se"));
        Assert.Equal(0.025f, OptionHelper.GetTextSpeed(TextSpeedType.None));

        driver.Tap("Tabs2");
        Move("LiveMusic", 9);
        Move("LiveVoices", 1);
        Move("NoteSpeed", 6);
        Move("Timing", -12);
        foreach (var choice in (string[])["Stage1", "Lanes1", "Taps2"]) driver.Tap(choice);
        driver.ExpectText("Offset", "−1.2");
        Apply();
        driver.Tap("Tabs3");
        foreach (var choice in (string[])["Stamina1", "Event1"]) driver.Tap(choice);
        Apply();

        Begin();
        Assert.Equal((8, 5, 2, true, true), (Data.BgmVolume, Data.SeVolume, Data.VoiceVolume, Data.IsMuteSe, Data.IsMuteVoice));
        Assert.Equal((9, 5, 1), (Data.LiveBgmVolume, Data.LiveSeVolume, Data.LiveVoiceVolume));
        Assert.Equal((4, 6, -12, LiveStagingType.Poor, false, 2),
            (Options.TextDisplaySpeed, Options.NotesSpeed, Options.HitTestAdjustment, Options.LiveStagingType, Options.ShouldDisplayLane, Options.NotesSound));
        Assert.Equal((true, false, true, false), (Options.IsMute, Options.WasNotifyWhenRecovery, Options.WasNotifyWhenQuest, Options.WasNotifyWhenEvent));
        // What a simple stage does without follows from that choice.
        Assert.True(Options is { IsShowStagingCharacter: true, IsShowStagingMonitor: false, IsShowStagingParticle: false, IsShowStagingCyalume: false });
        Open();
        Assert.Equal((8, 2, 6, -12), (Value("Music"), Value("Voices"), Value("NoteSpeed"), Value("Timing")));
    }

    [Fact]
    public void Whoever_changes_one_option_keeps_all_others()
    {
        Open();
        Change("Tabs2", static () => Move("Timing", -12), static options => options.HitTestAdjustment = -12);
        Change("Tabs1", () => driver.Tap("Voices/button"), static options => options.IsMute = true);
        Change("Tabs3", () => driver.Tap("Stamina1"), static options => options.WasNotifyWhenRecovery = false);
        Change("Tabs1", () => driver.Tap("Speeds1"), static options => options.TextDisplaySpeed = 1);

        void Change(string tab, Action choose, Action<UserOptionSettingsStruct> change)
        {
            var expected = FieldJson.Read<UserOptionSettingsStruct>(FieldJson.Write(Options))!;
            change(expected);
            driver.Tap(tab);
            choose();
            Apply();
            Assert.Equal(FieldJson.Write(expected), FieldJson.Write(Options));
        }
    }

    [Fact]
    public void Closing_leaves_all_as_it_was_and_defaults_only_show()
    {
        var before = FieldJson.Write(Options);
        Open();
        Move("Music", 0);
        driver.Tap("Speeds1");
        driver.Tap("Tabs2");
        Move("NoteSpeed", 7);
        driver.Tap("Defaults");
        Frames(30);
        Assert.Equal((3, 0), (Value("NoteSpeed"), Value("Music")));
        driver.Tap("Close");
        driver.ExpectNone(nameof(OptionPopupView));
        Assert.Equal((5, 0.5f, before), (Data.BgmVolume, music.Volume, FieldJson.Write(Options)));
        Assert.DoesNotContain(sample.Running.Requests.All, static request => request.Path.EndsWith("setting/update"));
    }

    [Fact]
    public void A_failed_update_is_told_and_changes_nothing_on_the_device()
    {
        Open();
        Move("Music", 10);
        sample.Running.Switches.Set("drop setting/update");
        driver.Tap("Apply");
        FramesUntil(() => ErrorText is not null);
        Frames(10);
        Assert.Equal((5, 0.5f), (Data.BgmVolume, music.Volume));
        Assert.False(InputService.Instance.IsLocked);
    }

    [Fact]
    public void Who_has_no_room_for_his_settings_is_told_once_and_can_try_again()
    {
        var obstacle = Directory.CreateDirectory(Path.Combine(Loop.Storage.Folder, "preferences.json.new"));
        Open();
        Change(8);
        foreach (var answer in (string[])["Embed.Popup001", "Embed.Popup002"])
        {
            driver.Expect("\"[Embed.Settings002] is not exist\"");
            driver.Tap($"\"[{answer}] is not exist\"");
            driver.Wait(0.5);
        }
        Change(9);
        driver.ExpectNone(nameof(CommonConfirmView));
        obstacle.Delete();
        Change(3);
        Assert.False(Loop.Preferences.IsUnsaved);
        Assert.Equal(3, Data.BgmVolume);
        Entries.Clear();

        void Change(int volume)
        {
            Move("Music", volume);
            Apply();
        }
    }

    [Theory]
    [InlineData(0.06, 5, -3)]
    [InlineData(0.96, 5, 2)]
    // Once may have been without care.
    [InlineData(0.1, 1, 0)]
    // Headphones without a cable.
    [InlineData(0.3, 5, -15)]
    public void Who_taps_after_the_cymbal_is_judged_later(double seconds, int taps, float value)
    {
        float? decided = null;
        Run(ViewService.Instance.AddView(new NotesHitAdjustmentPopupView.Context { OnDecide = chosen => decided = chosen }));
        driver.Wait(1 + seconds);
        for (var i = 0; i < taps; i++)
        {
            driver.Tap("Pad");
            // A tap takes two frames itself.
            driver.Wait(1 - 2 / 60.0);
        }
        driver.Tap("Decide");
        Assert.InRange(decided!.Value, value - (value == 0 ? 0 : 1), value + (value == 0 ? 0 : 1));
    }

    /// <summary>The game is closed and started again on the same device.</summary>
    private void Begin()
    {
        device.Destroy();
        Restart();
        Enter();
    }

    private void Enter()
    {
        device = new("Device", Scene);
        device.Add<SortingService>();
        device.Add<LocalDataService>();
        device.Add<SoundUlvoService>();
        Frames(2);
        music = new SceneObject("Music", device).Add<SoundUlvoBgmPlayer>();
        ConfigService.Instance.Config.EnvironmentUrl = sample.Running.EnvironmentUrl;
        Run(Host.StartStep(EnvironmentSelection.Run()));
        Run(Host.StartStep(LoginService.Instance.Login(null)));
        Run(APIService.Instance.Send("data/update", new EmptyStruct(), static _ => { }));
        Run(Host.StartStep(LanguageService.Instance.LoadTexts()));
    }

    private void Open()
    {
        Run(ViewService.Instance.AddView(new OptionPopupView.Context()));
        driver.View(nameof(OptionPopupView));
        // What still grows is easily missed.
        driver.Wait(0.5);
    }

    private void Apply()
    {
        driver.Tap("Apply");
        Frames(30);
    }

    private static void Move(string row, int value) => GaugeOf(row).Slider.Value = value;

    private static int Value(string row) => (int)GaugeOf(row).Slider.Value;

    private static Gauge GaugeOf(string row)
    {
        return ViewService.Instance.GetView<OptionPopupView>()!.Object.GetAllBelow<Gauge>(includeInactive: true)
            .Single(gauge => gauge.Name == row || gauge.Object.Parent!.Name == row);
    }

    private void Run(Step step) => FramesUntil(() => step.HasEnded);
}
