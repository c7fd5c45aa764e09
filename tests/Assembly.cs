using System.Runtime.CompilerServices;

// One game runs at a time in a process, as for a player: its services are found by type.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Tivane.Tests;

internal static class Beginning
{
    /// <summary>Before any client and server, however the tests are started.</summary>
    [ModuleInitializer]
    public static void LoadSamples() => Samples.Register();
}
