namespace Tivane;

/// <summary>Knows which characters the game's font can draw.</summary>
public static class FontHelper
{
    private const string FontTextPath = "Tivane/Font/Letters SDF.txt";

    private static string cachedFontText = "";

    /// <summary>All characters of the font; empty as long as its list is not there.</summary>
    public static string GetFontText()
    {
        if (cachedFontText.Length == 0) cachedFontText = Game.Assets.Find<TextAsset>(FontTextPath)?.Text ?? "";
        return cachedFontText;
    }

    /// <summary>The text without what the font can't draw.</summary>
    public static string GetFontExistString(string text)
    {
        var known = GetFontText();
        return known.Length == 0 ? text : string.Concat(text.Where(known.Contains));
    }
}
