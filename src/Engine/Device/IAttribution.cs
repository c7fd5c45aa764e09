namespace Tivane.Engine;

/// <summary>Tells the service that measures advertising what players do.</summary>
public interface IAttribution
{
    bool IsEnabled { get; set; }

    void Start(AttributionConfiguration configuration);

    void Track(AttributionEvent trackedEvent);
}

public enum AttributionEnvironment
{
    Sandbox = 0,
    Production = 1,
}

public sealed record AttributionConfiguration(string AppToken, AttributionEnvironment Environment)
{
    public LogKind LogLevel { get; init; }
    public bool SendsInBackground { get; init; }
    public bool BuffersEvents { get; init; }
    public bool OpensDeferredLinks { get; init; }
}

/// <param name="token">The name by which the service knows the event.</param>
public sealed class AttributionEvent(string token)
{
    public string Token => token;

    public double? Revenue { get; private set; }

    public string Currency { get; private set; } = "";

    /// <summary>The store's; a payment that is told twice counts once.</summary>
    public string TransactionId { get; set; } = "";

    public void SetRevenue(double amount, string currency) => (Revenue, Currency) = (amount, currency);
}
