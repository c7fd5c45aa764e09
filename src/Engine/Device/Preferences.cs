using System.Text.Json;

namespace Tivane.Engine;

/// <summary>
/// Small settings of this player on this device, by key. Every change is on disk when the call returns; where the disk doesn't take it, the
/// game goes on with it and the log has a warning.
/// </summary>
public sealed class Preferences
{
    private readonly string path;
    private readonly SortedDictionary<string, string> values = [];

    /// <summary>What could not be read is not written over either: the file may be whole.</summary>
    private readonly bool isUnreadable;

    public Preferences(Storage storage)
    {
        path = Path.Combine(storage.Folder, "preferences.json");
        if (!Path.Exists(path)) return;
        try
        {
            values = JsonSerializer.Deserialize<SortedDictionary<string, string>>(File.ReadAllBytes(path)) ?? [];
        }
        catch (JsonException)
        {
            File.Move(path, path + ".damaged", overwrite: true);
            Console.Error.WriteLine($"Warning: {path} is damaged. It lies beside as .damaged; the settings start anew.");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            isUnreadable = true;
            Console.Error.WriteLine($"Warning: {path} can't be read, so settings last only until the game ends: {exception.Message}");
        }
    }

    /// <summary>The disk has not taken the last change: it is gone when the game ends.</summary>
    public bool IsUnsaved { get; private set; }

    public bool Has(string key) => values.ContainsKey(key);

    public string Get(string key, string otherwise = "") => values.GetValueOrDefault(key) ?? otherwise;

    public void Set(string key, string value)
    {
        if (values.TryGetValue(key, out var present) && present == value) return;
        values[key] = value;
        Save();
    }

    /// <summary>Every change does so by itself; again it helps once there is room.</summary>
    public void Save()
    {
        IsUnsaved = true;
        if (isUnreadable) return;
        try
        {
            Storage.Write(path, JsonSerializer.SerializeToUtf8Bytes(values));
            IsUnsaved = false;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Game.Log.Warning($"The settings can't be saved: {exception.Message}");
        }
    }
}
