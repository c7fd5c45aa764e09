namespace Tivane;

/// <summary>Where a new player gives name and birthday.</summary>
public sealed class TutorialUserInputView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
