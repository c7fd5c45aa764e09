using System.Text.Json;

namespace Tivane.SampleServer;

/// <summary>
/// What one request sees and changes of all that is kept. Documents are taken out as objects and simply changed; <see cref="Save"/> keeps
/// every change at once, and without it none has happened.
/// </summary>
internal sealed class Work(Database database)
{
    private static readonly JsonSerializerOptions options =
        new() { IncludeFields = true, IgnoreReadOnlyProperties = true, TypeInfoResolver = JsonSerializerOptions.Default.TypeInfoResolver };

    private readonly Dictionary<string, Document> documents = [];

    /// <summary>Nothing when there is no such document, or when it was a part of a player's state and is damaged: such a part begins anew alone.</summary>
    /// <exception cref="DamagedException">Nobody could go on without it.</exception>
    public T? Find<T>(string key) where T : class
    {
        if (!documents.TryGetValue(key, out var document)) documents[key] = document = Read<T>(key);
        return (T?)document.Value;
    }

    /// <summary>Whether players may miss what a damaged database held.</summary>
    public bool IsAfterLoss => database.IsSecond;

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
            var text = document.Value is null ? null : JsonSerializer.Serialize(document.Value, document.Value.GetType(), options);
            if (text != document.Text) changes.Add((key, text));
        }
        return changes;
    }

    public void Save()
    {
        if (Changes() is { Count: > 0 } changes) database.Write(changes);
    }

    private Document Read<T>(string key) where T : class
    {
        try
        {
            var text = database.Read(key);
            return new(text, text is null ? null : Parse<T>(key, text));
        }
        catch (DamagedException damage) when (damage.Owner is not null && !typeof(T).IsAssignableTo(typeof(IEssential)))
        {
            Console.Error.WriteLine($"{damage.Message} It is put aside, and begins anew.");
            database.SetAside(key);
            return default;
        }
    }

    private static T? Parse<T>(string key, string text) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(text, options);
        }
        catch (JsonException exception)
        {
            throw new DamagedException(key, exception.Message);
        }
    }

    /// <param name="Text">As it is kept.</param>
    /// <param name="Value">As it is now.</param>
    private readonly record struct Document(string? Text, object? Value);
}
