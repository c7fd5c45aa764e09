using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tivane.SampleServer;

/// <summary>All that is kept of one player, by the names of its parts, while <see cref="FormerForms"/> changes it.</summary>
internal sealed class FormerPlayer(Dictionary<string, string> kept, Master master, long now)
{
    private readonly Dictionary<string, string?> changed = [];
    private readonly Dictionary<string, JsonObject?> open = [];

    public Master Master => master;

    public long Now => now;

    /// <summary>What differs by now; nothing for a part that is gone.</summary>
    public IEnumerable<(string Part, string? Text)> Changes =>
        changed.Where(part => part.Value != kept.GetValueOrDefault(part.Key)).Select(static part => (part.Key, part.Value));

    /// <summary>Nothing when there is no such part.</summary>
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

    /// <summary>Where something is damaged, all stays as it is, and whoever reads it passes over that.</summary>
    public void Take(Action<FormerPlayer> step)
    {
        try
        {
            step(this);
            foreach (var (part, value) in open) changed[part] = value?.ToJsonString();
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or NullReferenceException
            or FormatException or OverflowException or ArgumentException or KeyNotFoundException)
        {
            Console.Error.WriteLine($"{step.Method.Name}: what is kept of a player is damaged. {exception.Message}");
        }
        open.Clear();
    }
}
