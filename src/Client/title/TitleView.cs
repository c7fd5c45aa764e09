using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The title screen. After a tap it logs the player in, loads what every screen needs, asks about downloads and opens the next screen.
/// </summary>
public sealed class TitleView : TivaneViewBase, IViewDidLoadHandler
{
    /// <summary>The minimum time from the tap until the next screen opens. It gives the idols time to wave.</summary>
    private const double LeastSeconds = 3;

    [FromScene] private Animator animator = null!;

    /// <summary>Buttons that are hidden in the browser, where they have no use.</summary>
    [FromScene] private SceneObject[] webGlHideObjects = [];

    [FromScene] private StandardText versionText = null!, buildDateText = null!;

    /// <summary>The content that has to be downloaded before the game begins.</summary>
    [FromScene] private GroupLoaderProvider groupLoaderProvider = null!;

    /// <summary>Loads the sounds of the next screens.</summary>
    [FromScene] private CueSheetLoader cueSheetLoader = null!;

    [FromScene] private TitleIdol[] idols = [];

    /// <summary>
    /// The text that asks the player to tap the screen. Hidden after the tap; shown again if the title screen stays open after all.
    /// </summary>
    [FromScene] private SceneObject invitation = null!;

    /// <summary>
    /// Cue names of the voice lines for the title and for the start of the game, as spoken by the first idol. For another idol, the id in the name is
    /// replaced.
    /// </summary>
    [FromScene] private string baseTitleVoiceId = "", baseGameStartVoiceId = "";

    [FromScene] private float waitStartAnimationSeconds = 0.5f;
    [FromScene] private string startAnimationName = "anime_start", repeatAnimationName = "anime_repeat", clickAnimationName = "anime_click";

    /// <summary>Id of the idol who speaks this time, chosen at random.</summary>
    private int characterId;

    private Step? entering;

    /// <summary>Whether the next screen is about to replace the title screen.</summary>
    private bool isLeaving;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        if (PlatformHelper.PlatformType == PlatformType.WebGl)
            foreach (var hidden in webGlHideObjects) hidden.Active = false;
        StartStep(StartAnimation());
        versionText.SetTextParams(Bootstrap.GetVersion());
        buildDateText.Object.Active = ConfigService.Instance.Config.IsDevelopment;
        buildDateText.SetTextParams(Bootstrap.GetBuildDateTime());
        characterId = CharacterVoiceService.Instance.GetRandomBaseCharacterId();
        Speak(baseTitleVoiceId);
        yield break;
    }

    /// <summary>Releases the large pictures of the title screen from memory, as the player won't return to it soon.</summary>
    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        AssetBundleService.Instance.ForgetRecent();
        yield break;
    }

    /// <summary>Shows the terms of service. Calls <paramref name="onSelected"/> with true if the player accepts them, otherwise with false.</summary>
    public static IEnumerator TosCoroutine(Action<bool> onSelected)
    {
        var isAnswered = false;
        var opening = ViewService.Instance.AddView(new TitleTosView.Context
        {
            OnSelected = agree =>
            {
                onSelected(agree);
                isAnswered = true;
            },
        });
        yield return Wait.Until(() => isAnswered || opening is { HasEnded: true, IsCompleted: false });
        // If the pop-up couldn't be opened, the player hasn't seen the terms and can't have accepted them.
        if (!isAnswered) onSelected(false);
    }

    private void OnClickStartButton()
    {
        // A tap before the end of the start animation only skips that animation.
        if (!animator.Enabled || animator.IsPlaying(startAnimationName))
        {
            animator.Enabled = true;
            animator.Play(repeatAnimationName);
        }
        else if (entering is null or { HasEnded: true }) entering = StartStep(EnterGame());
    }

    private void OnClickMenuButton() => ViewService.Instance.AddView(new TitleMenuView.Context());

    private void OnClickCacheClearButton() => ViewService.Instance.AddView(new CacheClearConfirmationPopupView.Context());

    private void OnClickDataLinkageButton() => ViewService.Instance.AddView(new DataLinkageView.Context());

    private void OnClickBackkey() => ViewService.Instance.AddView(new CommonConfirmView.YesNoContext
    {
        TitleTextId = "Embed.Title022",
        BodyTextId = "Embed.Title023",
        isDisplayBackground = true,
        OnYes = static () => Game.Loop.Quit(),
    });

    /// <summary>Plays a voice line of the idol who was chosen for this time, and returns her.</summary>
    private TitleIdol? Speak(string baseVoiceId)
    {
        var voice = CharacterVoiceService.Instance.PlayForCharacterId(baseVoiceId, characterId);
        var idol = Array.Find(idols, idol => idol.CharacterId == characterId);
        if (voice is not null) idol?.Speak(voice.CueName);
        return idol;
    }

    private IEnumerator StartAnimation()
    {
        yield return Wait.Seconds(waitStartAnimationSeconds);
        animator.Enabled = true;
    }

    private IEnumerator EnterGame()
    {
        var tapTime = Game.Time.Now;
        using (InputService.Instance.ScopeLock())
        {
            Speak(baseGameStartVoiceId)?.Hop();
            yield return AnimationHelper.WaitEndPlayAnimation(animator, clickAnimationName);
            animator.Play(repeatAnimationName);
        }
        invitation.Active = false;
        try
        {
            yield return LogIn(tapTime);
        }
        finally
        {
            if (this.Exists()) invitation.Active = !isLeaving;
        }
    }

    private IEnumerator LogIn(double tapTime)
    {
        yield return LoginService.Instance.Login(TosCoroutine);
        if (!LoginService.Instance.IsLogined) yield break;
        using (InputService.Instance.ScopeLock())
        {
            LocalNotificationService.Instance.RequestPermission();
            RemoteNotificationService.Instance.RequestPermission();
        }
        yield return ContinueAfterLogin(tapTime);
    }

    private IEnumerator ContinueAfterLogin(double tapTime)
    {
        using var input = InputService.Instance.ScopeLock();
        yield return Entrance.Prepare();
        yield return Wait.Until(() => Game.Time.Now - tapTime > LeastSeconds);
        yield return DecideDownload();
    }

    private IEnumerator DecideDownload()
    {
        var size = TutorialService.Instance.GetGroupLoaderProviderForProgress(groupLoaderProvider).GetDownloadSize();
        if (size <= 0)
        {
            yield return cueSheetLoader.Load();
            yield return ChangeView();
            isLeaving = true;
        }
        else if (PlatformHelper.PlatformType == PlatformType.WebGl) ChangeToDownload();
        else
            ViewService.Instance.AddView(new CommonConfirmView.YesNoContext
            {
                TitleTextId = "Embed.Title019",
                BodyTextId = "Embed.Title020",
                BodyTextParameters = [ContentSize.InMegabytes(size)],
                isDisplayBackground = true,
                OnYes = ChangeToDownload,
            });
    }

    /// <summary>
    /// Opens the download screen. The title screen is closed by the time the download ends, so what follows runs as a step of the view service.
    /// </summary>
    private void ChangeToDownload()
    {
        isLeaving = true;
        invitation.Active = false;
        ViewService.Instance.ChangeView(new DownloadView.Context
        {
            OnDownloaded = static () => ViewService.Instance.StartStep(ChangeView()),
            LoadCueSheets = cueSheetLoader.CueSheetInfos,
        });
    }

    private static IEnumerator ChangeView()
    {
        if (TutorialService.IsTutorialPart1()) yield return TutorialService.Instance.RestoreViewCoroutine();
        else ViewService.Instance.ChangeView(new HomeView.Context { IsLogin = true });
    }

    public sealed class Context : TivaneViewContext;
}
