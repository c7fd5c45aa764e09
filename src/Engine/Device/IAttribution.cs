namespace Tivane.Engine;

/// <summary>Reports events, such as purchases, to a service that measures the success of advertising.</summary>
public interface IAttribution
{
    bool IsEnabled { get; set; }

    void Start(AttributionConfiguration configuration);

    void Track(AttributionEvent trackedEvent);
}

public enum AttributionEnvironment
{
    /// <summary>For tests: the service doesn't count these events.</summary>
    Sandbox = 0,
    Production = 1,
}

public sealed record AttributionConfiguration(string AppToken, AttributionEnvironment Environment)
{
    public LogKind LogLevel { get; init; }

    /// <summary>Whether events are also sent while the game is in the background.</summary>
    public bool SendsInBackground { get; init; }

    /// <summary>Whether events are collected and sent together.</summary>
    public bool BuffersEvents { get; init; }

    /// <summary>Whether the first start opens the link of the advertisement that led to the installation.</summary>
    public bool OpensDeferredLinks { get; init; }
}

/// <param name="token">The service's id for this kind of event.</param>
public sealed class AttributionEvent(string token)
{
    public string Token => token;

    public double? Revenue { get; private set; }

    public string Currency { get; private set; } = "";

    /// <summary>The store's id of the payment. The service uses it to count a payment only once, even if it is reported twice.</summary>
    public string TransactionId { get; set; } = "";

    public void SetRevenue(double amount, string currency) => (Revenue, Currency) = (amount, currency);
}
