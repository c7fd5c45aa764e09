namespace Tivane;

/// <summary>The stories of each idol.</summary>
public sealed class SideScenarioSelectView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
