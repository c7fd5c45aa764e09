using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows what the player has of a gacha's currency, creates a button for each draw option, and checks before a draw whether the player can pay and
/// may own more cards. The numbers also follow purchases in a shop that is open over the screen.
/// </summary>
public sealed class GachaCounter : Component
{
    [FromScene] private GachaSelectContentParameter contentParameter = null!;
    [FromScene] private Template gachaButton = null!;
    [FromScene] private SceneObject gachaButtonGroup = null!;
    [FromScene] private APIReceiveHandler apiReceiver = null!;

    private readonly List<ShortageOfPossessionAction> shortageOfPossessionActionList = [];
    private GachaStruct gachaStruct = new();

    /// <summary>
    /// What the player has of the currency, as <see cref="HeldFor"/> returns it, and the price of the draw option that was tapped last.
    /// </summary>
    private int freeQuantity, payQuantity, needQuantity;

    /// <param name="itemPath">
    /// Path of the request for the player's items. The server has two paths with the same reply: the result screen uses
    /// "userItemList/getUserItemList".
    /// </param>
    public IEnumerator Show(GachaStruct gacha, string itemPath = "item/collect")
    {
        gachaStruct = gacha;
        apiReceiver.AddReceiver(new APIReceiver<UserMoneyStruct> { OnReceive = _ => UpdateQuantity() });
        if (gacha.UseType == GachaUseType.Item)
        {
            apiReceiver.AddReceiver(new APIReceiver<UserItemStruct> { OnReceive = _ => UpdateQuantity() });
            yield return APIHelper.SendOrFindCacheAsync(itemPath, new UserItemList());
        }
        AddShortageOfPossessionActions();
        UpdateQuantity();
    }

    public void CreateGachaButton()
    {
        foreach (var option in gachaStruct.PlayCountList.ListData)
            gachaButton.Create<GachaButton>(gachaButtonGroup).SetGachaButton(option, gachaStruct.UseType, OpenGachaConfirmPopupView, gachaStruct.ItemId);
    }

    public void OpenGachaView(GachaPlayCountStruct option) =>
        ViewService.Instance.ChangeView(new GachaEffectView.Context
        {
            GachaPlayCountStruct = option,
            GachaId = gachaStruct.GachaId,
            UseType = gachaStruct.UseType,
        });

    /// <summary>
    /// Returns what the player has of the gacha's currency: free stars, tickets or friend points as Free, and bought stars as Paid.
    /// </summary>
    internal static (int Free, int Paid) HeldFor(GachaStruct gacha)
    {
        var cache = UserService.Instance.StructCache;
        var money = cache.Get<UserMoneyStruct>() ?? new();
        return gacha.UseType switch
        {
            GachaUseType.Stone => (money.FreeStone, money.PaidStone),
            GachaUseType.ChargedStone => (0, money.PaidStone),
            GachaUseType.Item => (cache.Get<UserItemList>()?.ListData.Find(item => item.ItemId == gacha.ItemId)?.Quantity ?? 0, 0),
            GachaUseType.FriendPoint => (money.FriendPoint, 0),
            _ => (0, 0),
        };
    }

    private void UpdateQuantity()
    {
        UpdateUseCostQuantity();
        contentParameter.SetPosessionArea(gachaStruct.UseType, freeQuantity, payQuantity, gachaStruct.ItemId);
    }

    private void UpdateUseCostQuantity() => (freeQuantity, payQuantity) = HeldFor(gachaStruct);

    private void AddShortageOfPossessionActions() => shortageOfPossessionActionList.AddRange(
    [
        new(GachaUseType.Stone, OpenStoneShortagePopupView), new(GachaUseType.ChargedStone, OpenStoneShortagePopupView),
        new(GachaUseType.Item, OpenTicketShortagePopupView), new(GachaUseType.FriendPoint, OpenFriendPointShortagePopupView),
    ]);

    private void OpenGachaConfirmPopupView(GachaPlayCountStruct option)
    {
        needQuantity = option.Quantity;
        if (freeQuantity + payQuantity < needQuantity) shortageOfPossessionActionList.Find(action => action.useType == gachaStruct.UseType)?.onShortage();
        else if (UserService.Instance.StructCache.Get<UserCardList>() is { Count: >= ConstList.CARD_LIST_MAX_QUANTITY }) OpenCardMaxPopup();
        else
            ViewService.Instance.AddView(new GachaConfirmationPopupView.Context
            {
                GachaTitle = gachaStruct.Name,
                PayQuantity = payQuantity,
                FreeQuantity = freeQuantity,
                GachaPlayCountStruct = option,
                UseType = gachaStruct.UseType,
                ItemId = gachaStruct.ItemId,
                OnDecide = OpenGachaView,
            });
    }

    private void OpenCardMaxPopup() => ViewService.Instance.AddView(new CardMaxConfirmPopupView.Context());

    private void OpenStoneShortagePopupView()
    {
        var money = UserService.Instance.StructCache.Get<UserMoneyStruct>() ?? new();
        ViewService.Instance.AddView(StoneShortageConfirmationPopupView.Context.Of(
            new(needQuantity, money.PaidStone, money.FreeStone, IsPaidOnly: gachaStruct.UseType == GachaUseType.ChargedStone)));
    }

    private void OpenTicketShortagePopupView() => ShowShortage("Popup015", needQuantity, LanguageService.Instance.Text($"ItemName{gachaStruct.ItemId}"));

    private void OpenFriendPointShortagePopupView() => ShowShortage("Popup014");

    private void ShowShortage(string textId, params object?[] values) => ViewService.Instance.AddView(
        new CommonConfirmView.CloseContext { TitleTextId = "Popup012", BodyTextId = textId, BodyTextParameters = values, isDisplayBackground = true });
}
