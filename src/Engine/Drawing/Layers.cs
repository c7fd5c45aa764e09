namespace Tivane.Engine;

/// <summary>Names of groups of objects that cameras see or leave out. An object's layer is a number below 32, a camera's mask has a bit for each.</summary>
public static class Layers
{
    private static readonly List<string> names = ["Default", "UI"];

    /// <summary>The number of a layer; a new name gets the next one.</summary>
    public static int Of(string name)
    {
        var layer = names.IndexOf(name);
        if (layer >= 0) return layer;
        if (names.Count == 32) throw new InvalidOperationException($"There are 32 layers already; '{name}' has no place. Use one of: {string.Join(", ", names)}.");
        names.Add(name);
        return names.Count - 1;
    }

    public static string NameOf(int layer) => layer < names.Count ? names[layer] : "";

    /// <summary>The mask of layers given as names with spaces between them.</summary>
    public static int Mask(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Aggregate(0, (mask, name) => mask | 1 << Of(name));
}
