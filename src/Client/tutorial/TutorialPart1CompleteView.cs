namespace Tivane;

/// <summary>The end of the tutorial's first part.</summary>
public sealed class TutorialPart1CompleteView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
