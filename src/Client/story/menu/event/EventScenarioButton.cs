namespace Tivane;

/// <summary>An event with its banner, which leads to its stories.</summary>
public sealed class EventScenarioButton : Component
{
    [FromScene] private Image buttonImage = null!;
    [FromScene] private EventScenarioPeriod period = null!;
    [FromScene] private SceneObject newObject = null!;
    private EventScenarioStruct eventScenarioStruct = null!;
    private Action<EventScenarioStruct>? onClick;

    /// <param name="stories">Those of the event.</param>
    /// <returns>The loading of its banner.</returns>
    public Step SetScenarioButton(IReadOnlyList<EventScenarioStruct> stories, Action<EventScenarioStruct> onClick)
    {
        (eventScenarioStruct, this.onClick) = (stories[0], onClick);
        newObject.Active = stories.Any(static story => story is { IsNew: true, ScenarioNo: not 0 });
        period.Show(eventScenarioStruct);
        return buttonImage.Load(PathHelper.EventScenarioButtonImagePath(eventScenarioStruct.EventId));
    }

    private void OnClick() => onClick?.Invoke(eventScenarioStruct);
}
