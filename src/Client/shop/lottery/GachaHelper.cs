namespace Tivane;

public static class GachaHelper
{
    /// <summary>Motions in which the idol's small figure cheers when her card is revealed: for ordinary cards, and for the highest rarity.</summary>
    public const string RarityAnimationName = "222020301", HighRarityAnimationName = "222020101";

    /// <summary>
    /// Number of stars for each <see cref="RarityType"/>. An enhanced card has a rarity type of its own, but the same number of stars as the plain
    /// card.
    /// </summary>
    private static readonly Dictionary<string, int> raritys =
        Enumerable.Range(1, 10).ToDictionary(static rarity => $"{rarity}", static rarity => (rarity + 1) / 2);

    /// <summary>Returns the number of stars of a rarity, or 1 if this version of the client doesn't know the rarity.</summary>
    public static int GetRarity(string rarityId) => raritys.GetValueOrDefault(rarityId, 1);

    /// <summary>Shows the icon of a gacha's currency, or the picture of the ticket if the gacha takes tickets.</summary>
    public static void ShowCost(this ImageSelector icon, GachaUseType useType, string itemId)
    {
        icon.SelectedKey = useType.ToString();
        if (itemId.Length > 0) icon.CachedImage.Load(PathHelper.ItemIconPath(itemId));
    }
}
