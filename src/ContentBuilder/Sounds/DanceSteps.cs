using System.Text;

namespace Tivane.ContentBuilder;

/// <summary>Several motions in the place of each one that a song's stage asks for, in turn.</summary>
internal sealed class DanceSteps
{
    public const string FileName = "Songs/dance.steps";

    /// <summary>In a row: its time, the motion, who does it, and how often.</summary>
    private const int Motion = 1, Dancer = 2;
    private const string Everybody = "0";
    private const int Dancers = 6;

    private readonly Dictionary<string, string[]> steps;

    public DanceSteps(string text) => steps = text.ReplaceLineEndings("\n").Split('\n').Where(static line => line.Length > 0 && line[0] != '#')
        .Select(static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToDictionary(static words => words[0], static words => words[1..]);

    /// <param name="dance">A dance timeline. What single dancers do in it stays as it is.</param>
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
