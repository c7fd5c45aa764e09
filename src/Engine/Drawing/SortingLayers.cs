namespace Tivane.Engine;

/// <summary>
/// Names of the sorting layers. Objects on a later layer are drawn over those on all earlier ones, whatever their <see cref="ISorted.Order"/>.
/// </summary>
public static class SortingLayers
{
    /// <summary>A sorting layer that stays on top of all others, even of those that are named later.</summary>
    public const string Front = "Front";

    private const int FrontLayer = int.MaxValue;

    private static readonly List<string> names = ["Default"];

    /// <summary>Returns the number of a sorting layer. A new name gets a new layer on top of all others except <see cref="Front"/>.</summary>
    public static int Of(string name)
    {
        if (name == Front) return FrontLayer;
        var layer = names.IndexOf(name);
        if (layer >= 0) return layer;
        names.Add(name);
        return names.Count - 1;
    }

    public static string NameOf(int layer) => layer == FrontLayer ? Front : layer >= 0 && layer < names.Count ? names[layer] : "";

    /// <summary>Combines sorting layer and order into one number, so that one comparison decides what is drawn first.</summary>
    internal static long KeyOf(ISorted sorted) => ((long)sorted.SortingLayer << 32) + sorted.Order;
}
