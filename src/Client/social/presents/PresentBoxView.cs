namespace Tivane;

/// <summary>What the player has received and not yet taken.</summary>
public sealed class PresentBoxView : OverHomeView
{
    public sealed class Context : OverHomeContext;
}
