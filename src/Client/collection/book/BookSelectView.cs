namespace Tivane;

/// <summary>The shelf of the idol album.</summary>
public sealed class BookSelectView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public override TransitionType TransitionType => TransitionType.BackgroundFocus;
    }
}
