namespace Tivane;

/// <summary>The shelf of the idol album.</summary>
public sealed class BookSelectView : OverHomeView
{
    public sealed class Context : OverHomeContext;
}
