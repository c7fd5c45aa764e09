using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The title, and the road from there into the game: a tap logs in, fetches what every screen needs, and asks about downloads.</summary>
public sealed class TitleView : TivaneViewBase, IViewDidLoadHandler
{
    /// <summary>From the tap on; long enough for the idols to wave.</summary>
    private const double LeastSeconds = 3;

    [FromScene] private Animator animator = null!;

    /// <summary>What the browser's client has no use for.</summary>
    [FromScene] private SceneObject[] webGlHideObjects = [];

    [FromScene] private StandardText versionText = null!, buildDateText = null!;

    /// <summary>What is fetched before the game begins.</summary>
    [FromScene] private GroupLoaderProvider groupLoaderProvider = null!;

    /// <summary>What is heard on the screens after this one.</summary>
    [FromScene] private CueSheetLoader cueSheetLoader = null!;

    [FromScene] private TitleIdol[] idols = [];

    /// <summary>Asks for the tap, as long as there is none.</summary>
    [FromScene] private SceneObject invitation = null!;

    /// <summary>Cues as the first idol has them.</summary>
    [FromScene] private string baseTitleVoiceId = "", baseGameStartVoiceId = "";

    [FromScene] private float waitStartAnimationSeconds = 0.5f;
    [FromScene] private string startAnimationName = "anime_start", repeatAnimationName = "anime_repeat", clickAnimationName = "anime_click";

    /// <summary>Who greets the player this time.</summary>
    private int characterId;

    private Step? road;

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

    /// <summary>Nobody comes back here, so that its large pictures need not stay loaded.</summary>
    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        AssetBundleService.Instance.ForgetRecent();
        yield break;
    }

    /// <summary>Shows the terms of service and tells whether the player agrees.</summary>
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
        // Terms that nobody has seen are not agreed to.
        if (!isAnswered) onSelected(false);
    }

    /// <summary>What the back key does where there is no way back.</summary>
    public static void AskToQuit() => ViewService.Instance.AddView(new CommonConfirmView.YesNoContext
    {
        TitleTextId = "Embed.Title022",
        BodyTextId = "Embed.Title023",
        isDisplayBackground = true,
        OnYes = static () => Game.Loop.Quit(),
    });

    private void OnClickStartButton()
    {
        // Before its start animation begins there is as little to be seen as during it.
        if (!animator.Enabled || animator.IsPlaying(startAnimationName))
        {
            animator.Enabled = true;
            animator.Play(repeatAnimationName);
        }
        else if (road is null or { HasEnded: true }) road = StartStep(TitleRoad());
    }

    private void OnClickMenuButton() => ViewService.Instance.AddView(new TitleMenuView.Context());

    private void OnClickCacheClearButton() => ViewService.Instance.AddView(new CacheClearConfirmationPopupView.Context());

    private void OnClickDataLinkageButton() => ViewService.Instance.AddView(new DataLinkageView.Context());

    private void OnClickBackkey() => AskToQuit();

    /// <summary>Lets this time's idol say a line.</summary>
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

    private IEnumerator TitleRoad()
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
            yield return LoggingInRoad(tapTime);
        }
        finally
        {
            if (this.Exists()) invitation.Active = !isLeaving;
        }
    }

    private IEnumerator LoggingInRoad(double tapTime)
    {
        yield return LoginService.Instance.Login(TosCoroutine);
        if (!LoginService.Instance.IsLogined) yield break;
        using (InputService.Instance.ScopeLock())
        {
            LocalNotificationService.Instance.RequestPermission();
            RemoteNotificationService.Instance.RequestPermission();
        }
        yield return LoggedInRoad(tapTime);
    }

    private IEnumerator LoggedInRoad(double tapTime)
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

    /// <summary>The title is gone when the download has ended, so the view service takes the player on.</summary>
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
