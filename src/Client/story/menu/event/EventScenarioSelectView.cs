namespace Tivane;

/// <summary>The stories of events.</summary>
public sealed class EventScenarioSelectView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
