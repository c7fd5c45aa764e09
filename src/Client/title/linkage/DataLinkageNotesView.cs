namespace Tivane;

/// <summary>What to know before an account moves.</summary>
public sealed class DataLinkageNotesView : FramedPopupView
{
    private void OnClickCloseButton() => OnClose();

    public sealed class Context : TivaneViewContext;
}
