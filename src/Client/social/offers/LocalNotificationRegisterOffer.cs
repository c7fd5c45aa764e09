using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Schedules a notification for the time when the next offer arrives.</summary>
public sealed class LocalNotificationRegisterOffer : LocalNotificationRegister
{
    /// <summary>Id of the placeholder for the next offer, which hasn't arrived yet.</summary>
    public const string WaitingOfferId = "0";

    private static readonly string key = LocalNotificationHelper.KeyToValueString(NotificationKey.Receive);

    private OfferList? latestOfferList;

    /// <summary>The server's time at which <see cref="latestOfferList"/> arrived. The waiting time in the list counts from then on.</summary>
    private long latestTime;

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

    protected override void OnUserOptionSettingsUpdate(UserOptionSettingsStruct option)
    {
        // WasNotifyWhenQuest is the player's setting for this notification.
        if (option.WasNotifyWhenQuest && latestOfferList is null) return;
        if (option.WasNotifyWhenQuest && latestOfferList!.ListData.Find(static offer => offer.UserOfferId == WaitingOfferId) is { } waitingOffer
            && latestTime + waitingOffer.WaitingTime > TimeService.Instance.NowUnixTime) RegisterNotification(waitingOffer);
        else UnregisterNotification();
    }

    /// <summary>Requests the offers. The callback is empty because the receiver from <see cref="OnInitialize"/> processes the reply.</summary>
    private static Step GetOfferList() => APIService.Instance.Send("offer/collect", new OfferList(), static _ => { });

    private void OnOfferListUpdate(OfferList offerList)
    {
        if (Option is not { } option) return;
        if (option.WasNotifyWhenQuest) (latestOfferList, latestTime) = (offerList, TimeService.Instance.NowUnixTime);
        OnUserOptionSettingsUpdate(option);
    }

    private void RegisterNotification(OfferStruct waitingOffer) => LocalNotificationService.Instance.RegisterNotification(
        LocalNotificationGroup.Offer, key, LanguageService.Instance.Text("LocalNotification003"), LanguageService.Instance.Text("LocalNotification004"),
        latestTime + waitingOffer.WaitingTime);

    private static void UnregisterNotification() => LocalNotificationService.Instance.UnregisterNotification(LocalNotificationGroup.Offer, key);
}
