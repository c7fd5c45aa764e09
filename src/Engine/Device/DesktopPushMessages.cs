namespace Tivane.Engine;

/// <summary>Nobody sends anything here. What the game would listen to stands in the journal.</summary>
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
