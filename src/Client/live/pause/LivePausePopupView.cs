/*
 * Shows the pause pop-up of a live and takes the player back to the song or out of it.
 * OnViewDidLoad fills in the song and the gauges and hides the pop-up; Pause then switches between
 * it and the playing field. OnBackGame saves the volumes and starts the countdown, while
 * OnExitGame asks first and leaves through OnSelectTureExitGame. Volume changes stay in the
 * controls until SaveVolumes copies them to the local data, with muting kept apart from the
 * volume.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The pause pop-up, with the song's title, the volumes, and buttons to continue or leave. It is loaded with the live and stays hidden until a pause.
/// </summary>
public sealed class LivePausePopupView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private StandardText? musicName;
    [FromScene] private ImageSelector? attributeSelector;
    [FromScene] private Image? difficulityImage;
    [FromScene] private StandardText? difficultyText;
    [FromScene] private StandardButton? exitButton;

    /// <summary>The volume gauges, indexed by <see cref="SoundType"/>.</summary>
    [FromScene] private List<VolumeGauge> volumeGauges = [];
    [FromScene] private BackButtonHandler? backButtonHandler;
    private Context? context;
    /// <summary>
    /// Set just before the live is left, and read when the pop-up is removed.
    /// </summary>
    private bool isExitGame;

    /// <summary>
    /// GroupOf casts a gauge's index to this type; a new value needs its own case there, or it is
    /// treated as voice.
    /// </summary>
    public enum SoundType
    {
        Bgm = 0,
        Se = 1,
        Voice = 2,
    }

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>();
        if (SoundGamePlayer.IsValid)
        {
            ShowMusic(SoundGamePlayer.Instance);
            for (var i = 0; i < volumeGauges.Count; i++) SetUp(i);
        }
        exitButton!.Interactable = !TutorialService.IsTutorialPart1();
        // Pause compares its argument with this state: if the object were still active, the first
        // Pause(true) would return at once.
        Object.Active = false;
        yield break;
    }

    /// <summary>Shows the pop-up and hides the playing field, or the reverse.</summary>
    public void Pause(bool sw)
    {
        // A call that changes nothing ends here, so OnBackGame is not registered again while the
        // pop-up is open.
        if (Object.Active == sw) return;
        Object.Active = sw;
        SoundGamePlayer.Instance.HideObjects(sw);
        if (sw) backButtonHandler!.SetEvent(OnBackGame);
    }

    public void OnBackGame()
    {
        SaveVolumes();
        backButtonHandler!.RemoveEvent(OnBackGame);
        Pause(false);
        if (SoundGameSystem.IsValid) SoundGameSystem.Instance.StartPauseCountDown();
    }

    /// <summary>
    /// The player leaves only by the second button; the first has no click action, and the pop-up
    /// stays as it was.
    /// </summary>
    public void OnExitGame() => ViewService.Instance.AddView(new CommonConfirmView.CustomConfirmContext
    {
        TitleTextId = "LiveView001",
        BodyTextId = "LiveView002",
        isDisplayBackground = true,
        ButtonContexts =
        [
            new() { Color = CommonConfirmView.ButtonColor.Blue, TextId = "Popup002", SeId = SeId.SeCancel },
            new() { Color = CommonConfirmView.ButtonColor.Red, TextId = "LiveView004", SeId = SeId.SeOk, OnClick = OnSelectTureExitGame },
        ],
    });

    public void OnSelectTureExitGame()
    {
        isExitGame = true;
        if (SoundGamePlayer.Instance.EditMode) ViewService.Instance.ChangeView(new DebugSceneView.Context());
        else ViewService.Instance.ChangeView(new LiveSelectView.Context { MuiscId = context!.MusicId, DifficultyType = context.DifficultyType });
    }

    public void OnMuteButton(int index)
    {
        var toggle = volumeGauges[index].buttonImage!;
        toggle.IsOn = !toggle.IsOn;
        // Muting shows 0 and unmuting brings back the saved volume: with 70 saved, the gauge goes
        // to 0 and then to 70 again.
        if (LocalDataService.Instance.Data is { } data) volumeGauges[index].gauge!.NowValue = toggle.IsOn ? data.VolumeOf(GroupOf(index)) : 0;
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        // If the player leaves the live, the playing field stays hidden until the next screen is shown.
        if (SoundGamePlayer.IsValid && !isExitGame) SoundGamePlayer.Instance.HideObjects(false);
        yield break;
    }

    private static SoundUlvoConfig.Group GroupOf(int index) => (SoundType)index switch
    {
        SoundType.Bgm => SoundUlvoConfig.Group.LiveBgm,
        SoundType.Se => SoundUlvoConfig.Group.LiveSe,
        _ => SoundUlvoConfig.Group.LiveVoice,
    };

    private void ShowMusic(SoundGamePlayer player)
    {
        musicName!.Text = player.MusicName;
        // The index is the attribute minus one, so it is -1 without song data; the difficulty is
        // then 0 too, and the selector gets hidden.
        attributeSelector!.SelectedIndex = player.MusicAttributeIndex;
        // A chart that a developer tests without the server has no attribute and no difficulty.
        attributeSelector.Object.Active = difficulityImage!.Object.Active = player.Difficulty != 0;
        if (player.Difficulty == 0) return;
        difficulityImage.Color = ColorHelper.GetColor(ColorHelper.GetDifficultyColor(player.Difficulty), 255);
        difficultyText!.TextId = LiveHelper.GetDifficultyTextId(player.Difficulty);
    }

    /// <summary>
    /// Must run once for each gauge: a second call would add a second click handler, and one click
    /// would then toggle muting twice.
    /// </summary>
    private void SetUp(int index)
    {
        if (LocalDataService.Instance.Data is not { } data) return;
        var (volume, isMuted) = (volumeGauges[index], data.MuteOf(GroupOf(index)));
        volume.gauge!.NowValue = isMuted ? 0 : data.VolumeOf(GroupOf(index));
        volume.gauge.Slider.OnValueChanged.Add(_ => volume.gauge.SetText());
        volume.buttonImage!.IsOn = !isMuted;
        volume.button!.OnClick.Add(() => OnMuteButton(index));
    }

    private void SaveVolumes()
    {
        if (LocalDataService.Instance.Data is not { } data) return;
        for (var i = 0; i < volumeGauges.Count; i++)
        {
            var isMuted = !volumeGauges[i].buttonImage!.IsOn;
            data.MuteOf(GroupOf(i)) = isMuted;
            // A muted gauge shows 0, which must not replace the stored volume: with 70 stored,
            // only the mute flag changes and 70 remains for unmuting.
            if (!isMuted) data.VolumeOf(GroupOf(i)) = (int)volumeGauges[i].gauge!.NowValue;
        }
        LocalDataService.Instance.SaveDataQuietly();
        OptionHelper.SetApplyVolume();
    }

    public class Context : TivaneViewContext
    {
        public string MusicId = "";
        public DifficultyType DifficultyType;

        /// <summary>For developers who open only this pop-up: starts a live, which loads the pop-up, and pauses it.</summary>
        public override IEnumerator FillSample()
        {
            var live = new LiveView.Context { IsAuto = true };
            yield return live.FillSample();
            yield return ViewService.Instance.ChangeView(live.GetViewPath(), live);
            while (SoundGamePlayer.Instance.PlayState != SoundGamePlayer.State.Play) yield return null;
            // SetupWait adds the pop-up before it starts the song, so once the state is Play there
            // is a pop-up to show.
            SoundGamePlayer.Instance.Pause(true);
        }
    }

    public sealed class VolumeGauge
    {
        public StandardButton? button;

        /// <summary>Shows whether the gauge's sounds are audible (on) or muted (off).</summary>
        public ImageToggle? buttonImage;
        public Gauge? gauge;
    }
}
