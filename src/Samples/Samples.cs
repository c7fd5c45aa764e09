using Tivane.SampleServer;

namespace Tivane;

/// <summary>Views and calls to look at and to copy. They are no part of the product: players' games never load this assembly.</summary>
public static class Samples
{
    /// <summary>Makes them known to all that finds classes by itself. It comes before the first client and server.</summary>
    public static void Register()
    {
        var assembly = typeof(Samples).Assembly;
        SceneTypes.Register(assembly);
        StructTypes.Register(assembly);
        ServerTypes.Register(assembly);
    }
}
