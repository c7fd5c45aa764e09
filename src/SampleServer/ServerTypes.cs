using System.Reflection;

namespace Tivane.SampleServer;

/// <summary>The classes in which the server looks by reflection for calls, rows of tables and parts of the players' state.</summary>
public static class ServerTypes
{
    private static readonly HashSet<Assembly> assemblies = [typeof(ServerTypes).Assembly];

    internal static IEnumerable<Type> All => assemblies.SelectMany(static assembly => assembly.GetTypes());

    /// <summary>Adds an assembly to those in which servers look for classes. Must be called before the first server is created.</summary>
    public static void Register(Assembly assembly) => assemblies.Add(assembly);
}
