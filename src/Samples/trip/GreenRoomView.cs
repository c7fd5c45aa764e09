namespace Tivane;

/// <summary>First screen of the sample about the idols' day off, which shows how screens and pop-ups replace one another.</summary>
public sealed class GreenRoomView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
