using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asked by every screen on the way to the stage before it lets the player go on.</summary>
public static class StaminaQuestion
{
    /// <summary>Whether a live can be paid for. If not, the player is told, and led to the shop if he likes.</summary>
    public static bool HasEnough(int stamina)
    {
        if (GlobalMenuService.Instance.Header is not { } header || header.NowStamina >= stamina) return true;
        ViewService.Instance.AddView(ViewProvideService.Instance.HasScene(nameof(ShopView))
            ? new CommonConfirmView.YesNoContext
            {
                TitleTextId = "Popup021",
                BodyTextId = "Popup022",
                isDisplayBackground = true,
                OnYes = static () => ViewService.Instance.AddView(new ShopView.Context { InitialTab = ShopView.TabType.Stamina }),
            }
            : new CommonConfirmView.YesContext { TitleTextId = "Popup021", BodyTextId = "LiveSelect011", isDisplayBackground = true });
        return false;
    }
}
