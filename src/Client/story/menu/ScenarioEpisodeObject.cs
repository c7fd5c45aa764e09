using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>An episode in a story menu. Each kind of story has a class of its own for what differs.</summary>
public abstract class ScenarioEpisodeObject<T> : Component where T : ScenarioStruct
{
    [FromScene] private StandardText scenarioNumberText = null!, scenarioTitleText = null!;
    [FromScene] private SceneObject newObject = null!, clearObject = null!;
    [FromScene] private StandardButton scenarioButton = null!;
    private Action<string> onEndScenario = static _ => { };

    protected T Story { get; private set; } = null!;

    /// <summary>Of a locked episode nobody tells the title.</summary>
    protected virtual bool IsTitleShown => Story.IsUnlocked;

    /// <param name="onEndScenario">Gets the id of the story when it has been read.</param>
    public void SetEpisodeObject(T story, Action<string> onEndScenario)
    {
        (Story, this.onEndScenario) = (story, onEndScenario);
        scenarioNumberText.SetTextParams(story.ScenarioNo);
        scenarioTitleText.SetTextParams(ScenarioSelectHelper.TitleOf(story.Title, IsTitleShown));
        (newObject.Active, clearObject.Active) = (story.IsNew, story is { IsClear: true, IsNew: false });
        scenarioButton.Locked = !story.IsUnlocked;
    }

    private void OnClick()
    {
        if (scenarioButton.Locked) OpenConditionView();
        else StartStep(OpenScenarioView());
    }

    private void OnClickDetailButton() => ViewService.Instance.AddView(new ScenarioAppearanceCharacterPopupView.Context
    {
        Title = Story.Title,
        IsUnlocked = IsTitleShown,
        ScenarioNo = $"{Story.ScenarioNo}",
        CharacterIdList = Story.CharacterIdList,
    });

    private void OpenConditionView() => ViewService.Instance.AddView(new MainScenarioSelectOpenConditionView.Context { descriptionList = Story.Description });

    /// <summary>Without an answer to this very tap nothing opens.</summary>
    private IEnumerator OpenScenarioView() => ScenarioHelper.RequestScript(Story.ScenarioId, script => ViewService.Instance.AddView(new ScenarioView.Context
    {
        ScenarioPlayStruct = script,
        ScenarioInfo = ScenarioView.ScenarioInfo.Of(Story),
        OnUpdateScenario = onEndScenario,
    }), onCancel: null, onEnded: () => onEndScenario(Story.ScenarioId));
}
