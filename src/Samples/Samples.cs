using Tivane.SampleServer;

namespace Tivane;

/// <summary>
/// Sample views and server calls, for developers to look at and to copy. They are not part of the product: the game of a player never loads this
/// assembly.
/// </summary>
public static class Samples
{
    /// <summary>
    /// Makes the classes of this assembly available to scene files, requests and the sample server. Must be called before the first client or server
    /// starts.
    /// </summary>
    public static void Register()
    {
        var assembly = typeof(Samples).Assembly;
        SceneTypes.Register(assembly);
        StructTypes.Register(assembly);
        ServerTypes.Register(assembly);
    }
}
