using System.Reflection;

namespace Tivane.SampleServer;

/// <summary>The classes among which areas, rows of tables and parts of players' state are found by themselves.</summary>
public static class ServerTypes
{
    private static readonly HashSet<Assembly> assemblies = [typeof(ServerTypes).Assembly];

    internal static IEnumerable<Type> All => assemblies.SelectMany(static assembly => assembly.GetTypes());

    /// <summary>Makes an assembly's classes known to all servers that are made later.</summary>
    public static void Register(Assembly assembly) => assemblies.Add(assembly);
}
