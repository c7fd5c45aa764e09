using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Tells the player when the next offer has come.</summary>
public sealed class LocalNotificationRegisterOffer : LocalNotificationRegister
{
    /// <summary>Marks the offer that is still to come.</summary>
    public const string WaitingOfferId = "0";

    private static readonly string key = LocalNotificationHelper.KeyToValueString(NotificationKey.Receive);

    /// <summary>The last one that came while the player wanted to be told.</summary>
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

    /// <summary>The receiver has seen the reply before its caller does. Without one, the next list that comes counts.</summary>
    private static Step GetOfferList() => APIService.Instance.Send("offer/collect", new OfferList(), static _ => { });

    private void OnOfferListUpdate(OfferList? offerList)
    {
        if (Option is not { } option) return;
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
