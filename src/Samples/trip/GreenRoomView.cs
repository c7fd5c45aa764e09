namespace Tivane;

/// <summary>Where the idols' day off begins.</summary>
public sealed class GreenRoomView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
