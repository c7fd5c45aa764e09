using System.Collections;

namespace Tivane;

/// <summary>The options tab for notifications that the device shows while the game is closed. Each option has two tabs: off and on.</summary>
public sealed class OptionNoticeSettings : Component
{
    [FromScene] private TabGroup staminaFullNotice = null!;
    [FromScene] private TabGroup offerNotice = null!;
    [FromScene] private TabGroup eventNotice = null!;
    private bool isStaminaFullNotice;
    private bool isOfferNotice;
    private bool isEventNotice;

    public void Bind()
    {
        staminaFullNotice.OnTabChange.Add(index => isStaminaFullNotice = index > 0);
        offerNotice.OnTabChange.Add(index => isOfferNotice = index > 0);
        eventNotice.OnTabChange.Add(index => isEventNotice = index > 0);
    }

    public void Show(OptionSettingsBaseStruct option)
    {
        // "Quest" in the names of the server's options stands for offers.
        (isStaminaFullNotice, isOfferNotice, isEventNotice) = (option.WasNotifyWhenRecovery, option.WasNotifyWhenQuest, option.WasNotifyWhenEvent);
        staminaFullNotice.SelectedIndex = isStaminaFullNotice ? 1 : 0;
        offerNotice.SelectedIndex = isOfferNotice ? 1 : 0;
        eventNotice.SelectedIndex = isEventNotice ? 1 : 0;
    }

    public IEnumerator Apply()
    {
        var update = OptionHelper.CreateUpdateUserOptionSettings();
        (update.WasNotifyWhenRecovery, update.WasNotifyWhenQuest, update.WasNotifyWhenEvent) = (isStaminaFullNotice, isOfferNotice, isEventNotice);
        yield return APIService.Instance.SendAsync("setting/update", update);
    }
}
