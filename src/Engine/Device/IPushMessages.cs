namespace Tivane.Engine;

/// <summary>Messages that a server sends to all devices that have subscribed to a topic.</summary>
public interface IPushMessages
{
    /// <summary>Whether the device can receive push messages. The task completes on another thread.</summary>
    Task<bool> CheckAvailability();

    /// <summary>Whether the device registers for push messages at each start of the game, even before the player has agreed.</summary>
    bool RegistersAtStart { get; set; }

    /// <summary>Raised when the device has been registered. The argument is the id to which the server sends messages for this device.</summary>
    event Action<string> TokenReceived;

    event Action<string> MessageReceived;

    void Subscribe(string topic);

    void Unsubscribe(string topic);
}
