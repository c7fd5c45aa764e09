using System.Text;

namespace Tivane.ContentBuilder;

/// <summary>
/// Replaces a motion that a song's stage events often ask for by several different ones in turn, so that the dance has more variety. The motions are
/// listed in the file <c>dance.steps</c>.
/// </summary>
internal sealed class DanceSteps
{
    public const string FileName = "Songs/dance.steps";

    /// <summary>Positions of two columns in a dance timeline, whose rows consist of time, motion, dancer and number of repetitions.</summary>
    private const int Motion = 1, Dancer = 2;
    private const string Everybody = "0";
    private const int Dancers = 6;

    /// <summary>For each motion, the ones that replace it in turn. With "A/B", every other dancer does B.</summary>
    private readonly Dictionary<string, string[]> steps;

    public DanceSteps(string text) => steps = text.ReplaceLineEndings("\n").Split('\n').Where(static line => line.Length > 0 && line[0] != '#')
        .Select(static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToDictionary(static words => words[0], static words => words[1..]);

    /// <param name="dance">The dance timeline of a song. Its rows for single dancers stay unchanged.</param>
    public string Vary(string dance)
    {
        var (text, turns) = (new StringBuilder(), steps.Keys.ToDictionary(static motion => motion, static _ => 0));
        foreach (var row in dance.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            var fields = row.Split(',');
            if (fields[Dancer] != Everybody || !steps.TryGetValue(fields[Motion], out var choice))
            {
                text.Append(row).Append('\n');
                continue;
            }
            var motions = choice[turns[fields[Motion]]++ % choice.Length].Split('/');
            for (var dancer = 1; dancer <= (motions.Length == 1 ? 1 : Dancers); dancer++)
            {
                (fields[Motion], fields[Dancer]) = (motions[(dancer - 1) % motions.Length], motions.Length == 1 ? Everybody : $"{dancer}");
                text.AppendJoin(',', fields).Append('\n');
            }
        }
        return text.ToString();
    }
}
