using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Where medals are exchanged: the shops as signs on a curve, and the goods of one of them on its shelves.</summary>
public sealed class ShopGoldExchangeView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    [FromScene] private APIReceiveHandler apiHandler = null!;
    [FromScene] private ShopSelectScroller shopSelectScroller = null!;

    /// <summary>A <see cref="ShopSelectObject"/>.</summary>
    [FromScene] private Template shopSelectObject = null!;
    [FromScene] private SceneObject shopRoot = null!;
    [FromScene] private ShopGoldExchangeManager itemManager = null!;

    /// <summary>From when until when a shop is there.</summary>
    [FromScene] private SceneObject shopLimit = null!;
    [FromScene] private StandardText shopStartLimit = null!, shopEndLimit = null!;
    private List<MedalShopStruct> medalShopList = [];

    /// <summary>The goods of all shops. What is bought changes in this very list.</summary>
    private readonly List<MedalShopGoodsStruct> medalShopItemList = [];
    private string shopId = "";
    private Step? opening, looking, showing;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        apiHandler.AddReceiver(new APIReceiver<UserMoneyStruct> { OnReceive = _ => itemManager.SetUserMedal() });
        itemManager.SetUserMedal();
        itemManager.OnExpired = () => StartStep(RefreshGoods());
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        yield return context.WaitForAnswers();
        (looking, var all) = (context.Looking, context.Shops);
        Take(all);
        for (var i = 0; i < medalShopList.Count; i++)
        {
            var index = i;
            shopSelectObject.Create<ShopSelectObject>(shopRoot,
                shop => shop.SetShop(medalShopList[index], medalShopItemList, index, shopSelectScroller.MoveSelectedShop));
        }
        shopSelectScroller.Initialize(RefreshShopDetail);
        yield return showing;
        // Begins while the old screen still fades. There may be no shop at all.
        if (medalShopList.Count > 0) opening = StartStep(Open());
    }

    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        yield return opening;
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        yield return Get<Animator>()!.PlayAndWait("Out");
    }

    private IEnumerator Open()
    {
        yield return Get<Animator>()!.PlayAndWait("In");
    }

    /// <summary>Something has left the shop, and perhaps something else has come.</summary>
    private IEnumerator RefreshGoods()
    {
        yield return Collect(Take);
        RefreshShopDetail(shopId);
    }

    private void Take((List<MedalShopStruct> Shops, List<MedalShopGoodsStruct> Goods) all)
    {
        medalShopList = InOrder(all.Shops);
        medalShopItemList.Clear();
        medalShopItemList.AddRange(all.Goods);
    }

    private static List<MedalShopStruct> InOrder(List<MedalShopStruct> shops) => [.. shops.OrderBy(static shop => shop.DisplayOrder)];

    /// <summary>Tells the server that the player looks into a shop, before he does.</summary>
    private static IEnumerator Look(string medalShopId) =>
        APIService.Instance.SendAsync("medalshop/offnewflag", new MedalShopOffNewFlagStruct { MedalShopId = medalShopId });

    private static IEnumerator Collect(Action<(List<MedalShopStruct> Shops, List<MedalShopGoodsStruct> Goods)> take)
    {
        List<MedalShopGoodsStruct> all = [];
        var goods = new APIReceiver<MedalShopGoodsList> { OnReceive = list => all = list.ListData };
        APIService.Instance.AddReceiver(goods);
        try
        {
            yield return APIService.Instance.SendAsync("medalshop/collect", new MedalShopList(), list => take((list.ListData, all)));
        }
        finally
        {
            // From now on only what was bought arrives.
            APIService.Instance.RemoveReceiver(goods);
        }
    }

    private void RefreshShopDetail(string medalShopId)
    {
        shopId = medalShopId;
        showing = StartStep(Show(looking ?? StartStep(Look(medalShopId))));
        looking = null;

        IEnumerator Show(Step look)
        {
            yield return look;
            if (!look.IsCompleted) yield break;
            itemManager.RefreshShelves(medalShopId, medalShopItemList);
            SetShopLimit(medalShopId);
        }
    }

    private void SetShopLimit(string medalShopId)
    {
        var shop = medalShopList.Find(shop => shop.MedalShopId == medalShopId);
        var (start, end) = (TimeHelper.ToDateTime(shop?.StartAt ?? ""), TimeHelper.ToDateTime(shop?.EndAt ?? ""));
        shopLimit.Active = start is not null && end is not null;
        if (start is { } from) shopStartLimit.SetTextParams(TimeHelper.GetDateTimeString(from));
        if (end is { } until) shopEndLimit.SetTextParams(TimeHelper.GetDateTimeString(until));
    }

    private void OnBack() => ViewService.Instance.ChangeView(new HomeView.Context());

    public sealed class Context : TivaneViewContext
    {
        internal (List<MedalShopStruct>, List<MedalShopGoodsStruct>) Shops { get; private set; } = ([], []);

        /// <summary>The look into the first shop, with which the view opens.</summary>
        internal Step? Looking { get; private set; }

        protected override IEnumerator Ask() => APIHelper.SideBySide(ShopPresentGoodsList.CountBelongings(), Collect(all =>
        {
            Shops = all;
            Looking = InOrder(all.Shops) is [var first, ..] ? ViewService.Instance.StartStep(Look(first.MedalShopId)) : null;
        }));
    }
}
