using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>What the header's menu button opens: the ways to everything that has no place in the room.</summary>
public sealed class HeaderMenuPopupView : FramedPopupView, IViewDidAddHandler
{
    [FromScene] private GridGroup gridLayputGroup = null!;

    /// <summary>What the browser's client has no use for.</summary>
    [FromScene] private SceneObject[] hideObjects = [];

    /// <summary>Columns in the browser, and everywhere else.</summary>
    [FromScene] private int pcConstraintCount = 3, spConstraintCount = 5;

    /// <summary>Fewer columns make more rows, and lower tiles.</summary>
    [FromScene] private Vector2 pcCellSize;
    [FromScene] private HeaderMenuNew[] headerMenuNews = [];

    /// <summary>The page's path below the information address.</summary>
    [FromScene] private string inquiryUrl = "";

    /// <summary>Holds the <see cref="DebugSwitches"/>, each named like its object.</summary>
    [FromScene] private SceneObject debugToggleRoot = null!;
    [FromScene] private Toggle[] debugToggles = [];

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        var isBrowser = PlatformHelper.PlatformType == PlatformType.WebGl;
        if (isBrowser)
        {
            foreach (var entry in hideObjects) entry.Active = false;
            gridLayputGroup.CellSize = pcCellSize;
        }
        gridLayputGroup.Columns = isBrowser ? pcConstraintCount : spConstraintCount;
        var notices = UserService.Instance.StructCache.Get<MenuNoticeList>()?.ListData;
        foreach (var badge in headerMenuNews) badge.NewObject!.Active = notices?.Find(notice => notice.Type == badge.MenuType)?.IsNew == true;
        debugToggleRoot.Active = ConfigService.Instance.Config.IsDevelopment;
        foreach (var toggle in debugToggles) toggle.SetQuietly(DebugSwitches.IsOn(toggle.Object.Name));
        yield break;
    }

    private void OnClickMedalButton() => ClosePopupChangeView(new ShopGoldExchangeView.Context());

    private void OnClicFriendButton() => ClosePopupChangeView(new FriendView.Context());

    private void OnClickProfileButton() => ClosePopupChangeView(new ProfileView.Context());

    private void OnClicItemListButton() => CloseAndAdd(new ItemListPopupView.Context());

    private void OnClickConfigButton() => CloseAndAdd(new OptionPopupView.Context());

    private void OnClickShopButton() => CloseAndAdd(new ShopView.Context { InitialTab = ShopView.TabType.Limited });

    private void OnClickDataLinkageButton() => CloseAndAdd(new DataLinkageView.Context { viewType = DataLinkageView.ViewType.Home });

    private void OnClickCacheClearButton() => CloseAndAdd(new CacheClearConfirmationPopupView.Context
    {
        IsTitle = false,
        OnDecide = static () => ViewService.Instance.ChangeView(new TitleView.Context()),
    });

    private void OnClickLicenseButton() => CloseAndAdd(new LicensePopupView.Context());

    private void OnInquiryButton() => InformationPage.Ask("Embed.Title013", InformationPage.AddressOf(inquiryUrl));

    private void OnToggleDebug(Toggle toggle) => DebugSwitches.Set(toggle.Object.Name, toggle.IsOn);

    private void ClosePopupChangeView(TivaneViewContext context) => Close(() => ViewService.Instance.ChangeView(context));

    /// <summary>The next pop-up loads while this one shuts.</summary>
    private void CloseAndAdd(TivaneViewContext context)
    {
        if (IsClosing) return;
        Close();
        ViewService.Instance.AddView(context);
    }

    public sealed class Context : TivaneViewContext;

    /// <summary>The badge of one entry.</summary>
    public sealed class HeaderMenuNew
    {
        [FromScene] public MenuType MenuType;
        [FromScene] public SceneObject? NewObject;
    }
}
