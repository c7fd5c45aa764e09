namespace Tivane;

/// <summary>What there is to do, and what it brings.</summary>
public sealed class MissionView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public override TransitionType TransitionType => TransitionType.BackgroundFocus;
    }
}
