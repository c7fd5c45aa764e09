namespace Tivane;

/// <summary>
/// A group in the list of rates: either all featured cards of one rarity, or all other cards of that rarity. In this list, "emission" means the
/// chance to draw a card, in <see cref="GachaEffectEmissionCard"/> the reveal of a drawn one.
/// </summary>
public sealed class GachaEmissionCards : Component
{
    private readonly List<GachaEmissionCardObject> emissionCardObjectList = [];

    [FromScene] private StandardText groupText = null!, groupCountText = null!;
    [FromScene] private Template emissionCardObject = null!, pickupEmissionCardObject = null!;
    private bool isPickup = true;

    public bool IsInitialized => emissionCardObjectList.TrueForAll(static card => card.IsInitialized);

    /// <param name="rarityCount">Number of stars of the cards.</param>
    public void SetEmissionCards(GachaCardProbabilityList cardList, int rarityCount, bool isPickup)
    {
        this.isPickup = isPickup;
        CreateEmissionCardObject(cardList);
        groupText.SetTextId(isPickup ? "Gacha028" : "Gacha029", rarityCount);
        groupCountText.SetTextParams(cardList.Count);
    }

    private void CreateEmissionCardObject(GachaCardProbabilityList cardList)
    {
        var template = isPickup ? pickupEmissionCardObject : emissionCardObject;
        foreach (var card in cardList.ListData)
        {
            var row = template.Create<GachaEmissionCardObject>(Object);
            StartStep(row.SetEmissionCard(card));
            emissionCardObjectList.Add(row);
        }
        emissionCardObjectList[^1].HideLine();
    }
}
