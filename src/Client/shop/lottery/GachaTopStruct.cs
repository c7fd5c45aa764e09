namespace Tivane;

/// <summary>The lotteries on offer.</summary>
public sealed class GachaTopStruct : BaseStruct
{
    public GachaList GachaList = new();
}
