using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>An episode in a story menu. Each kind of story has a subclass.</summary>
public abstract class ScenarioEpisodeObject<T> : Component where T : ScenarioStruct
{
    [FromScene] private StandardText scenarioNumberText = null!, scenarioTitleText = null!;
    [FromScene] private SceneObject newObject = null!, clearObject = null!;
    [FromScene] private StandardButton scenarioButton = null!;
    private Action<string> onEndScenario = static _ => { };

    protected T Story { get; private set; } = null!;

    /// <summary>Whether to show the episode's title. By default, a locked episode shows a placeholder instead.</summary>
    protected virtual bool IsTitleShown => Story.IsUnlocked;

    /// <param name="onEndScenario">Called with the story's id when the player has read it, or has learned that its period has ended.</param>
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

    /// <summary>Requests the story's script from the server and opens the story. If the request fails, nothing opens.</summary>
    private IEnumerator OpenScenarioView() => ScenarioHelper.RequestScript(Story.ScenarioId, script => ViewService.Instance.AddView(new ScenarioView.Context
    {
        ScenarioPlayStruct = script,
        ScenarioInfo = ScenarioView.ScenarioInfo.Of(Story),
        OnUpdateScenario = onEndScenario,
    }), onCancel: null, onEnded: () => onEndScenario(Story.ScenarioId));
}
