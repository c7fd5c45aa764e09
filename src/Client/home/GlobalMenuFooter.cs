using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The lower part of the global menu, with the buttons that lead to the main screens. Home shows them; elsewhere only a band is left, from which
/// the player can open them over the screen.
/// </summary>
public sealed class GlobalMenuFooter : Component
{
    [FromScene] private SceneObject menuButton = null!, hideBand = null!;

    /// <summary>Lies behind the buttons that the player has opened over a screen.</summary>
    [FromScene] private BlackBackAnimation blackBack = null!;
    [FromScene] private Animator animator = null!;
    [FromScene] private ImageSelector favoriteCharacterIcon = null!;
    [FromScene] private FooterNew[] footerNews = [];
    [FromScene] private APIReceiveHandler receiver = null!;
    [FromScene] private string openFooterAnimationName = "Open", closeFooterAnimationName = "Close";
    private GlobalMenuOrder? order;
    private Step? motion;

    public bool IsShowFooter => menuButton.Active || hideBand.Active;

    /// <summary>Whether the player opened it over a screen, rather than a screen that comes back.</summary>
    public bool IsTapMenu { get; private set; }

    /// <summary>Called once, by who creates it. Everything is hidden, from the beginning.</summary>
    public IEnumerator Setup(GlobalMenuOrder order)
    {
        this.order = order;
        HideFooter();
        yield return APIHelper.SideBySide(APIHelper.SendOrFindCacheAsync("user/notice", new MenuNoticeList()),
            APIHelper.SendOrFindCacheAsync("user/user", new UserStruct()));
        receiver.AddReceiver(new APIReceiver<MenuNoticeList> { OnReceive = _ => SetFooterNew() });
        receiver.AddReceiver(new APIReceiver<UserStruct> { OnReceive = SetFavorite });
        SetFooterNew();
        SetFavorite(UserService.Instance.StructCache.Get<UserStruct>());
    }

    /// <returns>The motion, for those who wait for it.</returns>
    public Step OpenMenu(bool isTapMenu)
    {
        IsTapMenu = isTapMenu;
        var isOpen = menuButton.Active && IsOpenFooterMenu();
        menuButton.Active = true;
        order?.BringToFront();
        if (isTapMenu) StartStep(blackBack.PlayFadeInAnimation());
        else HideBlackBack();
        return isOpen && motion is not null ? motion : Play(openFooterAnimationName);
    }

    /// <inheritdoc cref="OpenMenu"/>
    public Step CloseMenu(bool isTapMenu)
    {
        IsTapMenu = isTapMenu;
        var isClosed = hideBand.Active && animator.IsPlaying(closeFooterAnimationName);
        hideBand.Active = true;
        order?.BringToFront();
        HideBlackBack();
        // From one screen to the next it stays as it is.
        return isClosed && motion is not null ? motion : Play(closeFooterAnimationName);
    }

    public void ShowFooter() => menuButton.Active = hideBand.Active = true;

    public void HideFooter()
    {
        menuButton.Active = hideBand.Active = false;
        HideBlackBack();
    }

    public bool IsOpenFooterMenu() => animator.IsPlaying(openFooterAnimationName);

    /// <summary>One motion gives way to the next, so that nobody waits for one that never ends.</summary>
    private Step Play(string state)
    {
        motion?.Stop();
        return motion = StartStep(AnimationHelper.WaitEndPlayAnimation(animator, state));
    }

    private void SetFooterNew()
    {
        var notices = UserService.Instance.StructCache.Get<MenuNoticeList>()?.ListData;
        foreach (var badge in footerNews) badge.NewObject!.Active = notices?.Find(notice => notice.Type == badge.MenuType)?.IsNew == true;
    }

    private void SetFavorite(UserStruct? user) => favoriteCharacterIcon.SelectedKey = user?.CharacterId;

    private void OnClickBand() => OpenMenu(isTapMenu: true);

    private void OnClickBlackBack() => CloseMenu(isTapMenu: true);

    private void OnClickGachaButton() => ChangeView(new GachaSelectView.Context());

    private void OnClickStoryButton() => ChangeView(new ScenarioSelectView.Context());

    private void OnClickLiveButton() => ChangeView(new LiveSelectView.Context());

    private void OnClickIdolMenuButton() => ChangeView(new IdolMenuView.Context());

    private void OnClickShopButton() => ChangeView(new ShopGoldExchangeView.Context());

    private void ChangeView(TivaneViewContext context)
    {
        HideBlackBack();
        ViewService.Instance.ChangeView(context);
    }

    /// <summary>Another finger may have left the screen over which the player opened the menu: the next one must not stay dark.</summary>
    private void HideBlackBack()
    {
        if (blackBack.IsShown) StartStep(blackBack.PlayFadeOutAnimation());
    }

    /// <summary>The badge of one place.</summary>
    public sealed class FooterNew
    {
        [FromScene] public MenuType MenuType;
        [FromScene] public SceneObject? NewObject;
    }
}
