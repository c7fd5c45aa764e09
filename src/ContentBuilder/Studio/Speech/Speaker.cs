using Tivane.Studio.Scores;
using Tivane.Studio.Voices;

namespace Tivane.Studio.Speech;

/// <summary>How one idol talks.</summary>
public sealed record Speaker(int Idol, Throat Throat)
{
    /// <summary>The middle of her voice as a note number, and how far a sentence wanders from it in semitones.</summary>
    public double Pitch { get; init; } = 62;
    public double Range { get; init; } = 5;

    /// <summary>Syllables a second.</summary>
    public double Speed { get; init; } = 6.5;

    /// <summary>Semitones by which the first syllable of a word stands out, and by which a plain sentence ends higher or lower.</summary>
    public double Lilt { get; init; } = 2;
    public double Ending { get; init; } = -3;

    /// <summary>How much she draws out the last syllable.</summary>
    public double Drawl { get; init; } = 1.6;

    /// <summary>The idols of a file of lines, with their names.</summary>
    public static IEnumerable<(string Name, Speaker Idol)> ReadAll(string name, IEnumerable<string> text) =>
        SourceLine.Read(name, text).Where(static line => !line.Indented).Select(static line => (line.Words[2], Read(line)));

    internal static Speaker Read(SourceLine line)
    {
        var amounts = new Dictionary<string, double>
        {
            ["size"] = 1,
            ["breath"] = 0.06,
            ["ring"] = 0.75,
            ["pitch"] = 62,
            ["range"] = 5,
            ["speed"] = 6.5,
            ["lilt"] = 2,
            ["ending"] = -3,
            ["drawl"] = 1.6,
        };
        for (var i = 3; i + 1 < line.Words.Length; i += 2)
        {
            line.Pick(amounts, line.Words[i], "quality");
            amounts[line.Words[i]] = line.Amount(line.Words[i + 1]);
        }
        return new((int)line.Amount(line.Words[1]), new(amounts["size"]) { Breath = amounts["breath"], Ring = amounts["ring"] })
        {
            Pitch = amounts["pitch"], Range = amounts["range"], Speed = amounts["speed"], Lilt = amounts["lilt"], Ending = amounts["ending"],
            Drawl = amounts["drawl"],
        };
    }
}
