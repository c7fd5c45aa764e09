namespace Tivane;

/// <summary>A rarity's stars, and how likely it is.</summary>
public sealed class GachaRateByRarity : Component
{
    [FromScene] private StandardText rateText = null!, rarityText = null!;

    public void SetText(GachaRarityProbabilityStruct rarity)
    {
        rateText.SetTextParams(rarity.Probability);
        SetRarity(GachaHelper.GetRarity(rarity.RarityId));
    }

    private void SetRarity(int count) => rarityText.SetTextParams(string.Concat(Enumerable.Repeat(LanguageService.Instance.Text("Gacha032"), count)));
}
