namespace Tivane;

/// <summary>The note PC, from which jukebox and radio are reached.</summary>
public sealed class NotePCView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public override TransitionType TransitionType => TransitionType.BackgroundFocus;
    }
}
