using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows the goods of one medal shop on shelves, and the number of the player's medals.</summary>
public sealed class ShopGoldExchangeManager : Component
{
    private const int ShelfCapacity = 4;

    [FromScene] private StandardText medal = null!;
    [FromScene] private SceneObject container = null!;

    /// <summary>
    /// Templates with the components <see cref="ShopGoldExchangeShelf"/> and, for the goods on it, <see cref="ShopGoldExchangeItem"/>.
    /// </summary>
    [FromScene] private Template shelf = null!, goods = null!;

    /// <summary>Shown when all goods of the shop are sold out.</summary>
    [FromScene] private SceneObject empty = null!;
    [FromScene] private StandardText emptyText = null!;

    /// <summary>The largest number of medals shown. If the player has more, this number is shown instead.</summary>
    [FromScene] private int medalQuantityDisplayMax = 99999;
    private string shopId = "";
    private List<MedalShopGoodsStruct> itemList = [];

    public void SetUserMedal() => medal.SetTextParams(Math.Min(UserService.Instance.StructCache.Get<UserMoneyStruct>()?.Medal ?? 0, medalQuantityDisplayMax));

    public void RefreshShelves(string shopId, List<MedalShopGoodsStruct> itemList)
    {
        (this.shopId, this.itemList) = (shopId, itemList);
        CreateShelves();
    }

    internal static bool IsSoldOut(MedalShopGoodsStruct item) =>
        item.DailyBoughtLimit != 0 && item.TodayBoughtQuantity >= item.DailyBoughtLimit || IsLimitReached(item);

    /// <summary>Whether the player has bought as many of the goods as they ever may, so that the goods never return to the shelves.</summary>
    private static bool IsLimitReached(MedalShopGoodsStruct item) => item.BoughtLimit != 0 && item.BoughtQuantity >= item.BoughtLimit;

    private void CreateShelves()
    {
        container.DestroyChildren();
        var all = itemList.Where(item => item.MedalShopId == shopId).OrderBy(static item => item.DisplayOrder).ToArray();
        var shown = Array.FindAll(all, static item => !IsSoldOut(item));
        foreach (var few in shown.Chunk(ShelfCapacity))
        {
            var place = shelf.Create<ShopGoldExchangeShelf>(container).ItemContainer;
            foreach (var item in few) goods.Create<ShopGoldExchangeItem>(place, row => row.Initialize(item, OnClickBuyButton));
        }
        empty.Active = shown.Length == 0;
        // MedalShop018: "Everything is sold out." MedalShop006 adds "Come back tomorrow!", because some goods have only reached their daily limit.
        emptyText.SetTextId(Array.TrueForAll(all, IsLimitReached) ? "MedalShop018" : "MedalShop006");
    }

    private void OnClickBuyButton(MedalShopGoodsStruct item)
    {
        item.IsNew = false;
        ViewService.Instance.AddView(new ShopGoldExchangeConfirmView.Context { Item = item, UpdateItemAction = UpdateItem });
    }

    private void UpdateItem(MedalShopGoodsList list)
    {
        foreach (var item in list.ListData)
        {
            var place = itemList.FindIndex(old => old.MedalShopGoodsId == item.MedalShopGoodsId);
            if (place < 0) continue;
            itemList[place] = item;
            item.IsNew = false;
        }
        CreateShelves();
    }
}
