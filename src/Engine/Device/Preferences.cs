using System.Text.Json;

namespace Tivane.Engine;

/// <summary>
/// Small settings of the player on this device, stored by key in a JSON file. Each change is written to disk at once. If that fails, a warning is
/// logged and the change lasts until the game ends.
/// </summary>
public sealed class Preferences
{
    private readonly string path;
    private readonly SortedDictionary<string, string> values = [];

    /// <summary>Whether the file exists but could not be read. Then it is never overwritten, because its content may still be intact.</summary>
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
            // Written to the console, because the game is still starting and nothing receives log entries yet.
            Console.Error.WriteLine($"Warning: {path} is damaged and was renamed to .damaged. All settings have their default values again.");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            isUnreadable = true;
            Console.Error.WriteLine($"Warning: {path} can't be read, so settings last only until the game ends: {exception.Message}");
        }
    }

    /// <summary>Whether the last change could not be written to disk. It is lost when the game ends.</summary>
    public bool IsUnsaved { get; private set; }

    public bool Has(string key) => values.ContainsKey(key);

    public string Get(string key, string otherwise = "") => values.GetValueOrDefault(key) ?? otherwise;

    public void Set(string key, string value)
    {
        if (values.TryGetValue(key, out var present) && present == value) return;
        values[key] = value;
        Save();
    }

    /// <summary>
    /// Writes all settings to disk. <see cref="Set"/> does this automatically; call it to retry after a failure, such as a full disk.
    /// </summary>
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
