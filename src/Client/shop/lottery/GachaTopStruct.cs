namespace Tivane;

/// <summary>All gachas that are currently open.</summary>
public sealed class GachaTopStruct : BaseStruct
{
    public GachaList GachaList = new();

    /// <summary>Returns the gachas in the order of their tabs.</summary>
    public List<GachaStruct> InOrder() => [.. GachaList.ListData.OrderBy(static gacha => gacha.DisplayOrder)];
}
