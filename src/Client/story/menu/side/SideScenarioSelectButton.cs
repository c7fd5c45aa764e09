namespace Tivane;

/// <summary>An idol in her colour, with how well the player knows her.</summary>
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
