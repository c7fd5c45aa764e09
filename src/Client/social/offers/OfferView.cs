namespace Tivane;

/// <summary>Jobs that the idols are asked for.</summary>
public sealed class OfferView : OverHomeView
{
    public sealed class Context : OverHomeContext;
}
