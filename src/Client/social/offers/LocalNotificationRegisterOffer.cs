using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Schedules a notification for the time when the next offer arrives.</summary>
public sealed class LocalNotificationRegisterOffer : LocalNotificationRegister
{
    /// <summary>Id of the placeholder for the next offer, which hasn't arrived yet.</summary>
    public const string WaitingOfferId = "0";

    private static readonly string key = LocalNotificationHelper.KeyToValueString(NotificationKey.Receive);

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

    /// <summary>"Quest" in the names of the server's options stands for offers.</summary>
    protected override bool IsOn(UserOptionSettingsStruct option) => option.WasNotifyWhenQuest;

    protected override void RegisterNotification(long fireUnixTime) => LocalNotificationService.Instance.RegisterNotification(
        LocalNotificationGroup.Offer, key, LanguageService.Instance.Text("LocalNotification003"), LanguageService.Instance.Text("LocalNotification004"),
        fireUnixTime);

    protected override void UnregisterNotification() => LocalNotificationService.Instance.UnregisterNotification(LocalNotificationGroup.Offer, key);

    /// <summary>Requests the offers. The callback is empty because the receiver from <see cref="OnInitialize"/> processes the reply.</summary>
    private static Step GetOfferList() => APIService.Instance.Send("offer/collect", new OfferList(), static _ => { });

    private void OnOfferListUpdate(OfferList offerList) =>
        Schedule(offerList.ListData.Find(static offer => offer.UserOfferId == WaitingOfferId) is { } waitingOffer
            ? TimeService.Instance.NowUnixTime + waitingOffer.WaitingTime
            : 0);
}
