using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The shop pop-up: sells limited offers and stars for money, and stamina for stars.</summary>
public sealed class ShopView : FramedPopupView, IViewDidLoadHandler, IViewDidAddHandler
{
    [FromScene] private APIReceiveHandler receiver = null!;
    [FromScene] private TabGroup tabGroup = null!;

    /// <summary>The pages of the tabs, and the icons on the tabs, in the same order.</summary>
    [FromScene] private ShopContentBase[] tabContents = [];
    [FromScene] private ImageToggle[] icons = [];
    [FromScene] private StandardText star = null!;

    /// <summary>Links to pages that the law requires in some stores, and the note how many stars a player can own.</summary>
    [FromScene] private SceneObject fundSettlementLaw = null!, specifiedCommercialTransactionLaw = null!, stoneLimitText = null!;

    /// <summary>
    /// Paths of the legal pages on the information site. The first path gets the suffix "i/" or "a/", depending on the device's store.
    /// </summary>
    [FromScene] private string specifiedCommercialTransaction = "help/commerce_", fundSettlement = "help/settlement_i/";

    public enum TabType
    {
        Default = 0,
        Limited = 0,
        Star = 1,
        Stamina = 2,
    }

    private ShopContentBase CurrentContent => tabContents[tabGroup.SelectedIndex];

    private static PlatformType Platform => PlatformHelper.PlatformType;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        yield return APIHelper.SideBySide(ShopPresentGoodsList.LoadOwnedItems(), APIService.Instance.SendAsync("shop/shopStruct", new ShopStruct()));
        tabGroup.OnTabChange.Add(OnTabClick);
        receiver.AddReceiver(new APIReceiver<UserMoneyStruct> { OnReceive = SetStarCount });
        // The server sends the updated shop after every purchase, even if a payment was started earlier and completes only now.
        receiver.AddReceiver(new APIReceiver<ShopStruct> { OnReceive = _ => CurrentContent.CreateList() });
        SetStarCount(UserService.Instance.StructCache.Get<UserMoneyStruct>() ?? new());
        foreach (var content in tabContents) content.OnInitialization(index => StartStep(ChangeTab(index)));
        ShowTab((int)(viewLoadEvent.GetContext<Context>()?.InitialTab ?? TabType.Default));
        fundSettlementLaw.Active = Platform == PlatformType.Ios;
        specifiedCommercialTransactionLaw.Active = Platform != PlatformType.WebGl;
        stoneLimitText.Active = Platform != PlatformType.Ios;
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        StartStep(CurrentContent.OnShow());
        yield break;
    }

    private void SetStarCount(UserMoneyStruct money) => star.SetTextParams(money.FreeStone + money.PaidStone);

    private void OnTabClick(int index) => StartStep(ChangeTab(index));

    private IEnumerator ChangeTab(int index)
    {
        using var input = InputService.Instance.ScopeLock();
        ShowTab(index);
        yield return CurrentContent.OnShow();
    }

    private void ShowTab(int index)
    {
        tabGroup.SelectedIndex = index;
        for (var i = 0; i < tabContents.Length; i++) icons[i].IsOn = tabContents[i].Object.Active = i == index;
        CurrentContent.CreateList();
    }

    private void OnDisplaySpecifiedCommercialTransactionLaw() =>
        OpenPage(WebViewWindow.Type.SpecifiedCommercialTransactionLaw, specifiedCommercialTransaction + (Platform == PlatformType.Ios ? "i/" : "a/"));

    private void OnDisplayFundSettlementLaw() => OpenPage(WebViewWindow.Type.FundSettlementLaw, fundSettlement);

    private void OnDisplayClassification() => ViewService.Instance.AddView(new ShopStarInformationView.Context());

    private static void OpenPage(WebViewWindow.Type type, string page)
    {
        if (Platform != PlatformType.WebGl) ViewService.Instance.AddView(new WebView.Context { Type = type, Action = page });
    }

    public sealed class Context : TivaneViewContext
    {
        public TabType InitialTab = TabType.Limited;
    }
}
