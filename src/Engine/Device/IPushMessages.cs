namespace Tivane.Engine;

/// <summary>News that are sent to all devices that listen to a topic.</summary>
public interface IPushMessages
{
    /// <summary>Whether the device can receive any. It ends on another thread.</summary>
    Task<bool> CheckAvailability();

    /// <summary>Whether the device makes itself known to the sender at each start, before the player has been asked.</summary>
    bool RegistersAtStart { get; set; }

    /// <summary>Hands over the name by which the sender knows this device.</summary>
    event Action<string> TokenReceived;

    event Action<string> MessageReceived;

    void Subscribe(string topic);

    void Unsubscribe(string topic);
}
