namespace Tivane;

/// <summary>How the player shows himself to others.</summary>
public sealed class ProfileView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
