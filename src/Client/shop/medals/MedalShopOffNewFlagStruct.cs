namespace Tivane;

/// <summary>Request that marks all goods of a medal shop as seen by the player, so that they are no longer shown as new.</summary>
public sealed class MedalShopOffNewFlagStruct : BaseStruct
{
    public string MedalShopId = "";
}
