using Tivane.Art.Interface;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>How much text a story's window shows at once in its full size.</summary>
internal static class PageRoom
{
    /// <summary>Of the letters as the window shows them, with what it leaves between them.</summary>
    private const float Size = 28, Spacing = 0.015f;

    private const float Width = 884;
    private const int Lines = 2;

    /// <summary>Names are as long as this one, or longer.</summary>
    private const string PlayerName = "Alexandra";

    private static readonly SystemFont Letters = SystemFont.In(FontWeight.Bold)[0];
    private static readonly Dictionary<char, float> Widths = [];

    /// <summary>The words that don't fit, or none. Only the typeface that stories are written for can tell.</summary>
    public static string? Exceeds(string message)
    {
        if (Typefaces.Chosen != Typefaces.Designed) return null;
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

    /// <summary>Two lines end where a reader takes breath, and as evenly as may be: no last word is left on a line of its own.</summary>
    public static string Arrange(string message)
    {
        // How long the player's name is, only the window knows.
        if (message.Contains('<') || Measure(message) <= Width) return message;
        var places = Enumerable.Range(0, message.Length)
            .Where(place => message[place] == ' ' && Measure(message[..place]) <= Width && Measure(message[(place + 1)..]) <= Width);
        var best = places.OrderBy(place => Math.Abs(Measure(message[..place]) - Measure(message[place..])) / Width - Rest(message[..place].TrimEnd('"', ')')))
            .Cast<int?>().FirstOrDefault();
        return best is { } at ? $"{message[..at]}\\n{message[(at + 1)..]}" : message;
    }

    /// <summary>How much unevenness a line's end is worth.</summary>
    private static float Rest(string line) => line[^1] switch { '.' or '!' or '?' or '…' or '~' => 0.8f, ',' or ':' or ';' => 0.45f, _ => 0 };

    private static float Measure(string word)
    {
        lock (Widths)
        {
            var width = 0f;
            foreach (var letter in word)
            {
                if (!Widths.TryGetValue(letter, out var known)) Widths[letter] = known = Letters.Advance(letter) + Spacing;
                width += known;
            }
            return width * Size;
        }
    }
}
