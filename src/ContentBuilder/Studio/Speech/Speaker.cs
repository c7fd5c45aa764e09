using Tivane.Studio.Scores;
using Tivane.Studio.Voices;

namespace Tivane.Studio.Speech;

/// <summary>The voice settings of one idol.</summary>
public sealed record Speaker(int Idol, Throat Throat)
{
    /// <summary>
    /// Average pitch of her voice as a MIDI note number. <see cref="Range"/> is the number of semitones by which it falls during a sentence.
    /// </summary>
    public double Pitch { get; init; } = 62;
    public double Range { get; init; } = 5;

    /// <summary>Syllables per second.</summary>
    public double Speed { get; init; } = 6.5;

    /// <summary>
    /// Semitones by which the first syllable of a word is higher. <see cref="Ending"/> is the number of semitones by which her voice rises at the end
    /// of a plain sentence, or falls if negative.
    /// </summary>
    public double Lilt { get; init; } = 2;
    public double Ending { get; init; } = -3;

    /// <summary>How many times longer the last syllable of a sentence is than the others.</summary>
    public double Drawl { get; init; } = 1.6;

    /// <summary>Reads the voice settings of all idols in a file with spoken lines, together with their first names.</summary>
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
