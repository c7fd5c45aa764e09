using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>One of the things that goods consist of.</summary>
public sealed class ShopPresentGoodsStruct : BaseStruct
{
    public PresentType Type;

    /// <summary>Also the name of its picture.</summary>
    public int TypeId;
    public int Quantity;
}

public sealed class ShopPresentGoodsList : BaseList<ShopPresentGoodsStruct>
{
    /// <summary>A shop opens with this, so that it knows what there is room for.</summary>
    public static IEnumerator CountBelongings() => APIHelper.SendOrFindCacheAsync("item/collect", new UserItemList(), static _ => { });

    /// <summary>Nobody pays for what he can't keep: false when the player has been told of what he would have too much.</summary>
    /// <param name="times">How often he wants all of it.</param>
    public bool HasRoom(int times = 1)
    {
        if (ListData.Find(item => Held(item) + (long)item.Quantity * times > item.Type.Most()) is not { } full) return true;
        ViewService.Instance.AddView(new CommonConfirmView.YesContext
        {
            TitleTextId = "Popup012",
            BodyTextId = "Shop050",
            BodyTextParameters = [LanguageService.Instance.Text($"ItemName{full.TypeId}")],
            isDisplayBackground = true,
        });
        return false;
    }

    /// <summary>How many of it the player has. What becomes of cards is for the server to say.</summary>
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
