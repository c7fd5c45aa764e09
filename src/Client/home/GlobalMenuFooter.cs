using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The lower bar of the global menu, with buttons for the main screens. The home screen shows the buttons. On other screens only a narrow band is
/// visible, and a tap on it opens the buttons over the screen.
/// </summary>
public sealed class GlobalMenuFooter : Component
{
    /// <summary>The buttons, and the narrow band that the player taps to open them.</summary>
    [FromScene] private SceneObject menuButton = null!, hideBand = null!;

    /// <summary>The dark background behind the buttons when the player has opened them over a screen.</summary>
    [FromScene] private BlackBackAnimation blackBack = null!;
    [FromScene] private Animator animator = null!;
    [FromScene] private ImageSelector favoriteCharacterIcon = null!;
    [FromScene] private FooterNew[] footerNews = [];
    [FromScene] private APIReceiveHandler receiver = null!;
    [FromScene] private string openFooterAnimationName = "Open", closeFooterAnimationName = "Close";
    private GlobalMenuOrder? order;
    private Step? motion;

    public bool IsShowFooter => menuButton.Active || hideBand.Active;

    /// <summary>
    /// Whether the menu's buttons, if they are open, were opened by the player instead of by a screen. The back key closes them then.
    /// </summary>
    public bool IsTapMenu { get; private set; }

    /// <summary>Called once, when <see cref="GlobalMenuService"/> has created the bar. The bar is hidden at first.</summary>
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

    /// <summary>Shows the buttons instead of the band.</summary>
    /// <param name="isTapMenu">Whether the player has tapped the band. False if a screen opens the menu.</param>
    /// <returns>The step of the animation, to wait for its end.</returns>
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

    /// <summary>Shows the band instead of the buttons. Screens call this when they open.</summary>
    /// <param name="isTapMenu">Whether the player has closed the menu. Has no effect while the menu is closed.</param>
    /// <returns>The step of the animation, to wait for its end.</returns>
    public Step CloseMenu(bool isTapMenu)
    {
        IsTapMenu = isTapMenu;
        var isClosed = hideBand.Active && animator.IsPlaying(closeFooterAnimationName);
        hideBand.Active = true;
        order?.BringToFront();
        HideBlackBack();
        // If the previous screen already had the closed menu, the animation doesn't play again.
        return isClosed && motion is not null ? motion : Play(closeFooterAnimationName);
    }

    /// <summary>Shows the bar again after <see cref="HideFooter"/>, in the form that it had before.</summary>
    public void ShowFooter() => menuButton.Active = hideBand.Active = true;

    /// <summary>Hides the whole bar, for example while an animation fills the screen.</summary>
    public void HideFooter()
    {
        menuButton.Active = hideBand.Active = false;
        HideBlackBack();
    }

    public bool IsOpenFooterMenu() => animator.IsPlaying(openFooterAnimationName);

    /// <summary>
    /// Plays an animation and returns the step that waits for its end. The step for the previous animation is stopped, because that one never reaches
    /// its end.
    /// </summary>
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

    /// <summary>
    /// Fades out the dark background behind the open buttons. Called at every change of the menu, because a second finger may change the screen while
    /// the buttons are open, and the next screen must not stay dark.
    /// </summary>
    private void HideBlackBack()
    {
        if (blackBack.IsShown) StartStep(blackBack.PlayFadeOutAnimation());
    }

    /// <summary>The badge of one button, shown while there is something new.</summary>
    public sealed class FooterNew
    {
        [FromScene] public MenuType MenuType;
        [FromScene] public SceneObject? NewObject;
    }
}
