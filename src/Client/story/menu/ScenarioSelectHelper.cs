using System.Collections;

namespace Tivane;

/// <summary>What the story menus have in common.</summary>
public static class ScenarioSelectHelper
{
    /// <summary>States of an area's animator.</summary>
    public const string nextInAnimationName = "next_in", nextOutAnimationName = "next_out", backInAnimationName = "back_in", backOutAnimationName = "back_out";

    /// <summary>The stories of the player's birthday.</summary>
    public const string UserBirthdayEventId = "810000001";

    private const string LockedTitle = "ScenarioSelect020";

    public static string TitleOf(ScenarioStruct story) => TitleOf(story.Title, story.IsUnlocked);

    public static string TitleOf(string title, bool isUnlocked) => isUnlocked ? title : LanguageService.Instance.Text(LockedTitle);

    /// <summary>Nothing for an idol of whom the client hasn't been told.</summary>
    public static void ShowName(StandardText text, string characterId)
    {
        var idol = UserService.Instance.StructCache.Get<CharacterMstList>()?.ListData.Find(idol => idol.CharacterId == characterId);
        text.Object.Active = idol is not null;
        if (idol is not null) text.SetTextId(idol.Name);
    }

    /// <summary>How well the player knows an idol.</summary>
    public static void ShowIntimacy(StandardText text, string characterId)
    {
        var intimacy = UserService.Instance.StructCache.Get<CharacterIntimacyList>()?.ListData.Find(intimacy => intimacy.CharacterId == characterId);
        text.Object.Active = intimacy is not null;
        if (intimacy is not null) text.SetTextParams(intimacy.IntimacyLevel);
    }

    /// <summary>The episode with which everybody begins.</summary>
    public static MainScenarioStruct FirstStory =>
        UserService.Instance.StructCache.Get<MainScenarioList>()!.ListData.Find(static story => story is { ChapterNo: > 0, ScenarioNo: > 0 })!;

    /// <summary>A story of whatever kind that the client has been told of.</summary>
    /// <param name="scenarioId">Of the story.</param>
    /// <param name="onlyUnlocked">Passes over one that is locked.</param>
    public static ScenarioStruct? Find(string scenarioId, bool onlyUnlocked = false)
    {
        var lists = UserService.Instance.StructCache;
        return Find(lists.Get<MainScenarioList>()) ?? Find(lists.Get<SideScenarioList>()) ?? Find(lists.Get<SecretScenarioList>())
            ?? Find(lists.Get<EventScenarioList>());

        ScenarioStruct? Find<T>(BaseList<T>? list) where T : ScenarioStruct =>
            list?.ListData.Find(story => story.ScenarioId == scenarioId) is { } found && (found.IsUnlocked || !onlyUnlocked) ? found : null;
    }

    /// <summary>
    /// The menu over all screens, as every story menu wants it. To build a screen is work enough for one frame: what fills it comes in the next.
    /// </summary>
    public static IEnumerator OpenGlobalMenu()
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        yield return null;
    }
}
