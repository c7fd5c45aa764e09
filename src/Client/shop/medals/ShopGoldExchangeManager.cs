using QIR.CORVANTE;

namespace Tivane;

/// <summary>The shelves with the goods of one shop, and the medals for them.</summary>
public sealed class ShopGoldExchangeManager : Component
{
    private const int ShelfCapacity = 4;

    [FromScene] private StandardText medal = null!;
    [FromScene] private SceneObject container = null!;

    /// <summary>A <see cref="ShopGoldExchangeShelf"/>, and what stands on it: a <see cref="ShopGoldExchangeItem"/>.</summary>
    [FromScene] private Template shelf = null!, goods = null!;

    /// <summary>Seen when nothing is left.</summary>
    [FromScene] private SceneObject empty = null!;
    [FromScene] private StandardText emptyText = null!;

    /// <summary>More medals than these are not counted out.</summary>
    [FromScene] private int medalQuantityDisplayMax = 99999;
    private string shopId = "";
    private List<MedalShopGoodsStruct> itemList = [];

    /// <summary>Called when something isn't sold any more that still stands on a shelf.</summary>
    public Action? OnExpired { get; set; }

    public void SetUserMedal() => medal.SetTextParams(Math.Min(UserService.Instance.StructCache.Get<UserMoneyStruct>()?.Medal ?? 0, medalQuantityDisplayMax));

    public void RefreshShelves(string shopId, List<MedalShopGoodsStruct> itemList)
    {
        (this.shopId, this.itemList) = (shopId, itemList);
        CreateShelves();
    }

    internal static bool IsSoldOut(MedalShopGoodsStruct item) =>
        item.DailyBoughtLimit != 0 && item.TodayBoughtQuantity >= item.DailyBoughtLimit || IsGone(item);

    /// <summary>The player has had as many as he ever can.</summary>
    private static bool IsGone(MedalShopGoodsStruct item) => item.BoughtLimit != 0 && item.BoughtQuantity >= item.BoughtLimit;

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
        emptyText.SetTextId(Array.TrueForAll(all, IsGone) ? "MedalShop018" : "MedalShop006");
    }

    private void OnClickBuyButton(MedalShopGoodsStruct item)
    {
        item.IsNew = false;
        ViewService.Instance.AddView(new ShopGoldExchangeConfirmView.Context { Item = item, UpdateItemAction = UpdateItem, OnExpired = OnExpired });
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
