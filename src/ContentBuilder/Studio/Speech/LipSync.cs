using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Tivane.Studio.Speech;

/// <summary>
/// Mouth movements for a spoken line: which picture of the mouth is shown from which time on. 1 is closed, 2 slightly open, 3 open, 4 wide open.
/// </summary>
public sealed record LipSync(IReadOnlyList<LipSync.TimeKeyPair> Timeline)
{
    public const string Closed = "1";

    public readonly record struct TimeKeyPair(float Sec, string Key);

    public static string Mouth(char vowel, double force) => vowel switch
    {
        'a' => force > 0.75 ? "4" : "3",
        'e' or 'o' => "3",
        _ => "2",
    };

    public string ToJson()
    {
        var rounded = Timeline.Select(pair => pair with { Sec = MathF.Round(pair.Sec, 3) }).ToArray();
        var hash = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(string.Join(';', rounded))));
        return JsonSerializer.Serialize(new { Timeline = rounded, Hash = hash });
    }
}
