using System.Text.Json;

namespace Tivane.SampleServer;

/// <summary>
/// What one request sees and changes of all that is kept. Documents are taken out as objects and simply changed; <see cref="Save"/> keeps
/// every change at once, and without it none has happened.
/// </summary>
internal sealed class Work(Database database)
{
    private static readonly JsonSerializerOptions options = new() { IncludeFields = true, IgnoreReadOnlyProperties = true };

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
            var text = document.Value is { } value ? JsonSerializer.Serialize(value, value.GetType(), options) : null;
            if (text != document.Text) changes.Add((key, text));
        }
        return changes;
    }

    public void Save()
    {
        if (Changes() is { Count: > 0 } changes) database.Write(changes);
    }

    private static T? Read<T>(string key, string text)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(text, options);
        }
        catch (JsonException exception)
        {
            throw new DamagedException(key, exception);
        }
    }

    /// <param name="Text">As it is kept.</param>
    /// <param name="Value">As it is now.</param>
    private readonly record struct Document(string? Text, object? Value);
}
