namespace Tivane.Engine;

/// <summary>The coarse steps of drawing: what is on a later sorting layer covers all of the earlier ones, whatever its order.</summary>
public static class SortingLayers
{
    private static readonly List<string> names = ["Default"];

    /// <summary>The number of a sorting layer; a new name lies over all known ones.</summary>
    public static int Of(string name)
    {
        var layer = names.IndexOf(name);
        if (layer >= 0) return layer;
        names.Add(name);
        return names.Count - 1;
    }

    public static string NameOf(int layer) => layer >= 0 && layer < names.Count ? names[layer] : "";

    /// <summary>Layer and order as one number.</summary>
    internal static long KeyOf(ISorted sorted) => ((long)sorted.SortingLayer << 32) + sorted.Order;
}
