using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The pop-up that opens from the header's menu button. It leads to features without an object on the home screen, such as friends, items and
/// settings.
/// </summary>
public sealed class HeaderMenuPopupView : FramedPopupView, IViewDidAddHandler
{
    [FromScene] private GridGroup gridLayputGroup = null!;

    /// <summary>Menu entries that are hidden in the browser version.</summary>
    [FromScene] private SceneObject[] hideObjects = [];

    /// <summary>Number of columns in the browser version, and on all other platforms.</summary>
    [FromScene] private int pcConstraintCount = 3, spConstraintCount = 5;

    /// <summary>Size of a menu entry in the browser version. It is lower there, because fewer columns need more rows.</summary>
    [FromScene] private Vector2 pcCellSize;
    [FromScene] private HeaderMenuNew[] headerMenuNews = [];

    /// <summary>Path of the contact page on the information site.</summary>
    [FromScene] private string inquiryUrl = "";

    /// <summary>Contains the toggles for <see cref="DebugSwitches"/>. Each toggle's object has the name of its switch.</summary>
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
        // Without a restart, the game would use packages and packs whose files are gone, and not download them again because they are loaded.
        OnDecide = static () => Bootstrap.Instance.GetKernel<BootstrapKernel>()!.ReloadBootstrap(),
    });

    private void OnClickLicenseButton() => CloseAndAdd(new LicensePopupView.Context());

    private void OnInquiryButton() => InformationPage.Ask("Embed.Title013", InformationPage.AddressOf(inquiryUrl));

    private void OnToggleDebug(Toggle toggle) => DebugSwitches.Set(toggle.Object.Name, toggle.IsOn);

    private void ClosePopupChangeView(TivaneViewContext context) => Close(() => ViewService.Instance.ChangeView(context));

    /// <summary>Closes this pop-up and opens another one, which loads during the closing animation.</summary>
    private void CloseAndAdd(TivaneViewContext context)
    {
        if (IsClosing) return;
        Close();
        ViewService.Instance.AddView(context);
    }

    public sealed class Context : TivaneViewContext;

    /// <summary>The badge of one menu entry, shown while there is something new.</summary>
    public sealed class HeaderMenuNew
    {
        [FromScene] public MenuType MenuType;
        [FromScene] public SceneObject? NewObject;
    }
}
