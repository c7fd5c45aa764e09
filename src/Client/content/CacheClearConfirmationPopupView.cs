namespace Tivane;

/// <summary>Asks whether everything that was downloaded is to be removed.</summary>
public sealed class CacheClearConfirmationPopupView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
