/*
 * Drives the options pop-up with taps and gauge moves against a sample server, then checks the
 * playing music, the data kept on the device and the user settings. The constructor starts the
 * server and the driver and calls Enter, which builds the device's services and logs in. A test
 * calls Open, changes values with Move or a tap, calls Apply, and reads Data, Options or Value.
 * Begin restarts the game while the same server keeps running, so what is read afterwards has
 * outlived the old services.
 */
using QIR.CORVANTE;
using Tivane.Tests.Api;
using Tivane.Tests.Server;

namespace Tivane.Tests.Options;

/// <summary>Tests the options screen with the sample server.</summary>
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

    /// <summary>
    /// Looked up at each read, because Enter adds a new LocalDataService after a restart and a kept
    /// reference would show the old one's data.
    /// </summary>
    private static LocalData Data => LocalDataService.Instance.Data!;

    private static UserOptionSettingsStruct Options => UserService.Instance.StructCache.Get<UserOptionSettingsStruct>()!;

    [Fact]
    public void Applied_options_take_effect_at_once_and_are_kept_after_a_restart()
    {
        Open();
        Move("Music", 8);
        driver.Tap("Effects/button");
        // Sounds stay muted when their volume changes.
        driver.Tap("Voices/button");
        Move("Voices", 2);
        driver.Tap("Speeds4");
        // The gauge stands at 8, but the music still has its starting volume of 5, heard as 0.5.
        // Only Apply turns the 8 into 0.8.
        Assert.Equal(0.5f, music.Volume);
        Apply();
        Assert.Equal(0.8f, music.Volume);
        Assert.Equal(0, OptionHelper.GetVolume("Se"));
        Assert.Equal(0.025f, OptionHelper.GetTextSpeed(TextSpeedType.None));

        driver.Tap("Tabs2");
        Move("LiveMusic", 9);
        Move("LiveVoices", 1);
        Move("NoteSpeed", 6);
        driver.Tap("LiveEffects/button");
        Move("Timing", -12);
        foreach (var choice in (string[])["Stage1", "Lanes1", "Taps2"]) driver.Tap(choice);
        // The gauge counts tenths, so -12 is shown as 1.2 with a true minus sign (U+2212), not a
        // hyphen.
        driver.ExpectText("Offset", "−1.2");
        Apply();
        driver.Tap("Tabs3");
        foreach (var choice in (string[])["Stamina1", "Event1"]) driver.Tap(choice);
        Apply();

        Begin();
        // Muting is a flag of its own: the effects keep their volume of 5, although GetVolume gave
        // 0 for them.
        Assert.Equal(new { BgmVolume = 8, SeVolume = 5, VoiceVolume = 2, IsMuteSe = true, IsMuteVoice = true },
            new { Data.BgmVolume, Data.SeVolume, Data.VoiceVolume, Data.IsMuteSe, Data.IsMuteVoice });
        Assert.Equal(new { LiveBgmVolume = 9, LiveSeVolume = 5, LiveVoiceVolume = 1 }, new { Data.LiveBgmVolume, Data.LiveSeVolume, Data.LiveVoiceVolume });
        Assert.Equal(
            new { TextDisplaySpeed = 4, NotesSpeed = 6, HitTestAdjustment = -12, LiveStagingType = LiveStagingType.Poor, ShouldDisplayLane = false,
                NotesSound = 2 },
            new { Options.TextDisplaySpeed, Options.NotesSpeed, Options.HitTestAdjustment, Options.LiveStagingType, Options.ShouldDisplayLane,
                Options.NotesSound });
        Assert.Equal(new { IsMute = true, WasNotifyWhenRecovery = false, WasNotifyWhenQuest = true, WasNotifyWhenEvent = false },
            new { Options.IsMute, Options.WasNotifyWhenRecovery, Options.WasNotifyWhenQuest, Options.WasNotifyWhenEvent });
        // Simple staging also switches off the movies on the monitors, the particles and the glow sticks.
        Assert.True(Options is { IsShowStagingCharacter: true, IsShowStagingMonitor: false, IsShowStagingParticle: false, IsShowStagingCyalume: false });
        Open();
        Assert.Equal(new { Music = 8, Voices = 2, NoteSpeed = 6, Timing = -12 },
            new { Music = Value("Music"), Voices = Value("Voices"), NoteSpeed = Value("NoteSpeed"), Timing = Value("Timing") });
    }

    [Fact]
    public void Changing_one_option_keeps_all_others()
    {
        Open();
        Change("Tabs2", static () => Move("Timing", -12), static options => options.HitTestAdjustment = -12);
        Change("Tabs1", () => driver.Tap("Voices/button"), static options => options.IsMute = true);
        Change("Tabs3", () => driver.Tap("Stamina1"), static options => options.WasNotifyWhenRecovery = false);
        Change("Tabs1", () => driver.Tap("Speeds1"), static options => options.TextDisplaySpeed = 1);

        void Change(string tab, Action choose, Action<UserOptionSettingsStruct> change)
        {
            // Copies the current options through JSON, so that changing the expectation can't
            // touch the cached object. The copy is made anew for each change, so the last one
            // already contains the results of the three before.
            var expected = FieldJson.Read<UserOptionSettingsStruct>(FieldJson.Write(Options))!;
            change(expected);
            driver.Tap(tab);
            choose();
            Apply();
            Assert.Equal(FieldJson.Write(expected), FieldJson.Write(Options));
        }
    }

    [Fact]
    public void Closing_the_options_without_applying_them_changes_nothing_even_after_choosing_defaults()
    {
        var before = FieldJson.Write(Options);
        Open();
        Move("Music", 0);
        driver.Tap("Speeds1");
        driver.Tap("Tabs2");
        Move("NoteSpeed", 7);
        driver.Tap("Defaults");
        Frames(30);
        // Defaults resets the open tab only: NoteSpeed goes from 7 back to 3, while Music, on the
        // first tab, keeps the 0 chosen before.
        Assert.Equal(new { NoteSpeed = 3, Music = 0 }, new { NoteSpeed = Value("NoteSpeed"), Music = Value("Music") });
        driver.Tap("Close");
        driver.ExpectNone(nameof(OptionPopupView));
        Assert.Equal(new { BgmVolume = 5, Volume = 0.5f }, new { Data.BgmVolume, music.Volume });
        Assert.Equal(before, FieldJson.Write(Options));
        Assert.DoesNotContain(sample.Running.Requests.All, static request => request.Path.EndsWith("setting/update"));
    }

    [Fact]
    public void If_the_server_cannot_be_reached_changed_options_show_an_error_and_are_not_applied()
    {
        Open();
        Move("Music", 10);
        // Apply() isn't used after this, because its fixed wait doesn't fit a lost request: the
        // test waits for the error text, then ten more frames in which a late change would show.
        sample.Running.Switches.Set("drop setting/update");
        driver.Tap("Apply");
        FramesUntil(() => ErrorText is not null);
        Frames(10);
        Assert.Equal(new { BgmVolume = 5, Volume = 0.5f }, new { Data.BgmVolume, music.Volume });
        Assert.False(InputService.Instance.IsLocked);
    }

    [Fact]
    public void If_the_device_cannot_save_the_options_a_pop_up_says_so_once_and_offers_another_attempt()
    {
        // A folder now has the name of a file that saving needs, so each attempt fails until the
        // folder is deleted.
        var obstacle = Directory.CreateDirectory(Path.Combine(Loop.Storage.Folder, "preferences.json.new"));
        Open();
        Change(8);
        // The first answer tries again, which fails and brings the same pop-up back; the second
        // one closes it.
        foreach (var answer in (string[])["Embed.Popup001", "Embed.Popup002"])
        {
            driver.Expect("\"[Embed.Settings002] is not exist\"");
            driver.Tap($"\"[{answer}] is not exist\"");
            driver.Wait(0.5);
        }
        // This save fails too, but the problem was already reported, so the pop-up must not come
        // again.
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

    /// <summary>
    /// The beats are a second apart, and one step of the offset stands for 0.02 seconds. Taps that
    /// are 0.06 seconds late give -3; 0.96 seconds count as 0.04 early and give 2.
    /// </summary>
    [Theory]
    [InlineData(0.06, 5, -3)]
    [InlineData(0.96, 5, 2)]
    // A single tap may be an accident, so the calibration gives no offset for it.
    [InlineData(0.1, 1, 0)]
    // A typical delay of wireless headphones.
    [InlineData(0.3, 5, -15)]
    public void The_calibration_gives_late_taps_a_negative_offset_and_early_taps_a_positive_one(double seconds, int taps, float value)
    {
        float? decided = null;
        Run(ViewService.Instance.AddView(new NotesHitAdjustmentPopupView.Context { OnDecide = chosen => decided = chosen }));
        driver.Wait(1 + seconds);
        for (var i = 0; i < taps; i++)
        {
            driver.Tap("Pad");
            // The tap itself takes two frames.
            driver.Wait(1 - 2 / 60.0);
        }
        driver.Tap("Decide");
        // A tap can only fall on a frame, and a frame of 1/60 second is almost one step, so one
        // step of difference is allowed. For a single tap the 0 must be exact.
        Assert.InRange(decided!.Value, value - (value == 0 ? 0 : 1), value + (value == 0 ? 0 : 1));
    }

    /// <summary>Closes the game and starts it again on the same device.</summary>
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
        // Must be set before the environment is selected, so that the steps below reach the sample
        // server: login first, then the user's data, then the texts.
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
        // While the pop-up is still growing, a tap could miss its controls.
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
        // Inactive gauges are included because a test may read a row of a tab that isn't open.
        // Single throws if the name fits no gauge or more than one.
        return ViewService.Instance.GetView<OptionPopupView>()!.Object.GetAllBelow<Gauge>(includeInactive: true)
            .Single(gauge => gauge.Name == row || gauge.Object.Parent!.Name == row);
    }

    private void Run(Step step) => FramesUntil(() => step.HasEnded);
}
