namespace Tivane.Engine;

/// <summary>The coarse steps of drawing: what is on a later sorting layer covers all of the earlier ones, whatever its order.</summary>
public static class SortingLayers
{
    /// <summary>Lies over all others, whenever they are named.</summary>
    public const string Front = "Front";

    private const int FrontLayer = int.MaxValue;

    private static readonly List<string> names = ["Default"];

    /// <summary>The number of a sorting layer; a new name lies over all known ones but <see cref="Front"/>.</summary>
    public static int Of(string name)
    {
        if (name == Front) return FrontLayer;
        var layer = names.IndexOf(name);
        if (layer >= 0) return layer;
        names.Add(name);
        return names.Count - 1;
    }

    public static string NameOf(int layer) => layer == FrontLayer ? Front : layer >= 0 && layer < names.Count ? names[layer] : "";

    /// <summary>Layer and order as one number.</summary>
    internal static long KeyOf(ISorted sorted) => ((long)sorted.SortingLayer << 32) + sorted.Order;
}
