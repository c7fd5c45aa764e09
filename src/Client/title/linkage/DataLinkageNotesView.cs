namespace Tivane;

/// <summary>A pop-up with notes that the player should read before transferring an account.</summary>
public sealed class DataLinkageNotesView : FramedPopupView
{
    private void OnClickCloseButton() => OnClose();

    public sealed class Context : TivaneViewContext;
}
