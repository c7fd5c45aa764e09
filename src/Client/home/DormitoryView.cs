namespace Tivane;

/// <summary>The rooms in which the idols live.</summary>
public sealed class DormitoryView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public override TransitionType TransitionType => TransitionType.MiddleLoading;
    }
}
