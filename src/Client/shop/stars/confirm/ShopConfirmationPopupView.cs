using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks the player to confirm a purchase for stars, and shows how many stars will be left.</summary>
public sealed class ShopConfirmationPopupView : FramedPopupView, IViewDidLoadHandler
{
    /// <summary>The question whether to pay the price, the name of the goods, how many stars the player has, and the price alone.</summary>
    [FromScene] private StandardText payCountText = null!, goodsNameText = null!, holdStarText = null!, needStarText = null!;

    /// <summary>The player's bought stars before and after the purchase, and their free stars before and after it.</summary>
    [FromScene] private StandardText payStarText = null!, payCulcText = null!, freeStarText = null!, freeCulcText = null!;
    [FromScene] private SceneObject itemRoot = null!;

    /// <summary>Template with a <see cref="ShopCountItem"/>, for each item that the goods contain.</summary>
    [FromScene] private Template countItem = null!;
    private Context context = new();
    private StarCost cost = new(0, 0, 0);

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        if (context.ShopGoods is not { } goods) yield break;
        yield return GlobalMenuService.Instance.Header!.GetMoneyStruct(money => cost = new(goods.Price, money.PaidStone, money.FreeStone));
        payCountText.SetTextParams(cost.Need);
        goodsNameText.SetTextParams(goods.Name);
        holdStarText.SetTextParams(cost.Held);
        needStarText.SetTextParams(cost.Need);
        payStarText.SetTextParams(cost.Paid);
        payCulcText.SetTextParams(cost.PaidAfter);
        freeStarText.SetTextParams(cost.Free);
        freeCulcText.SetTextParams(cost.FreeAfter);
        foreach (var present in goods.ShopPresentGoodsList.ListData) countItem.Create<ShopCountItem>(itemRoot, item => item.SetItem(present));
    }

    private void OnDecide() => Close(() =>
    {
        if (cost.IsCovered) context.OnDicede?.Invoke(context.ShopGoods!);
        else ViewService.Instance.AddView(StoneShortageConfirmationPopupView.Context.Of(cost, context.OpenShopTab));
    });

    public sealed class Context : TivaneViewContext
    {
        public ShopGoodsBaseStruct? ShopGoods;

        /// <summary>Called with the number of the star tab when the player has too few stars and wants to buy some.</summary>
        public Action<int>? OpenShopTab;
        public Action<ShopGoodsBaseStruct>? OnDicede;

        public override IEnumerator FillSample() =>
            APIService.Instance.SendAsync("shop/shopStruct", new ShopStruct(), shop => ShopGoods ??= shop.StaminaShopGoodsList.ListData[0]);
    }
}
