namespace Tivane;

/// <summary>
/// Handles the back key for a view: raises an event or, if nothing listens to that, clicks the first usable button of a given list.
/// </summary>
public sealed class BackButtonHandler : Component
{
    /// <summary>
    /// Event handlers that code has added to <see cref="backEvent"/>. They are listed here too, because its BoundCount counts only those of the scene
    /// file.
    /// </summary>
    private readonly List<Action> eventHashList = [];

    [FromScene] private List<StandardButton>? buttons;

    [FromScene] private SceneEvent backEvent = new();

    public void AddButton(StandardButton button) => (buttons ??= []).Add(button);

    /// <summary>Adds an event handler. Handlers that were added before stay and run too.</summary>
    public void SetEvent(Action callback)
    {
        eventHashList.Add(callback);
        backEvent.Add(callback);
    }

    public void RemoveEvent(Action callback)
    {
        if (eventHashList.Remove(callback)) backEvent.Remove(callback);
    }

    /// <summary>
    /// Handles a press of the back key. Returns false if there is neither an event handler nor a usable button; then another component may handle the
    /// key.
    /// </summary>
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
