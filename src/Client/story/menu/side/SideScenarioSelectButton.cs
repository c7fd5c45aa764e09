namespace Tivane;

/// <summary>Button with an idol's picture and the player's friendship level with her. It opens her side stories.</summary>
public sealed class SideScenarioSelectButton : ScenarioGroupButton<SideScenarioStruct>
{
    [FromScene] private StandardText intimacyLevelText = null!, characterName = null!;

    public Step SetScenarioSelectButton(IReadOnlyList<SideScenarioStruct> stories, Action<SideScenarioStruct> onClick)
    {
        var idol = stories[0].CharacterId;
        ScenarioSelectHelper.ShowName(characterName, idol);
        ScenarioSelectHelper.ShowIntimacy(intimacyLevelText, idol);
        return SetGroup(stories[0], stories.Any(static story => story.IsNew), PathHelper.SideScenarioButtonImagePath(idol), onClick);
    }
}
