namespace Tivane;

/// <summary>An idol in her colour, with how well the player knows her.</summary>
public sealed class SideScenarioSelectButton : ScenarioGroupButton<SideScenarioStruct>
{
    [FromScene] private StandardText intimacyLevelText = null!, characterName = null!;

    protected override string PicturePath(SideScenarioStruct story) => PathHelper.SideScenarioButtonImagePath(story.CharacterId);

    protected override void Show(SideScenarioStruct story)
    {
        ScenarioSelectHelper.ShowName(characterName, story.CharacterId);
        ScenarioSelectHelper.ShowIntimacy(intimacyLevelText, story.CharacterId);
    }
}
