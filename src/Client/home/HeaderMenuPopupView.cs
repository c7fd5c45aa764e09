namespace Tivane;

/// <summary>What the header's menu button opens.</summary>
public sealed class HeaderMenuPopupView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
