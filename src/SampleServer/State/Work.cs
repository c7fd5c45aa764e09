using System.Text.Json;

namespace Tivane.SampleServer;

/// <summary>
/// The documents that one request reads and changes, as objects. <see cref="Save"/> writes all changes to the database together; without it, none of
/// them is saved.
/// </summary>
internal sealed class Work(Database database)
{
    private static readonly JsonSerializerOptions options =
        new() { IncludeFields = true, IgnoreReadOnlyProperties = true, TypeInfoResolver = JsonSerializerOptions.Default.TypeInfoResolver };

    private readonly Dictionary<string, Document> documents = [];

    /// <summary>
    /// Returns null if there is no such document, or if it is a damaged part of a player's state that can be reset without affecting others.
    /// </summary>
    /// <exception cref="DamagedException">The document is damaged, and the request can't go on without it.</exception>
    public T? Find<T>(string key) where T : class
    {
        if (!documents.TryGetValue(key, out var document)) documents[key] = document = Read<T>(key);
        return (T?)document.Value;
    }

    /// <summary>Whether documents may be missing because the database file was damaged and replaced.</summary>
    public bool MayLackDocuments => database.HasReplacedDamagedFile;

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

    /// <summary>Returns the documents that differ from the saved ones. The text is null for those to be deleted.</summary>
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

    /// <param name="Text">The document's JSON in the database. Null if it isn't there.</param>
    /// <param name="Value">The document as an object, with the changes of this request. Null if there is none.</param>
    private readonly record struct Document(string? Text, object? Value);
}
