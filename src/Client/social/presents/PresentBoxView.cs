namespace Tivane;

/// <summary>What the player has received and not yet taken.</summary>
public sealed class PresentBoxView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public override TransitionType TransitionType => TransitionType.BackgroundFocus;
    }
}
