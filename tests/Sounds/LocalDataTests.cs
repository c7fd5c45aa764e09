/*
 * Checks how local settings are loaded, saved and turned into volumes. Start stands for a new
 * start of the game: it replaces the settings service while the preferences stay, so only saved
 * values survive.
 */
namespace Tivane.Tests.Sounds;

/// <summary>Tests of the settings that are stored on this device.</summary>
public sealed class LocalDataTests : GameTest
{
    private const string Key = "LocalData";

    private LocalData Data => LocalDataService.Instance.Data!;

    [Fact]
    public void Local_settings_are_written_only_when_saved_and_read_at_the_next_start()
    {
        Start();
        Assert.Equal(new { SeVolume = 5, LiveBgmVolume = 5, IsMuteVoice = false }, new { Data.SeVolume, Data.LiveBgmVolume, Data.IsMuteVoice });
        // Loading the defaults writes nothing; only SaveData does.
        Assert.False(Loop.Preferences.Has(Key));
        Data.SeVolume = 3;
        LocalDataService.Instance.SaveData();
        Assert.Equal("""
            {"SaveChangeMonthTime":"","BgmVolume":5,"SeVolume":3,"VoiceVolume":5,"IsMuteBgm":false,"IsMuteSe":false,"IsMuteVoice":false,"LiveBgmVolume":5,"LiveSeVolume":5,"LiveVoiceVolume":5,"IsMuteLiveBgm":false,"IsMuteLiveSe":false,"IsMuteLiveVoice":false}
            """, Loop.Preferences.Get(Key));
        // This change isn't saved, so the next start brings back 3.
        Data.SeVolume = 9;
        Start();
        Assert.Equal(3, Data.SeVolume);
    }

    /// <summary>
    /// The three cases are broken JSON, a word where a number belongs, and valid JSON that holds no
    /// object.
    /// </summary>
    [Theory]
    [InlineData("{ damaged")]
    [InlineData("""{"SeVolume":"loud"}""")]
    [InlineData("null")]
    public void Unreadable_local_settings_are_replaced_by_defaults(string text)
    {
        Loop.Preferences.Set(Key, text);
        Start();
        Assert.Equal(5, Data.SeVolume);
    }

    [Fact]
    public void Each_sound_group_has_the_volume_of_its_settings()
    {
        Assert.Equal(0.5f, OptionHelper.GetVolume("Bgm"));
        Start();
        (Data.BgmVolume, Data.LiveSeVolume, Data.SeVolume, Data.IsMuteLiveVoice) = (10, 2, 7, true);
        // A setting of 0 to 10 becomes a tenth of its value: 7 gives 0.7 and 2 gives 0.2.
        // Unchanged groups have the default 5, so 0.5, and a muted one has 0 whatever its setting.
        Assert.Equal([0.7f, 1, 0.5f, 0.5f, 0.2f, 0], Enum.GetNames<SoundUlvoConfig.Group>().Select(OptionHelper.GetVolume));
        // An unknown group name gets the volume of SeVolume.
        Assert.Equal(0.7f, OptionHelper.GetVolume("none"));
    }

    private void Start()
    {
        if (LocalDataService.IsValid) LocalDataService.Instance.Object.Destroy();
        // The old service must be gone before the new one is added; the frames after that let the
        // new one load.
        Frames();
        new SceneObject("Settings", Scene).Add<LocalDataService>();
        Frames();
    }
}
