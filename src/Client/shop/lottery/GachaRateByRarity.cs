namespace Tivane;

/// <summary>A row that shows a rarity, as stars, and its probability.</summary>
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
