using System.Text.Json;

namespace Tivane.Engine;

/// <summary>Small settings of this player on this device, by key. Every change is on disk when the call returns.</summary>
public sealed class Preferences
{
    private readonly string path;
    private readonly SortedDictionary<string, string> values = [];

    public Preferences(Storage storage)
    {
        path = Path.Combine(storage.Folder, "preferences.json");
        if (!File.Exists(path)) return;
        try
        {
            values = JsonSerializer.Deserialize<SortedDictionary<string, string>>(File.ReadAllBytes(path)) ?? [];
        }
        catch (JsonException)
        {
            File.Move(path, path + ".damaged", overwrite: true);
            Console.Error.WriteLine($"Warning: {path} is damaged. It lies beside as .damaged; the settings start anew.");
        }
    }

    public bool Has(string key) => values.ContainsKey(key);

    public string Get(string key, string otherwise = "") => values.GetValueOrDefault(key) ?? otherwise;

    public void Set(string key, string value)
    {
        if (values.TryGetValue(key, out var present) && present == value) return;
        values[key] = value;
        Save();
    }

    public void Remove(string key)
    {
        if (values.Remove(key)) Save();
    }

    private void Save() => Storage.Write(path, JsonSerializer.SerializeToUtf8Bytes(values));
}
