namespace Tivane;

/// <summary>What the back key does on a view: an event, or else a click on the first of some buttons that can be used.</summary>
public sealed class BackButtonHandler : Component
{
    /// <summary>Listeners that were added while the game runs.</summary>
    private readonly List<Action> eventHashList = [];

    [FromScene] private List<StandardButton>? buttons;

    [FromScene] private SceneEvent backEvent = new();

    public void AddButton(StandardButton button) => (buttons ??= []).Add(button);

    public void SetEvent(Action callback)
    {
        eventHashList.Add(callback);
        backEvent.Add(callback);
    }

    public void RemoveEvent(Action callback)
    {
        if (eventHashList.Remove(callback)) backEvent.Remove(callback);
    }

    /// <summary>Goes back; false when there is nothing to do here.</summary>
    public bool Execution()
    {
        if (backEvent.BoundCount + eventHashList.Count > 0)
        {
            backEvent.Invoke();
            return true;
        }
        if (buttons?.Find(static button => button is { IsActive: true, Interactable: true }) is not { } button) return false;
        button.OnClick.Invoke();
        return true;
    }
}
