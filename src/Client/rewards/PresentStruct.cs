namespace Tivane;

/// <summary>Things that the player gets together.</summary>
public sealed class PresentStruct : BaseStruct
{
    public string Description = "";
    public string Icon = "";
    public string Name = "";
    public PresentGoodsList PresentGoodsList = new();
}
