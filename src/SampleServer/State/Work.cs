using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tivane.SampleServer;

/// <summary>
/// What one request sees and changes of all that is kept. Documents are taken out as objects and simply changed; <see cref="Save"/> keeps
/// every change at once, and without it none has happened.
/// </summary>
internal sealed class Work(Database database)
{
    private static readonly JsonSerializerOptions options =
        new() { IncludeFields = true, IgnoreReadOnlyProperties = true, TypeInfoResolver = JsonSerializerOptions.Default.TypeInfoResolver };

    /// <summary>Notices every name that is unknown, and whatever lacks a part without which it is nothing.</summary>
    private static readonly JsonSerializerOptions strict =
        new(options) { RespectRequiredConstructorParameters = true, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };

    /// <summary>Where something was taken out, a comma may be left.</summary>
    private static readonly JsonSerializerOptions lenient = new(options) { RespectRequiredConstructorParameters = true, AllowTrailingCommas = true };

    private readonly Dictionary<string, Document> documents = [];

    /// <summary>Nothing when there is no such document.</summary>
    public T? Find<T>(string key) where T : class
    {
        if (documents.TryGetValue(key, out var document)) return (T?)document.Value;
        var text = database.Read(key);
        var value = text is null ? null : Read<T>(key, text);
        documents.Add(key, new(text, value));
        return value;
    }

    /// <summary>Whether players may miss what a damaged database held.</summary>
    public bool IsAfterLoss => database.IsSecond;

    /// <inheritdoc cref="Database.Count"/>
    public int Count(string part) => database.Count(part);

    public T Put<T>(string key, T value) where T : class
    {
        Find<T>(key);
        documents[key] = documents[key] with { Value = value };
        return value;
    }

    public void Remove<T>(string key) where T : class
    {
        if (Find<T>(key) is not null) documents[key] = documents[key] with { Value = null };
    }

    /// <summary>What the present state of the documents differs in from what is kept.</summary>
    public List<(string Key, string? Text)> Changes()
    {
        var changes = new List<(string, string?)>();
        foreach (var (key, document) in documents)
        {
            var text = document.Value is null or string ? (string?)document.Value : JsonSerializer.Serialize(document.Value, document.Value.GetType(), options);
            if (text != document.Text) changes.Add((key, text));
        }
        return changes;
    }

    public void Save()
    {
        if (Changes() is { Count: > 0 } changes) database.Write(changes);
    }

    /// <summary>Nothing where nothing is left of a part of a player's state, which then begins anew alone.</summary>
    /// <exception cref="DamagedException">What is left would be of no use.</exception>
    private T? Read<T>(string key, string text) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(text, strict);
        }
        catch (JsonException exception)
        {
            var (damage, isPlayers) = (new DamagedException(key, exception), DamagedException.IsPlayers(key));
            var left = Remains.Read<T>(text, lenient, isPlayers, out var isWhole);
            if (left is null && !isPlayers || typeof(T).IsAssignableTo(typeof(IEssential)) && left is not IEssential { IsLeft: true }) throw damage;
            if (!isWhole)
            {
                Console.Error.WriteLine($"{damage.Message} What can't be read of it is passed over; a copy is put aside.");
                documents.TryAdd(Database.KeyAside + key, new(null, text));
            }
            return left;
        }
    }

    /// <param name="Text">As it is kept.</param>
    /// <param name="Value">As it is now: an object, or a text that is kept as it stands.</param>
    private readonly record struct Document(string? Text, object? Value);
}
