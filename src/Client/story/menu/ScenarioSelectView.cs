namespace Tivane;

/// <summary>The kinds of stories.</summary>
public sealed class ScenarioSelectView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public bool isBack;
    }
}
