using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>One kind of item among the contents of goods that a shop sells.</summary>
public sealed class ShopPresentGoodsStruct : BaseStruct
{
    public PresentType Type;

    /// <summary>Item id, also used for the path of the item's picture.</summary>
    public int TypeId;
    public int Quantity;
}

public sealed class ShopPresentGoodsList : BaseList<ShopPresentGoodsStruct>
{
    /// <summary>Loads the player's items, which <see cref="CheckCapacity"/> needs. Each shop calls this when it opens.</summary>
    public static IEnumerator LoadOwnedItems() => APIHelper.SendOrFindCacheAsync("item/collect", new UserItemList(), static _ => { });

    /// <summary>
    /// Returns whether the player can own all of these items without exceeding a limit. If not, shows a pop-up that names an item which is too much.
    /// </summary>
    /// <param name="times">How many times the player wants to buy the goods.</param>
    public bool CheckCapacity(int times = 1)
    {
        if (ListData.Find(item => Held(item) + (long)item.Quantity * times > item.Type.MaxQuantity()) is not { } full) return true;
        ViewService.Instance.AddView(new CommonConfirmView.YesContext
        {
            TitleTextId = "Popup012",
            BodyTextId = "Shop050",
            BodyTextParameters = [LanguageService.Instance.Text($"ItemName{full.TypeId}")],
            isDisplayBackground = true,
        });
        return false;
    }

    /// <summary>Returns how many of the item the player has. Returns 0 for cards, because the server checks their limit.</summary>
    private static long Held(ShopPresentGoodsStruct item)
    {
        var cache = UserService.Instance.StructCache;
        var money = cache.Get<UserMoneyStruct>() ?? new();
        return item.Type switch
        {
            PresentType.PaymentStar => money.PaidStone,
            PresentType.FreeStar => money.FreeStone,
            PresentType.Medal => money.Medal,
            PresentType.FriendPoint => money.FriendPoint,
            PresentType.Coin => money.Gold,
            PresentType.Stamina => cache.Get<UserParameterStruct>()?.Stamina ?? 0,
            _ => cache.Get<UserItemList>()?.ListData.Find(owned => owned.ItemId == $"{item.TypeId}")?.Quantity ?? 0,
        };
    }
}
