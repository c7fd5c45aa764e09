namespace Tivane;

/// <summary>Tells that the player has seen a shop's goods.</summary>
public sealed class MedalShopOffNewFlagStruct : BaseStruct
{
    public string MedalShopId = "";
}
