namespace Tivane;

/// <summary>Jobs that the idols are asked for.</summary>
public sealed class OfferView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public override TransitionType TransitionType => TransitionType.BackgroundFocus;
    }
}
