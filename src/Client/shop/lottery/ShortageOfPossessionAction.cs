namespace Tivane;

/// <summary>The action that runs if the player has too little of a gacha's currency.</summary>
public sealed class ShortageOfPossessionAction(GachaUseType useType, Action onShortage)
{
    public GachaUseType useType = useType;
    public Action onShortage = onShortage;
}
