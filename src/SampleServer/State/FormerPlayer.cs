using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tivane.SampleServer;

/// <summary>
/// The saved state of one player as JSON, while <see cref="FormerForms"/> converts it. Each part is found by the name of its class.
/// </summary>
internal sealed class FormerPlayer(Dictionary<string, string> kept, Master master, long now)
{
    private readonly Dictionary<string, string?> changed = [];
    private readonly Dictionary<string, JsonObject?> open = [];

    public Master Master => master;

    public long Now => now;

    /// <summary>The parts that differ from the saved ones, with their new text. The text is null for parts that were removed.</summary>
    public IEnumerable<(string Part, string? Text)> Changes =>
        changed.Where(part => part.Value != kept.GetValueOrDefault(part.Key)).Select(static part => (part.Key, part.Value));

    /// <summary>The JSON of one part of the player's state. Null if there is none.</summary>
    public JsonObject? this[string part]
    {
        get
        {
            if (open.TryGetValue(part, out var value)) return value;
            var text = changed.TryGetValue(part, out var later) ? later : kept.GetValueOrDefault(part);
            return open[part] = text is null ? null : JsonNode.Parse(text)!.AsObject();
        }
        set => open[part] = value;
    }

    /// <summary>
    /// Applies a migration to the player. If it fails because some state is damaged, it changes nothing, and the player's state stays in the old
    /// format. When the game reads that state, it resets the parts that can't be parsed, and ignores fields that only the old format had.
    /// </summary>
    public void Apply(Action<FormerPlayer> step)
    {
        try
        {
            step(this);
            foreach (var (part, value) in open) changed[part] = value?.ToJsonString();
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or NullReferenceException
            or FormatException or OverflowException or ArgumentException or KeyNotFoundException)
        {
            Console.Error.WriteLine($"{step.Method.Name}: the saved state of a player is damaged. {exception.Message}");
        }
        open.Clear();
    }
}
