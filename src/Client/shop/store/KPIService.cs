using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Reports payments to the service that measures advertising. Only active if its object also has <see cref="AttributionSettings"/>.
/// </summary>
public sealed class KPIService : SingletonComponent<KPIService>
{
    /// <summary>Tokens by which the measuring service identifies the two events.</summary>
    [FromScene] private string payMoneyToken = "", payFailureToken = "";

    private Dictionary<EventId, string> eventToken = [];

    public enum EventId
    {
        Test = 0,
        PayMoney = 1,
        PayFailure = 2,
    }

    /// <param name="id">Any event except <see cref="EventId.Test"/>, which has no token.</param>
    /// <param name="onTracking">Adds data to the event before it is sent.</param>
    public void SendEvent(EventId id, Action<AttributionEvent>? onTracking = null)
    {
        if (!Game.Device.Attribution.IsEnabled) return;
        var trackedEvent = new AttributionEvent(GetId2Token(id));
        onTracking?.Invoke(trackedEvent);
        Game.Device.Attribution.Track(trackedEvent);
    }

    /// <param name="localizedPrice">The price that the player has paid.</param>
    /// <param name="isoCurrencyCode">Currency of the price, such as JPY.</param>
    /// <param name="transactionId">Id of the payment in the device's store.</param>
    public void SendPayMoneyEvent(decimal localizedPrice, string isoCurrencyCode, string transactionId) => SendEvent(EventId.PayMoney, trackedEvent =>
    {
        trackedEvent.SetRevenue((double)localizedPrice, isoCurrencyCode);
        trackedEvent.TransactionId = transactionId;
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        eventToken = new() { [EventId.PayMoney] = payMoneyToken, [EventId.PayFailure] = payFailureToken };
    }

    protected override IEnumerator OnInitialize()
    {
        Setup();
        yield break;
    }

    private void Setup()
    {
        if (Get<AttributionSettings>() is not { } settings) return;
        settings.Environment = ConfigService.Instance.Config.IsProduction ? AttributionEnvironment.Production : AttributionEnvironment.Sandbox;
        Game.Device.Attribution.Start(new(settings.AppToken, settings.Environment)
        {
            LogLevel = settings.LogLevel,
            SendsInBackground = settings.SendsInBackground,
            BuffersEvents = settings.BuffersEvents,
            OpensDeferredLinks = settings.OpensDeferredLinks,
        });
        Game.Device.Attribution.IsEnabled = true;
    }

    private string GetId2Token(EventId id) => eventToken[id];
}
