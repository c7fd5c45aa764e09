namespace Tivane;

public static class GachaHelper
{
    /// <summary>How a small figure cheers for her card, and for the rarest ones.</summary>
    public const string RarityAnimationName = "222020301", HighRarityAnimationName = "222020101";

    /// <summary>Stars by the number of a <see cref="RarityType"/>: an enhanced card has as many as before.</summary>
    private static readonly Dictionary<string, int> raritys =
        Enumerable.Range(1, 10).ToDictionary(static rarity => $"{rarity}", static rarity => (rarity + 1) / 2);

    /// <summary>One that this client doesn't know yet has one star.</summary>
    public static int GetRarity(string rarityId) => raritys.GetValueOrDefault(rarityId, 1);

    /// <summary>Shows what a lottery takes: stars, points, or the very ticket.</summary>
    public static void ShowCost(this ImageSelector icon, GachaUseType useType, string itemId)
    {
        icon.SelectedKey = useType.ToString();
        if (itemId.Length > 0) icon.CachedImage.Load(PathHelper.ItemIconPath(itemId));
    }
}
