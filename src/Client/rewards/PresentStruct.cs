namespace Tivane;

/// <summary>Several goods that the player receives together, as one present.</summary>
public sealed class PresentStruct : BaseStruct
{
    public string Description = "";
    public string Icon = "";
    public string Name = "";
    public PresentGoodsList PresentGoodsList = new();
}
