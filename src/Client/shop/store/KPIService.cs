using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Reports payments to the service that measures advertising. The <see cref="AttributionSettings"/> beside it switch it on.</summary>
public sealed class KPIService : SingletonComponent<KPIService>
{
    /// <summary>The names that the measuring service has given to the events.</summary>
    [FromScene] private string payMoneyToken = "", payFailureToken = "";

    private Dictionary<EventId, string> eventToken = [];

    public enum EventId
    {
        Test = 0,
        PayMoney = 1,
        PayFailure = 2,
    }

    /// <param name="id">Any but the test, which has no name.</param>
    /// <param name="onTracking">Fills the event.</param>
    public void SendEvent(EventId id, Action<AttributionEvent>? onTracking = null)
    {
        if (!Game.Device.Attribution.IsEnabled) return;
        var trackedEvent = new AttributionEvent(GetId2Token(id));
        onTracking?.Invoke(trackedEvent);
        Game.Device.Attribution.Track(trackedEvent);
    }

    /// <param name="localizedPrice">What was paid.</param>
    /// <param name="isoCurrencyCode">In which currency, such as JPY.</param>
    /// <param name="transactionId">The store's.</param>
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
