using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Guides a new player through the first steps in the game. The server stores the player's progress as a number.</summary>
public sealed partial class TutorialService : SingletonComponent<TutorialService>
{
    public const string TutorialScenarioId001 = "350010101", TutorialScenarioId002 = "350010102", TutorialScenarioId003 = "350010103",
        TutorialScenarioId004 = "350010104", TutorialScenarioId005 = "350010105";

    /// <summary>The content that has to be downloaded before the first part of the tutorial.</summary>
    [FromScene] private GroupLoaderProvider? groupLoaderProvider;

    [FromScene] private string tutorialMusicId = "", tutorialBgmCueName = "";

    /// <summary>The step that the player has reached. Without a record of that step, the tutorial counts as completed.</summary>
    public static int Progress => (int)(Cached?.TutorialProgress ?? TutorialProgress.End);

    public static bool IsTutorial => Progress < (int)TutorialProgress.End;

    /// <summary>Id of the song that the player plays in the tutorial.</summary>
    public string TutorialMusicId => tutorialMusicId;

    /// <summary>The background music that starts again after each story in the first part of the tutorial.</summary>
    public string TutorialBgmCueName => tutorialBgmCueName;

    public static bool IsTutorialEndPoint(string endPoint) => endPoint.StartsWith("tutorial/", StringComparison.Ordinal);

    public static bool IsTutorialPart1() => Progress < (int)TutorialProgress.EndPart1;

    /// <summary>Whether a story that is playing now belongs to the tutorial.</summary>
    public static bool IsTutorialScenario() => IsTutorialPart1();

    public static bool IsTutorialPart2() => Progress is >= (int)TutorialProgress.EndPart1 and < (int)TutorialProgress.End;

    /// <summary>Returns whether the player has seen a help page. The server's list contains those that the player has not seen.</summary>
    public static bool IsOnTutorialReadFlag(FlagType flag) => UserService.Instance.StructCache.Get<TutorialFlagTypesStruct>()?.FlagTypes.Contains(flag) != true;

    /// <summary>
    /// Tells the server that the player has seen a help page, without waiting for the reply. If the request gets lost, the page is just shown once
    /// more.
    /// </summary>
    public IEnumerator UpdateTutorialReadFlag(FlagType flag)
    {
        APIService.Instance.SendInBackground("tutorial/onflag", new TutorialFlagTypesStruct { FlagTypes = [flag] });
        yield break;
    }

    /// <summary>Called after each login. There is nothing to set up at present.</summary>
    public IEnumerator Setup()
    {
        yield break;
    }

    public IEnumerator SetProgress(int progress) => APIService.Instance.SendAsync("tutorial/settutorialprogress", new TutorialProgressUpdateStruct(progress));

    /// <summary>Stores the step that follows the given one. Does nothing after the last step.</summary>
    public IEnumerator SetNextProgress(int progress)
    {
        var next = Enum.GetValues<TutorialProgress>().Select(static value => (int)value).Where(value => value > progress).DefaultIfEmpty(0).Min();
        if (next > 0) yield return SetProgress(next);
    }

    public GroupLoaderProvider GetGroupLoaderProviderForProgress(GroupLoaderProvider defaultGroupLoader) =>
        IsTutorialPart1() ? groupLoaderProvider! : defaultGroupLoader;

    /// <summary>Makes all buttons ignore touches, so that a single one can be enabled again afterwards.</summary>
    /// <returns>The buttons that were disabled.</returns>
    public static Component[] SetAllEventDisable()
    {
        var menu = GlobalMenuService.IsValid ? GlobalMenuService.Instance : null;
        SceneObject?[] places =
            [.. ViewService.Instance.GetViews<ViewService.ViewBase>().Select(static view => view.Object), menu?.Header?.Object, menu?.Footer?.Object];
        Component[] buttons = [.. places.Where(static place => place is { IsActive: true }).SelectMany(static place => place!.GetAllBelow<StandardButton>())
            .Where(static button => button.IsActive)];
        foreach (var button in buttons) SetTouches(button, false);
        return buttons;
    }

    /// <summary>Makes buttons react to touches again, after <see cref="SetAllEventDisable"/>.</summary>
    public static void SetEventEnable(Component[] disableBehaviours)
    {
        foreach (var button in disableBehaviours) SetEventEnable(button);
    }

    public static void SetEventEnable(Component disableBehaviour)
    {
        if (disableBehaviour is StandardButton && disableBehaviour.Exists()) SetTouches(disableBehaviour, true);
    }

    private static TutorialProgressStruct? Cached =>
        UserService.IsValid ? UserService.Instance.StructCache.Get<TutorialProgressStruct>() : null;

    private static void SetTouches(Component button, bool isOn)
    {
        foreach (var graphic in button.Object.GetAllBelow<Graphic>(includeInactive: true)) graphic.TouchTarget = isOn;
    }
}
