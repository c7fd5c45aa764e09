namespace Tivane.Engine;

/// <summary>
/// Names of the layers by which cameras choose what they draw. Each object is on one layer, a number from 0 to 31; a camera's mask has a bit for each
/// layer.
/// </summary>
public static class Layers
{
    private static readonly string?[] names = new string?[32];

    static Layers() => (names[0], names[1]) = ("Default", "UI");

    /// <summary>Names of all layers that are in use so far.</summary>
    public static IEnumerable<string> Names => names.OfType<string>();

    /// <summary>Returns the number of a layer. A new name gets the next free number.</summary>
    public static int Of(string name)
    {
        var layer = Array.IndexOf(names, name);
        if (layer >= 0) return layer;
        var free = Array.IndexOf(names, null);
        if (free < 0) throw new InvalidOperationException($"There are 32 layers already; '{name}' has no place. Use one of: {string.Join(", ", names)}.");
        names[free] = name;
        return free;
    }

    /// <summary>
    /// Names the layer with a certain number, for code that relies on that number. Must be called before scenes are loaded, because they number new
    /// names themselves.
    /// </summary>
    public static void Name(int layer, string name)
    {
        var known = Array.IndexOf(names, name);
        if (known >= 0 && known != layer)
            throw new InvalidOperationException($"The layer '{name}' has the number {known} already. Name it before anything asks for it.");
        names[layer] = name;
    }

    public static string NameOf(int layer) => names[layer] ?? "";

    /// <summary>Returns the bit mask of several layers, whose names are separated by spaces.</summary>
    public static int Mask(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Aggregate(0, (mask, name) => mask | 1 << Of(name));
}
