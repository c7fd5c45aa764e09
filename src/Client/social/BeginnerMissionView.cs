namespace Tivane;

/// <summary>The missions of a player's first days.</summary>
public sealed class BeginnerMissionView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public override TransitionType TransitionType => TransitionType.BackgroundFocus;
    }
}
