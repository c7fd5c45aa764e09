using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Opens the screens for the steps of the tutorial, and determines where an interrupted tutorial continues.</summary>
public sealed partial class TutorialService
{
    private const string LiveDescriptionPath = "Tivane/View/Tutorial/Prefab/LiveDescription.prefab";

    /// <summary>
    /// For each range of steps, the step at which an interrupted tutorial continues. If a number is in none of the ranges, the tutorial counts as
    /// completed.
    /// </summary>
    private static readonly (int First, int Last, TutorialProgress Restart)[] restarts =
    [
        (int.MinValue, 1, TutorialProgress.InputUser),
        (1000, 1010, TutorialProgress.Scenario001),
        (1020, 1030, TutorialProgress.Scenario002),
        (1040, 1040, TutorialProgress.Scenario003),
        (2000, 2000, TutorialProgress.LiveSkip),
        (2010, 2070, TutorialProgress.LiveTimingAdjust),
        (3000, 3010, TutorialProgress.Scenario004),
        (3020, 4000, TutorialProgress.Scenario005),
        (99999, 104010, TutorialProgress.EndPart1),
    ];

    // If no range contains the number, Array.Find returns a tuple of zeros, which isn't a range: its Last is 0.
    public static int RestartOf(int progress) =>
        (int)(Array.Find(restarts, range => range.First <= progress && progress <= range.Last) is { Last: > 0 } range ? range.Restart : TutorialProgress.End);

    /// <summary>Continues an interrupted tutorial at the last step where that is possible.</summary>
    public IEnumerator RestoreViewCoroutine()
    {
        yield return SetProgress(RestartOf(Progress));
        yield return NextViewCoroutine(null);
    }

    /// <summary>Opens the screen of the current step.</summary>
    /// <param name="paramter">The view that opens after the explanation of how to play notes. Needed only in that step.</param>
    public IEnumerator NextViewCoroutine(ViewContext? paramter)
    {
        var views = ViewService.Instance;
        switch ((TutorialProgress)Progress)
        {
            case TutorialProgress.InputUser: views.ChangeView(new TutorialUserInputView.Context()); break;
            case TutorialProgress.Scenario001: yield return PlayStory(TutorialScenarioId001); break;
            case TutorialProgress.ScenarioResult001: AnnounceStory(TutorialScenarioId002); break;
            case TutorialProgress.Scenario002: yield return PlayStory(TutorialScenarioId002); break;
            case TutorialProgress.ScenarioResult002: AnnounceStory(TutorialScenarioId003); break;
            case TutorialProgress.Scenario003: yield return PlayStory(TutorialScenarioId003); break;
            case TutorialProgress.LiveSkip: AskToSkipLive(); break;
            case TutorialProgress.LiveTimingAdjust: views.ChangeView(new TutorialLiveAdjustView.Context()); break;
            case TutorialProgress.LiveMusicSelect: views.ChangeView(
                new LiveSelectView.Context { MuiscId = tutorialMusicId, DifficultyType = DifficultyType.Easy }); break;
            case TutorialProgress.LiveSupportSelect:
                views.ChangeView(new LiveSelectSupporterView.Context
                {
                    MusicStruct = new() { MusicId = tutorialMusicId },
                    DifficultyType = DifficultyType.Easy,
                });
                break;
            // The screens for the deck selection and the song itself handle these steps.
            case TutorialProgress.LiveDeckSelect or TutorialProgress.LivePlay: break;
            case TutorialProgress.LiveDescription: DescribeLive(paramter); break;
            case TutorialProgress.LiveResult: AnnounceStory(TutorialScenarioId004); break;
            case TutorialProgress.Scenario004: yield return PlayStory(TutorialScenarioId004); break;
            case TutorialProgress.ScenarioResult004: AnnounceStory(TutorialScenarioId005); break;
            case TutorialProgress.Scenario005: yield return PlayStory(TutorialScenarioId005); break;
            case TutorialProgress.Part1Complete: views.AddView(new TutorialPart1CompleteView.Context()); break;
            default: views.ChangeView(new HomeView.Context { IsLogin = true }); break;
        }
    }

    /// <summary>Stores the step that follows the given one, and opens its screen.</summary>
    public IEnumerator NextProgressViewCoroutine(int progress, ViewContext? paramter)
    {
        using var input = InputService.Instance.ScopeLock();
        yield return SetNextProgress(progress);
        Trace(nameof(NextProgressViewCoroutine));
        yield return NextViewCoroutine(paramter);
    }

    /// <summary>Logs the steps of the tutorial in development builds.</summary>
    private static void Trace(string step)
    {
        if (ConfigService.Instance.Config.IsDevelopment) Game.Log.Line(step);
    }

    private static MainScenarioStruct StoryOf(string scenarioId) => UserService.Instance.StructCache.Get<MainScenarioList>()?.ListData.Find(
        story => story.ScenarioId == scenarioId)
        ?? throw new InvalidOperationException($"The server has not told of the story {scenarioId}.");

    private void AnnounceStory(string scenarioId)
    {
        Trace(nameof(ScenarioUnlockPopupView));
        // Without the pop-up, the story begins at once.
        StartStep(PassingView.Open(new ScenarioUnlockPopupView.Context { Title = StoryOf(scenarioId).Title },
            () => StartStep(NextProgressViewCoroutine(Progress, null))));
    }

    private static IEnumerator PlayStory(string scenarioId)
    {
        ScenarioPlayStruct? play = null;
        yield return APIService.Instance.SendAsync("scenario/play", new ScenarioPlayStruct(scenarioId), reply => play = reply);
        var story = StoryOf(scenarioId);
        ViewService.Instance.ChangeView(new ScenarioView.Context
        {
            ScenarioPlayStruct = play!,
            ScenarioInfo = ScenarioView.ScenarioInfo.Of(story),
        });
    }

    /// <summary>Continues with the step after the tutorial's song.</summary>
    public void SkipLive() => StartStep(NextProgressViewCoroutine((int)TutorialProgress.LiveResult, null));

    private void AskToSkipLive() => ViewService.Instance.AddView(new CommonConfirmView.CustomConfirmContext
    {
        TitleTextId = "Popup012",
        BodyTextId = "TutorialPopup002",
        isDisplayBackground = true,
        IgnoresBackKey = true,
        ButtonContexts =
        [
            new() { Color = CommonConfirmView.ButtonColor.White, TextId = "TutorialPopup003", Width = 230, OnClick = SkipLive },
            new()
            {
                Color = CommonConfirmView.ButtonColor.Blue,
                TextId = "TutorialPopup004",
                Width = 230,
                OnClick = () => StartStep(NextProgressViewCoroutine(Progress, null)),
            },
        ],
    });

    /// <summary>
    /// Shows an explanation of how to play notes, and then opens the next view. If the explanation isn't on the device, the view opens at once.
    /// </summary>
    /// <param name="live">The next view; null to open none.</param>
    private void DescribeLive(ViewContext? live)
    {
        var isStarting = false;
        if (HelpPage.IsOnDevice(LiveDescriptionPath) && GetImageDescriptionViewContext(LiveDescriptionPath, true, Start) is { } description)
            ViewService.Instance.ChangeView(description);
        else Start();

        // The explanation stays visible until the next view is loaded, so the player can press its button again. Only the first press counts.
        void Start()
        {
            if (!isStarting) StartStep(StartLive());
            isStarting = true;
        }

        IEnumerator StartLive()
        {
            using var input = InputService.Instance.ScopeLock();
            yield return SetNextProgress((int)TutorialProgress.LiveDescription);
            if (live is not null) ViewService.Instance.ChangeView(live);
        }
    }

    /// <summary>Returns the context that opens a help page, or null if the content has no such page.</summary>
    public static TutorialImageDescriptionView.Context? GetImageDescriptionViewContext(string descriptionAssetName, bool hideGlobalMenu, Action? onDecision) =>
        AssetBundleService.Instance.IsExistAsset(descriptionAssetName)
            ? new() { ImageDescriptionPrefabName = descriptionAssetName, HideGlobalMenu = hideGlobalMenu, OnDecision = onDecision }
            : null;
}
