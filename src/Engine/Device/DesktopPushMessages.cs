namespace Tivane.Engine;

/// <summary>Push messages on a desktop: none are ever received. Subscriptions are only written to a journal file.</summary>
public sealed class DesktopPushMessages : IPushMessages
{
    public Journal Journal { get; } = new("topics");

    public bool RegistersAtStart { get; set; } = true;

    event Action<string> IPushMessages.TokenReceived
    {
        add { }
        remove { }
    }

    event Action<string> IPushMessages.MessageReceived
    {
        add { }
        remove { }
    }

    public Task<bool> CheckAvailability() => Task.FromResult(true);

    public void Subscribe(string topic) => Journal.Write($"subscribe {topic}");

    public void Unsubscribe(string topic) => Journal.Write($"unsubscribe {topic}");
}
