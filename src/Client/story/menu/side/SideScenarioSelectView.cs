using System.Collections;

namespace Tivane;

/// <summary>The stories of each idol: all of them side by side, and then one in her own colour.</summary>
public sealed class SideScenarioSelectView : ScenarioAreaSelectView<SideScenarioList, SideScenarioStruct>
{
    [FromScene] private Template sideScenarioButton = null!;
    [FromScene] private SceneObject sideScenarioButtonGroup = null!, noScenarioMessage = null!;
    [FromScene] private SideScenarioSelectArea scenarioSelectArea = null!;

    /// <summary>In the order of their buttons.</summary>
    [FromScene] private string[] characterIds = [];

    protected override IEnumerator ShowGroups() => ShowButtons<SideScenarioSelectButton>(
        characterIds.Select(StoriesOf).Where(static stories => stories.Count > 0),
        sideScenarioButton, (button, stories) => button.SetScenarioSelectButton(stories, OpenScenarioSelectArea), sideScenarioButtonGroup, noScenarioMessage);

    protected override IEnumerator SetScenarioArea(SideScenarioStruct story) =>
        scenarioSelectArea.SetScenarioArea(story.CharacterId, StoriesOf(story.CharacterId), UpdateScenario);

    private List<SideScenarioStruct> StoriesOf(string characterId) => Stories.FindAll(story => story.CharacterId == characterId);

    public sealed class Context : TivaneViewContext;
}
