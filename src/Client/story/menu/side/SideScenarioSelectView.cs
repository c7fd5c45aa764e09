using System.Collections;

namespace Tivane;

/// <summary>The stories of each idol: all of them side by side, and then one in her own colour.</summary>
public sealed class SideScenarioSelectView : ScenarioAreaSelectView<SideScenarioList, SideScenarioStruct>
{
    [FromScene] private Template sideScenarioButton = null!;
    [FromScene] private SceneObject sideScenarioButtonGroup = null!;
    [FromScene] private SideScenarioSelectArea scenarioSelectArea = null!;

    /// <summary>In the order of their buttons.</summary>
    [FromScene] private string[] characterIds = [];

    protected override IEnumerator ShowGroups()
    {
        sideScenarioButtonGroup.DestroyChildren();
        var pictures = new List<Step>();
        foreach (var id in characterIds)
            if (StoriesOf(id) is [_, ..] stories) sideScenarioButton.Create<SideScenarioSelectButton>(sideScenarioButtonGroup, button => pictures.Add(button.SetScenarioSelectButton(stories, OpenScenarioSelectArea)));
        foreach (var picture in pictures) yield return picture;
    }

    protected override IEnumerator SetScenarioArea(SideScenarioStruct story) => scenarioSelectArea.SetScenarioArea(story.CharacterId, StoriesOf(story.CharacterId), UpdateScenario);

    private List<SideScenarioStruct> StoriesOf(string characterId) => Stories.FindAll(story => story.CharacterId == characterId);

    public sealed class Context : TivaneViewContext;
}
