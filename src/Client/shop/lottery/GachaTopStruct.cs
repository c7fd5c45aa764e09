namespace Tivane;

/// <summary>The lotteries on offer.</summary>
public sealed class GachaTopStruct : BaseStruct
{
    public GachaList GachaList = new();

    /// <summary>In the order of their tabs.</summary>
    public List<GachaStruct> InOrder() => [.. GachaList.ListData.OrderBy(static gacha => gacha.DisplayOrder)];
}
