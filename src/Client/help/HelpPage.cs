using QIR.CORVANTE;

namespace Tivane;

/// <summary>The help page of a screen, a pop-up over it. The page's flag tells whether the player has seen it.</summary>
public static class HelpPage
{
    /// <summary>In the order in which they are fetched: what a new player comes to first, and the largest last.</summary>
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

    /// <summary>The page's template, with a <see cref="TutorialImageDescription"/>.</summary>
    public static string PathOf(FlagType flag) => $"Tivane/View/Tutorial/Prefab/{names[flag]}Description.prefab";

    /// <summary>Opens a page that the player has asked for, also when its pictures are still to come.</summary>
    /// <returns>Its opening; none when the content has no such page.</returns>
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
    /// Opens a page that the player hasn't seen yet, if it is on this device. Nobody waits for a download here: the page then comes on another visit.
    /// </summary>
    /// <returns>Its opening; none when there is nothing to show.</returns>
    public static Step? OpenOnce(FlagType flag) => !TutorialService.IsOnTutorialReadFlag(flag) && IsOnDevice(PathOf(flag)) ? Open(flag) : null;

    /// <summary>Whether a page opens without a download.</summary>
    public static bool IsOnDevice(string path) =>
        AssetBundleService.Instance.IsOnDevice(path) && AssetBundleService.Instance.IsOnDevice(new TutorialImageDescriptionView.Context().GetViewPath());

    /// <summary>Fetches the pages that the player hasn't seen yet.</summary>
    public static void FetchAhead() => AssetBundleService.Instance.StartStep(AssetBundleService.Instance.FetchAhead(
        names.Keys.Where(static flag => !TutorialService.IsOnTutorialReadFlag(flag)).Select(PathOf)));

    internal static void Close()
    {
        if (ViewService.Instance.GetView<TutorialImageDescriptionView>() is { } view) ViewService.Instance.RemoveView(view);
    }
}
