using QIR.CORVANTE;

namespace Tivane;

/// <summary>Whose work the game is built on.</summary>
public sealed class LicensePopupView : FramedPopupView
{
    private void OnClose() => ViewService.Instance.RemoveView(this);

    public sealed class Context : TivaneViewContext;
}
