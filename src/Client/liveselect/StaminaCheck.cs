using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asked by every screen on the way to the stage before it lets the player go on.</summary>
public static class StaminaQuestion
{
    /// <summary>Whether a live can be paid for. If not, the player is told, and led to the shop if he likes.</summary>
    /// <param name="stamina">What one live takes.</param>
    /// <param name="boost">How many times it is spent. Where the player could do without, he is told so.</param>
    public static bool HasEnough(int stamina, int boost = 1)
    {
        if (GlobalMenuService.Instance.Header is not { } header || header.NowStamina >= stamina * boost) return true;
        var isOfBoost = header.NowStamina >= stamina;
        ViewService.Instance.AddView(ViewProvideService.Instance.HasScene(nameof(ShopView))
            ? new CommonConfirmView.YesNoContext
            {
                TitleTextId = "Popup021",
                BodyTextId = isOfBoost ? "LiveSelectDeck032" : "Popup022",
                isDisplayBackground = true,
                OnYes = static () => ViewService.Instance.AddView(new ShopView.Context { InitialTab = ShopView.TabType.Stamina }),
            }
            : new CommonConfirmView.YesContext
            {
                TitleTextId = "Popup021",
                BodyTextId = isOfBoost ? "LiveSelectDeck033" : "LiveSelect011",
                isDisplayBackground = true,
            });
        return false;
    }
}
