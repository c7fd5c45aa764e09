using System.Globalization;

namespace Tivane;

/// <summary>Shows the probability of each rarity, the highest rarity first, and the total number of cards in the gacha.</summary>
public sealed class GachaRateByRarities : Component
{
    [FromScene] private StandardText totalEmissionCountText = null!;
    [FromScene] private Template rarityObject = null!;
    [FromScene] private SceneObject rarityGroup = null!;

    public void SetRateByRarities(GachaRarityProbabilityList list)
    {
        totalEmissionCountText.SetTextParams(list.ListData.Sum(static rarity => rarity.Quantity));
        foreach (var rarity in list.ListData.OrderByDescending(static rarity => int.Parse(rarity.RarityId, CultureInfo.InvariantCulture)))
            rarityObject.Create<GachaRateByRarity>(rarityGroup).SetText(rarity);
    }
}
