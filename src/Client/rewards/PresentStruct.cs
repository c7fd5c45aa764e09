namespace Tivane;

/// <summary>Several goods that the player receives together, as one present.</summary>
public sealed class PresentStruct : BaseStruct
{
    public string Description = "";

    /// <summary>Path of the picture, unlike <see cref="PresentGoodsStruct.Icon"/>. If empty, the picture of the goods is shown.</summary>
    public string Icon = "";

    /// <summary>A text id. If empty, the name of the goods is shown.</summary>
    public string Name = "";
    public PresentGoodsList PresentGoodsList = new();
}
