namespace Tivane;

/// <summary>Sample of a pop-up that darkens and blurs the screen below it while it is open.</summary>
public sealed class PlanView : FramedPopupView
{
    public sealed class Context : TripContext
    {
        public override TransitionType TransitionType => TransitionType.BackgroundFocus;
    }
}
