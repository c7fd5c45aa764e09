namespace Tivane;

/// <summary>The lower part of the global menu, with the buttons that lead to the main screens.</summary>
public sealed class GlobalMenuFooter : Component
{
    /// <summary>Whether the player opened it, rather than a screen that comes back.</summary>
    public bool IsTapMenu { get; private set; }

    public bool IsOpenFooterMenu() => false;

    public void CloseMenu(bool isTapMenu) => IsTapMenu = isTapMenu;
}
