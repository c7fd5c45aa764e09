namespace Tivane;

/// <summary>Opens over another screen, which is darkened meanwhile.</summary>
public sealed class PlanView : FramedPopupView
{
    public sealed class Context : TripContext
    {
        public override TransitionType TransitionType => TransitionType.BackgroundFocus;
    }
}
