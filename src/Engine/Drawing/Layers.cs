namespace Tivane.Engine;

/// <summary>Names of groups of objects that cameras see or leave out. An object's layer is a number below 32, a camera's mask has a bit for each.</summary>
public static class Layers
{
    private static readonly string?[] names = new string?[32];

    static Layers() => (names[0], names[1]) = ("Default", "UI");

    /// <summary>All that have been named so far.</summary>
    public static IEnumerable<string> Names => names.OfType<string>();

    /// <summary>The number of a layer; a new name gets the next free one.</summary>
    public static int Of(string name)
    {
        var layer = Array.IndexOf(names, name);
        if (layer >= 0) return layer;
        var free = Array.IndexOf(names, null);
        if (free < 0) throw new InvalidOperationException($"There are 32 layers already; '{name}' has no place. Use one of: {string.Join(", ", names)}.");
        names[free] = name;
        return free;
    }

    /// <summary>Gives a name to a certain number, for code that counts on that number. Do it before scenes are loaded.</summary>
    public static void Name(int layer, string name)
    {
        var known = Array.IndexOf(names, name);
        if (known >= 0 && known != layer)
            throw new InvalidOperationException($"The layer '{name}' has the number {known} already. Name it before anything asks for it.");
        names[layer] = name;
    }

    public static string NameOf(int layer) => names[layer] ?? "";

    /// <summary>The mask of layers given as names with spaces between them.</summary>
    public static int Mask(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Aggregate(0, (mask, name) => mask | 1 << Of(name));
}
