namespace Tivane;

/// <summary>The missions of a player's first days.</summary>
public sealed class BeginnerMissionView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        /// <summary>Called when all of them are done.</summary>
        public Action? OnAllClear;

        public override TransitionType TransitionType => TransitionType.BackgroundFocus;
    }
}
