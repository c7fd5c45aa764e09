using System.Globalization;

namespace Tivane;

/// <summary>How likely each rarity is, the rarest first, and how many cards there are in all.</summary>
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
