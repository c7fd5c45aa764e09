using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Checks whether the player has enough stamina to play a song: when they go on from the song selection, and before the song starts.
/// </summary>
public static class StaminaCheck
{
    /// <summary>Returns whether the player has enough stamina. If not, opens a dialog, which offers to go to the shop if there is one.</summary>
    /// <param name="stamina">The stamina that the song costs without a boost.</param>
    /// <param name="boost">The factor by which the stamina cost is multiplied.</param>
    public static bool HasEnough(int stamina, int boost = 1)
    {
        if (GlobalMenuService.Instance.Header is not { } header || header.NowStamina >= stamina * boost) return true;
        ViewService.Instance.AddView(ViewProvideService.Instance.HasScene(nameof(ShopView))
            ? new CommonConfirmView.YesNoContext
            {
                TitleTextId = "Popup021",
                BodyTextId = "Popup022",
                isDisplayBackground = true,
                OnYes = static () => ViewService.Instance.AddView(new ShopView.Context { InitialTab = ShopView.TabType.Stamina }),
            }
            : new CommonConfirmView.YesContext
            {
                TitleTextId = "Popup021",
                BodyTextId = "LiveSelect011",
                isDisplayBackground = true,
            });
        return false;
    }
}
