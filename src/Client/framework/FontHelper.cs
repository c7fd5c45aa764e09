namespace Tivane;

/// <summary>Contains the list of characters that the game's font can draw.</summary>
public static class FontHelper
{
    private const string FontTextPath = "Tivane/Font/Letters SDF.txt";

    private static string cachedFontText = "";

    /// <summary>Returns all characters of the font as one text. The text is empty while the list isn't available.</summary>
    public static string GetFontText()
    {
        if (cachedFontText.Length == 0) cachedFontText = Game.Assets.Find<TextAsset>(FontTextPath)?.Text ?? "";
        return cachedFontText;
    }

    /// <summary>
    /// Returns the text without the characters that the font can't draw, or the whole text while the font's list of characters isn't available.
    /// </summary>
    public static string GetFontExistString(string text)
    {
        var known = GetFontText();
        return known.Length == 0 ? text : string.Concat(text.Where(known.Contains));
    }
}
