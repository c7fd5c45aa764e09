namespace Tivane;

/// <summary>What happens when the player has too little of something.</summary>
public sealed class ShortageOfPossessionAction(GachaUseType useType, Action onShortage)
{
    public GachaUseType useType = useType;
    public Action onShortage = onShortage;
}
