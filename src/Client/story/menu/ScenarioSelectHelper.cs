using System.Collections;

namespace Tivane;

/// <summary>Methods that several story menus share.</summary>
public static class ScenarioSelectHelper
{
    /// <summary>Animator states with which an area of a story menu appears and disappears, when the player goes forward ("next") or back.</summary>
    public const string nextInAnimationName = "next_in", nextOutAnimationName = "next_out", backInAnimationName = "back_in", backOutAnimationName = "back_out";

    /// <summary>Id of the event that contains the stories for the player's birthday.</summary>
    public const string UserBirthdayEventId = "810000001";

    private const string LockedTitle = "ScenarioSelect020";

    public static string TitleOf(ScenarioStruct story) => TitleOf(story.Title, story.IsUnlocked);

    public static string TitleOf(string title, bool isUnlocked) => isUnlocked ? title : LanguageService.Instance.Text(LockedTitle);

    /// <summary>Shows an idol's name. If the server has not sent the idol's data yet, the text is hidden.</summary>
    public static void ShowName(StandardText text, string characterId)
    {
        var idol = UserService.Instance.StructCache.Get<CharacterMstList>()?.ListData.Find(idol => idol.CharacterId == characterId);
        text.Object.Active = idol is not null;
        if (idol is not null) text.SetTextId(idol.Name);
    }

    /// <summary>Shows the player's friendship level with an idol. If the server has not sent it yet, the text is hidden.</summary>
    public static void ShowIntimacy(StandardText text, string characterId)
    {
        var intimacy = UserService.Instance.StructCache.Get<CharacterIntimacyList>()?.ListData.Find(intimacy => intimacy.CharacterId == characterId);
        text.Object.Active = intimacy is not null;
        if (intimacy is not null) text.SetTextParams(intimacy.IntimacyLevel);
    }

    /// <summary>The first episode of the main story.</summary>
    public static MainScenarioStruct FirstStory =>
        UserService.Instance.StructCache.Get<MainScenarioList>()!.ListData.Find(static story => story is { ChapterNo: > 0, ScenarioNo: > 0 })!;

    /// <summary>Finds a story of any kind among those that the server has sent. Returns null if there is none.</summary>
    /// <param name="onlyUnlocked">Whether to return null for a locked story.</param>
    public static ScenarioStruct? Find(string scenarioId, bool onlyUnlocked = false)
    {
        var lists = UserService.Instance.StructCache;
        return Find(lists.Get<MainScenarioList>()) ?? Find(lists.Get<SideScenarioList>()) ?? Find(lists.Get<SecretScenarioList>())
            ?? Find(lists.Get<EventScenarioList>());

        ScenarioStruct? Find<T>(BaseList<T>? list) where T : ScenarioStruct =>
            list?.ListData.Find(story => story.ScenarioId == scenarioId) is { } found && (found.IsUnlocked || !onlyUnlocked) ? found : null;
    }

    /// <summary>
    /// Shows header and footer of the global menu. The menus of side stories and secret stories don't call this: they leave both bars as the previous
    /// screen had them. Waits for one frame, because creating the screen and filling it would take too long for a single one.
    /// </summary>
    public static IEnumerator OpenGlobalMenu()
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        yield return null;
    }
}
