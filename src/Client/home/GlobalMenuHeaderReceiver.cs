namespace Tivane;

/// <summary>
/// Connects the back and help buttons of <see cref="GlobalMenuHeader"/> with the event handlers of a screen, as long as the screen is open.
/// </summary>
public sealed class GlobalMenuHeaderReceiver : Component
{
    private readonly List<Action> backReceivers = [];
    private readonly List<Action> descriptionReceivers = [];

    [FromScene] private SceneEvent globalMenuBackEvent = new(), globalMenuDescriptionEvent = new();

    private static GlobalMenuHeader? Header => GlobalMenuService.IsValid ? GlobalMenuService.Instance.Header : null;

    public void AddBackReceiver(Action receiver)
    {
        if (Header is not { } header) return;
        backReceivers.Add(receiver);
        header.AddBackReceiver(receiver);
    }

    public void RemoveBackReceiver(Action receiver)
    {
        if (backReceivers.Remove(receiver)) Header?.RemoveBackReceiver(receiver);
    }

    public void RemoveBackReceivers()
    {
        while (backReceivers.Count > 0) RemoveBackReceiver(backReceivers[0]);
    }

    public void AddDescriptionReceiver(Action receiver)
    {
        if (Header is not { } header) return;
        descriptionReceivers.Add(receiver);
        header.AddDescriptionReceiver(receiver);
    }

    public void RemoveDescriptionReceiver(Action receiver)
    {
        if (descriptionReceivers.Remove(receiver)) Header?.RemoveDescriptionReceiver(receiver);
    }

    public void RemoveDescriptionReceivers()
    {
        while (descriptionReceivers.Count > 0) RemoveDescriptionReceiver(descriptionReceivers[0]);
    }

    /// <summary>Connects the event handlers that are set in the scene file. After <see cref="RemoveReiceivers"/>, this connects them again.</summary>
    public void AddPersistentEvent()
    {
        if (globalMenuBackEvent.BoundCount > 0) AddBackReceiver(globalMenuBackEvent.Invoke);
        if (globalMenuDescriptionEvent.BoundCount > 0) AddDescriptionReceiver(globalMenuDescriptionEvent.Invoke);
    }

    /// <summary>Disconnects all event handlers, so that the buttons can belong to another screen.</summary>
    public void RemoveReiceivers()
    {
        RemoveBackReceivers();
        RemoveDescriptionReceivers();
    }

    protected override void OnCreate() => AddPersistentEvent();

    protected override void OnDestroy() => RemoveReiceivers();
}
