using QIR.CORVANTE;

namespace Tivane;

/// <summary>The help pages of the screens, which open as pop-ups. For each page, a flag tells whether the player has seen it.</summary>
public static class HelpPage
{
    /// <summary>
    /// The names of the pages in the order in which they are downloaded in advance: first those that a new player needs soon, and the largest ones
    /// last.
    /// </summary>
    private static readonly Dictionary<FlagType, string> names = new()
    {
        [FlagType.TUTORIAL_HOME] = "Home",
        [FlagType.TUTORIAL_LIVE_SELECT] = "LiveSelect",
        [FlagType.TUTORIAL_STORY] = "ScenarioSelect",
        [FlagType.TUTORIAL_IDOL] = "IdolMenu",
        [FlagType.TUTORIAL_OFFER] = "Offer",
        [FlagType.TUTORIAL_NOTEPC] = "NotePC",
        [FlagType.TUTORIAL_DECK] = "IdolDeckEdit",
        [FlagType.TUTORIAL_TRAINING] = "IdolTraining",
        [FlagType.TUTORIAL_FAVORITE] = "IdolFavorite",
        [FlagType.TUTORIAL_IDOL_LIST] = "IdolCardList",
    };

    /// <summary>Returns the path of a page's template, which contains a <see cref="TutorialImageDescription"/>.</summary>
    public static string PathOf(FlagType flag) => $"Tivane/View/Tutorial/Prefab/{names[flag]}Description.prefab";

    /// <summary>Opens a page, even if its pictures still have to be downloaded.</summary>
    /// <returns>The step that opens the page; null if the content has no such page.</returns>
    public static Step? Open(FlagType flag)
    {
        if (TutorialService.GetImageDescriptionViewContext(PathOf(flag), hideGlobalMenu: false, Close) is not { } context) return null;
        context.OnShown = () =>
        {
            if (!TutorialService.IsOnTutorialReadFlag(flag)) TutorialService.Instance.StartStep(TutorialService.Instance.UpdateTutorialReadFlag(flag));
        };
        return TutorialService.Instance.StartStep(PassingView.Open(context));
    }

    /// <summary>
    /// Opens a page if the player hasn't seen it yet and it is already on the device. A page that isn't there yet is shown on a later visit, so that
    /// the player never has to wait for it.
    /// </summary>
    /// <returns>The step that opens the page; null if no page is opened.</returns>
    public static Step? OpenOnce(FlagType flag) => !TutorialService.IsOnTutorialReadFlag(flag) && IsOnDevice(PathOf(flag)) ? Open(flag) : null;

    /// <summary>Returns whether a page can be opened without a download.</summary>
    public static bool IsOnDevice(string path) =>
        AssetBundleService.Instance.IsOnDevice(path) && AssetBundleService.Instance.IsOnDevice(new TutorialImageDescriptionView.Context().GetViewPath());

    /// <summary>Downloads the pages that the player hasn't seen yet, in the background.</summary>
    public static void FetchAhead() => AssetBundleService.Instance.StartStep(AssetBundleService.Instance.FetchAhead(
        names.Keys.Where(static flag => !TutorialService.IsOnTutorialReadFlag(flag)).Select(PathOf)));

    internal static void Close()
    {
        if (ViewService.Instance.GetView<TutorialImageDescriptionView>() is { } view) ViewService.Instance.RemoveView(view);
    }
}
