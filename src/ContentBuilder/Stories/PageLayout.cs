using Tivane.Art.Interface;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>Checks whether a spoken line fits into the text window of stories, and breaks it into two lines of text.</summary>
internal static class PageLayout
{
    /// <summary>Font size with which lines are measured (the text window has 27), and the space between letters as a share of that size.</summary>
    private const float Size = 28, Spacing = 0.015f;

    /// <summary>Width of a line in the text window, in layout units like <see cref="Size"/>.</summary>
    private const float Width = 884;
    private const int Lines = 2;

    /// <summary>A long example of a player's name. Lines that contain the name are measured with it, because the real one isn't known here.</summary>
    private const string PlayerName = "Alexandra";

    private static readonly SystemFont Letters = SystemFont.In(FontWeight.Bold)[0];
    private static readonly Dictionary<char, float> Widths = [];

    /// <summary>
    /// Returns the words that don't fit into the text window, or null if all do. If another font replaces the game's usual one, nothing is checked,
    /// because its letters have other widths.
    /// </summary>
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

    /// <summary>
    /// Inserts a line break into a text that needs two lines: where a reader would pause, and so that both lines have similar lengths.
    /// </summary>
    public static string Arrange(string message)
    {
        // A text with a tag, such as the player's name, isn't broken here: its length is only known in the game.
        if (message.Contains('<') || Measure(message) <= Width) return message;
        var places = Enumerable.Range(0, message.Length)
            .Where(place => message[place] == ' ' && Measure(message[..place]) <= Width && Measure(message[(place + 1)..]) <= Width);
        var best = places.OrderBy(place => Math.Abs(Measure(message[..place]) - Measure(message[place..])) / Width - BreakBonus(message[..place].TrimEnd('"', ')')))
            .Cast<int?>().FirstOrDefault();
        return best is { } at ? $"{message[..at]}\\n{message[(at + 1)..]}" : message;
    }

    /// <summary>
    /// Returns how much both lines may differ in length (as a share of the window's width) if the first one ends with this text. After punctuation, a
    /// larger difference is accepted.
    /// </summary>
    private static float BreakBonus(string line) => line[^1] switch { '.' or '!' or '?' or '…' or '~' => 0.8f, ',' or ':' or ';' => 0.45f, _ => 0 };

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
