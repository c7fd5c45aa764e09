/*
 * Keeps its own list of the receivers added through it, so that OnDestroy can take the remaining
 * ones out of APIService without touching those of other objects.
 */
namespace Tivane;

/// <summary>Registers receivers for the server's records, and removes them when its object is destroyed.</summary>
public sealed class APIReceiveHandler : Component
{
    private readonly List<IAPIReceiver> apiReceivers = [];

    public void AddReceiver<T>(APIReceiver<T> receiver) where T : BaseStruct
    {
        apiReceivers.Add(receiver);
        APIService.Instance.AddReceiver(receiver);
    }

    public void RemoveReceiver<T>(APIReceiver<T> receiver) where T : BaseStruct
    {
        apiReceivers.Remove(receiver);
        APIService.Instance.RemoveReceiver(receiver);
    }

    protected override void OnDestroy()
    {
        // The service may already be gone when this object is destroyed.
        if (APIService.IsValid)
            foreach (var receiver in apiReceivers) APIService.Instance.RemoveReceiver(receiver);
        apiReceivers.Clear();
    }
}
