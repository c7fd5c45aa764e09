using System.Collections;

namespace Tivane;

/// <summary>Menu of the side stories: first all idols, then the stories about one of them.</summary>
public sealed class SideScenarioSelectView : ScenarioAreaSelectView<SideScenarioList, SideScenarioStruct>
{
    [FromScene] private Template sideScenarioButton = null!;
    [FromScene] private SceneObject sideScenarioButtonGroup = null!, noScenarioMessage = null!;
    [FromScene] private SideScenarioSelectArea scenarioSelectArea = null!;

    /// <summary>Ids of the idols, in the order of their buttons.</summary>
    [FromScene] private string[] characterIds = [];

    protected override IEnumerator ShowGroups() => ShowButtons<SideScenarioSelectButton>(
        characterIds.Select(StoriesOf).Where(static stories => stories.Count > 0),
        sideScenarioButton, (button, stories) => button.SetScenarioSelectButton(stories, OpenScenarioSelectArea), sideScenarioButtonGroup, noScenarioMessage);

    protected override IEnumerator SetScenarioArea(SideScenarioStruct story) =>
        scenarioSelectArea.SetScenarioArea(story.CharacterId, StoriesOf(story.CharacterId), UpdateScenario);

    private List<SideScenarioStruct> StoriesOf(string characterId) => Stories.FindAll(story => story.CharacterId == characterId);

    public sealed class Context : TivaneViewContext;
}
