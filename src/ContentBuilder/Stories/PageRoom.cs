using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>How much text a story's window shows at once in its full size.</summary>
internal static class PageRoom
{
    private const float Size = 27, Width = 884;
    private const int Lines = 2;

    /// <summary>Names are as long as this one, or longer.</summary>
    private const string PlayerName = "Alexandra";

    private static readonly SystemFont Letters = SystemFont.In(FontWeight.Bold)[0];
    private static readonly Dictionary<char, float> Widths = [];

    /// <summary>The words that don't fit, or none.</summary>
    public static string? Exceeds(string message)
    {
        var words = message.Replace("<firstname>", PlayerName).Split(' ');
        var (line, width) = (1, 0f);
        for (var i = 0; i < words.Length; i++)
        {
            var next = Measure(words[i]);
            if (width > 0 && width + Measure(" ") + next > Width) (line, width) = (line + 1, next);
            else width += next + (width > 0 ? Measure(" ") : 0);
            if (line > Lines) return string.Join(' ', words[i..]);
        }
        return null;
    }

    private static float Measure(string word)
    {
        lock (Widths)
        {
            var width = 0f;
            foreach (var letter in word)
            {
                if (!Widths.TryGetValue(letter, out var known)) Widths[letter] = known = Letters.Advance(letter);
                width += known;
            }
            return width * Size;
        }
    }
}
