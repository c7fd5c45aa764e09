namespace Tivane;

/// <summary>Brings music and touches in line before the first live.</summary>
public sealed class TutorialLiveAdjustView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
