namespace Tivane;

/// <summary>Friends, and those who want to become one.</summary>
public sealed class FriendView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
