using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The screen of the medal shops, which the code also calls "gold exchange": a curved list of shops, and the selected shop's goods on shelves.
/// </summary>
public sealed class ShopGoldExchangeView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    [FromScene] private APIReceiveHandler apiHandler = null!;
    [FromScene] private ShopSelectScroller shopSelectScroller = null!;

    /// <summary>Template with a <see cref="ShopSelectObject"/>, for each shop in the list.</summary>
    [FromScene] private Template shopSelectObject = null!;
    [FromScene] private SceneObject shopRoot = null!;
    [FromScene] private ShopGoldExchangeManager itemManager = null!;

    /// <summary>Area with the dates when the selected shop opens and closes. Hidden for shops without such dates.</summary>
    [FromScene] private SceneObject shopLimit = null!;
    [FromScene] private StandardText shopStartLimit = null!, shopEndLimit = null!;
    private List<MedalShopStruct> medalShopList = [];

    /// <summary>The goods of all shops. <see cref="ShopGoldExchangeManager"/> updates this list after a purchase.</summary>
    private readonly List<MedalShopGoodsStruct> medalShopItemList = [];

    /// <summary>The screen's entry animation, the request that marks the first shop's goods as seen, and the step that fills the shelves.</summary>
    private Step? opening, markingAsSeen, showing;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        apiHandler.AddReceiver(new APIReceiver<UserMoneyStruct> { OnReceive = _ => itemManager.SetUserMedal() });
        itemManager.SetUserMedal();
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        yield return context.WaitForAnswers();
        markingAsSeen = context.MarkingAsSeen;
        var (shops, goods) = context.Shops;
        medalShopList = InOrder(shops);
        medalShopItemList.AddRange(goods);
        for (var i = 0; i < medalShopList.Count; i++)
        {
            var index = i;
            shopSelectObject.Create<ShopSelectObject>(shopRoot,
                shop => shop.SetShop(medalShopList[index], medalShopItemList, index, shopSelectScroller.MoveSelectedShop));
        }
        shopSelectScroller.Initialize(RefreshShopDetail);
        yield return showing;
        // The entry animation starts while the previous screen is still fading out. Without any shops, it doesn't play.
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

    private static List<MedalShopStruct> InOrder(List<MedalShopStruct> shops) => [.. shops.OrderBy(static shop => shop.DisplayOrder)];

    /// <summary>Tells the server that the player sees a shop's goods now, so that they are no longer shown as new at the next visit.</summary>
    private static IEnumerator MarkAsSeen(string medalShopId) =>
        APIService.Instance.SendAsync("medalshop/offnewflag", new MedalShopOffNewFlagStruct { MedalShopId = medalShopId });

    private static IEnumerator RequestShops(Action<(List<MedalShopStruct> Shops, List<MedalShopGoodsStruct> Goods)> onReceive)
    {
        List<MedalShopGoodsStruct> all = [];
        var goods = new APIReceiver<MedalShopGoodsList> { OnReceive = list => all = list.ListData };
        APIService.Instance.AddReceiver(goods);
        try
        {
            yield return APIService.Instance.SendAsync("medalshop/collect", new MedalShopList(), list => onReceive((list.ListData, all)));
        }
        finally
        {
            // Stops listening here, because after a purchase the server sends only the bought goods. They must not replace the whole list.
            APIService.Instance.RemoveReceiver(goods);
        }
    }

    private void RefreshShopDetail(string medalShopId)
    {
        showing = StartStep(Show(markingAsSeen ?? StartStep(MarkAsSeen(medalShopId))));
        markingAsSeen = null;

        IEnumerator Show(Step marking)
        {
            // The shelves change only when the server has marked the goods as seen. Otherwise goods that the player has seen would still be new at
            // the next visit.
            yield return marking;
            // If the request has failed, an error is shown, and the shelves stay as they are.
            if (!marking.IsCompleted) yield break;
            itemManager.RefreshShelves(medalShopId, medalShopItemList);
            SetShopLimit(medalShopId);
        }
    }

    private void SetShopLimit(string medalShopId)
    {
        var shop = medalShopList.Find(shop => shop.MedalShopId == medalShopId);
        var (start, end) = (TimeHelper.ToDateTime(shop?.StartAt ?? ""), TimeHelper.ToDateTime(shop?.EndAt ?? ""));
        shopLimit.Active = start is not null && end is not null;
        if (start is { } from) shopStartLimit.SetTextParams(TimeHelper.GetExactTimeString(from));
        if (end is { } until) shopEndLimit.SetTextParams(TimeHelper.GetExactTimeString(until));
    }

    /// <summary>Called by the back button: the scene file binds this method.</summary>
    private void OnBack() => ViewService.Instance.ChangeView(new HomeView.Context());

    public sealed class Context : TivaneViewContext
    {
        internal (List<MedalShopStruct>, List<MedalShopGoodsStruct>) Shops { get; private set; } = ([], []);

        /// <summary>
        /// The request that marks the goods of the first shop as seen, because the view opens with that shop. It is sent before the view opens,
        /// because the shelves stay empty until the reply. Null if there are no shops.
        /// </summary>
        internal Step? MarkingAsSeen { get; private set; }

        protected override IEnumerator RequestData() => APIHelper.SideBySide(ShopPresentGoodsList.LoadOwnedItems(), RequestShops(all =>
        {
            Shops = all;
            MarkingAsSeen = InOrder(all.Shops) is [var first, ..] ? ViewService.Instance.StartStep(MarkAsSeen(first.MedalShopId)) : null;
        }));
    }
}
