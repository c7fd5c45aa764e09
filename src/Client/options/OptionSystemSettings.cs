using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The options tab for everything but songs: text speed, volumes, and a button that downloads all content at once.</summary>
public sealed class OptionSystemSettings : OptionVolumes
{
    /// <summary>Indexed by <see cref="SoundType"/>.</summary>
    [FromScene] private List<VolumeSetting> volumeSettings = [];

    /// <summary>One tab for each text speed, the slowest first.</summary>
    [FromScene] private TabGroup tabGroup = null!;
    [FromScene] private StandardText dispSpeedText = null!;
    [FromScene] private GroupLoaderProvider groupLoaderProvider = null!;

    /// <summary>Seconds between two repetitions of the preview text.</summary>
    [FromScene] private float waitTime = 1;
    private Step? preview;
    private Tween typing;

    public enum SoundType
    {
        Bgm = 0,
        Se = 1,
        Voice = 2,
    }

    private TextSpeedType TextSpeed => (TextSpeedType)(tabGroup.SelectedIndex + 1);

    public void Bind()
    {
        tabGroup.OnTabChange.Add(_ => ShowTextSpeed());
        foreach (var setting in volumeSettings) Bind(setting.volumeGauge, setting.muteButton, setting.muteButtonImage);
    }

    public void Show(OptionSettingsBaseStruct option, LocalData data)
    {
        tabGroup.SelectedIndex = option.TextDisplaySpeed - 1;
        for (var i = 0; i < volumeSettings.Count; i++) Show(data, GroupOf(i), volumeSettings[i].volumeGauge, volumeSettings[i].muteButtonImage);
    }

    public IEnumerator Apply()
    {
        var update = OptionHelper.CreateUpdateUserOptionSettings();
        // On the server, IsMute belongs to the voices. The other volumes and mutes are stored only on the device.
        update.IsMute = !volumeSettings[(int)SoundType.Voice].muteButtonImage.IsOn;
        update.TextDisplaySpeed = (int)TextSpeed;
        yield return APIService.Instance.SendAsync("setting/update", update);
        if (LocalDataService.Instance.Data is not { } data) yield break;
        for (var i = 0; i < volumeSettings.Count; i++) Store(data, GroupOf(i), volumeSettings[i].volumeGauge, volumeSettings[i].muteButtonImage);
        LocalDataService.Instance.SaveData();
        OptionHelper.SetApplyVolume();
    }

    private static SoundUlvoConfig.Group GroupOf(int index) => (SoundType)index switch
    {
        SoundType.Bgm => SoundUlvoConfig.Group.Bgm,
        SoundType.Se => SoundUlvoConfig.Group.Se,
        _ => SoundUlvoConfig.Group.Voice,
    };

    private void OnClickBulkDownloadButton()
    {
        var size = groupLoaderProvider.GetDownloadSize();
        ViewService.Instance.AddView(size <= 0
            ? new CommonConfirmView.CloseContext { TitleTextId = "Download016", BodyTextId = "Download017", isDisplayBackground = true }
            : new CommonConfirmView.YesNoContext
            {
                TitleTextId = "Title019",
                BodyTextId = "Title020",
                BodyTextParameters = [ContentSize.InMegabytes(size)],
                isDisplayBackground = true,
                OnYes = static () => ViewService.Instance.ChangeView(new DownloadView.Context
                {
                    IsBulkLoad = true,
                    OnDownloaded = static () => ViewService.Instance.ChangeView(new HomeView.Context()),
                }),
            });
    }

    /// <summary>Shows the preview text letter by letter at the selected speed, again and again.</summary>
    private void ShowTextSpeed()
    {
        preview?.Stop();
        typing.Cancel();
        preview = StartStep(Type(dispSpeedText.TextLength * OptionHelper.GetTextSpeed(TextSpeed)), resumable: true);
    }

    private IEnumerator Type(float seconds)
    {
        while (true)
        {
            typing = Game.Tweens.Create().Value(0, dispSpeedText.TextLength, seconds).OnUpdate(count => dispSpeedText.VisibleCount = (int)count);
            yield return typing;
            yield return Wait.Seconds(waitTime);
        }
    }

    protected override void OnDestroy() => typing.Cancel();

    public sealed class VolumeSetting
    {
        /// <summary>On while the sound group isn't muted.</summary>
        public ImageToggle muteButtonImage = null!;
        public StandardButton muteButton = null!;
        public Gauge volumeGauge = null!;
    }
}
