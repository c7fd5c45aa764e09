using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Schedules a notification for the time when the next offer arrives.</summary>
public sealed class LocalNotificationRegisterOffer : LocalNotificationRegister
{
    /// <summary>Id of the placeholder for the next offer, which hasn't arrived yet.</summary>
    public const string WaitingOfferId = "0";

    private static readonly string key = LocalNotificationHelper.KeyToValueString(NotificationKey.Receive);

    /// <summary>The last list of offers that arrived while this notification was enabled in the options.</summary>
    private OfferList? latestOfferList;

    public enum NotificationKey
    {
        Receive = 1,
    }

    protected override IEnumerator OnInitialize()
    {
        Receive<OfferList>(OnOfferListUpdate);
        yield return Wait.Until(static () => Option is not null);
        yield return GetOfferList();
    }

    protected override void OnUserOptionSettingsUpdate(UserOptionSettingsStruct option) => OnOfferListUpdate(latestOfferList);

    /// <summary>Requests the offers. The callback is empty because the receiver from <see cref="OnInitialize"/> processes the reply.</summary>
    private static Step GetOfferList() => APIService.Instance.Send("offer/collect", new OfferList(), static _ => { });

    private void OnOfferListUpdate(OfferList? offerList)
    {
        if (Option is not { } option) return;
        // WasNotifyWhenQuest is the player's setting for this notification.
        if (option.WasNotifyWhenQuest)
        {
            if (offerList is null) return;
            latestOfferList = offerList;
            if (offerList.ListData.Find(static offer => offer.UserOfferId == WaitingOfferId) is { WaitingTime: > 0 } waitingOffer)
            {
                RegisterNotification(waitingOffer);
                return;
            }
        }
        UnregisterNotification();
    }

    private static void RegisterNotification(OfferStruct waitingOffer) => LocalNotificationService.Instance.RegisterNotification(
        LocalNotificationGroup.Offer, key, LanguageService.Instance.Text("LocalNotification003"), LanguageService.Instance.Text("LocalNotification004"),
        TimeService.Instance.NowUnixTime + waitingOffer.WaitingTime);

    private static void UnregisterNotification() => LocalNotificationService.Instance.UnregisterNotification(LocalNotificationGroup.Offer, key);
}
