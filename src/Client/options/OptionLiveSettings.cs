using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The options tab for playing songs: volumes, speed and timing of the notes, and effects.</summary>
public sealed class OptionLiveSettings : OptionVolumes
{
    /// <summary>Indexed by <see cref="LiveSettingType"/>.</summary>
    [FromScene] private List<LiveSetting> liveSettings = [];
    [FromScene] private TabGroup notesSound = null!;
    [FromScene] private TabGroup liveEffect = null!;

    /// <summary>Two tabs: the first hides the lanes of the notes, the second shows them.</summary>
    [FromScene] private TabGroup laneDisp = null!;
    [FromScene] private StandardText notesHitText = null!;
    private bool isLaneDisp;

    public enum LiveSettingType
    {
        Bgm = 0,
        Se = 1,
        Voice = 2,
        NotesSpeed = 3,
        NotesHit = 4,
    }

    private Gauge NotesSpeed => liveSettings[(int)LiveSettingType.NotesSpeed].gauge;

    private Gauge NotesHit => liveSettings[(int)LiveSettingType.NotesHit].gauge;

    public void Bind()
    {
        laneDisp.OnTabChange.Add(index => isLaneDisp = index > 0);
        foreach (var setting in liveSettings)
            if (setting is { muteButton: { } button, muteButtonImage: { } image }) Bind(setting.gauge, button, image);
            else Bind(setting.gauge, setting.gauge == NotesHit ? ShowNotesHit : null);
    }

    public void Show(OptionSettingsBaseStruct option, LocalData data)
    {
        liveEffect.SelectedIndex = (int)option.LiveStagingType - 1;
        laneDisp.SelectedIndex = option.ShouldDisplayLane ? 1 : 0;
        isLaneDisp = option.ShouldDisplayLane;
        notesSound.SelectedIndex = option.NotesSound - 1;
        for (var i = 0; i <= (int)LiveSettingType.Voice; i++) Show(data, GroupOf(i), liveSettings[i].gauge, liveSettings[i].muteButtonImage!);
        NotesSpeed.NowValue = option.NotesSpeed;
        NotesHit.NowValue = option.HitTestAdjustment;
        ShowNotesHit();
    }

    public IEnumerator Apply()
    {
        var update = OptionHelper.CreateUpdateUserOptionSettings();
        update.NotesSpeed = (int)NotesSpeed.NowValue;
        update.HitTestAdjustment = (int)NotesHit.NowValue;
        update.ShouldDisplayLane = isLaneDisp;
        update.LiveStagingType = (LiveStagingType)(liveEffect.SelectedIndex + 1);
        update.NotesSound = notesSound.SelectedIndex + 1;
        yield return APIService.Instance.SendAsync("setting/update", update);
        if (LocalDataService.Instance.Data is not { } data) yield break;
        for (var i = 0; i <= (int)LiveSettingType.Voice; i++) Store(data, GroupOf(i), liveSettings[i].gauge, liveSettings[i].muteButtonImage!);
        LocalDataService.Instance.SaveData();
        OptionHelper.SetApplyVolume();
    }

    private static SoundUlvoConfig.Group GroupOf(int index) => (LiveSettingType)index switch
    {
        LiveSettingType.Bgm => SoundUlvoConfig.Group.LiveBgm,
        LiveSettingType.Se => SoundUlvoConfig.Group.LiveSe,
        _ => SoundUlvoConfig.Group.LiveVoice,
    };

    /// <summary>Shows the timing offset in steps of 20 ms, as the adjustment pop-up does. The option itself has steps of 2 ms.</summary>
    private void ShowNotesHit() => notesHitText.SetTextParams(NotesHit.Slider.Value / 10);

    private void OnClickAdjustButton() => ViewService.Instance.AddView(new NotesHitAdjustmentPopupView.Context
    {
        NoteHitValue = NotesHit.NowValue / 10,
        OnDecide = value => StartStep(Adjust(value)),
    });

    private IEnumerator Adjust(float value)
    {
        using var input = InputService.Instance.ScopeLock();
        // From the pop-up's steps of 20 ms to the option's steps of 2 ms.
        NotesHit.NowValue = value * 10;
        ShowNotesHit();
        yield return Apply();
    }

    public sealed class LiveSetting
    {
        /// <summary>On while the sound group isn't muted. Null for settings that aren't volumes.</summary>
        public ImageToggle? muteButtonImage;
        public StandardButton? muteButton;
        public Gauge gauge = null!;
    }
}
