namespace Tivane;

/// <summary>Opens under the loading screen, as screens do that have much to load.</summary>
public sealed class StageView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public override TransitionType TransitionType => TransitionType.MiddleLoading;
    }
}
