namespace Tivane;

/// <summary>Whose work the game is built on.</summary>
public sealed class LicensePopupView : FramedPopupView
{
    public sealed class Context : TivaneViewContext;
}
