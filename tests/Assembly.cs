using System.Runtime.CompilerServices;
using Xunit.Sdk;
using Xunit.v3;

// Tests in the same process can't run in parallel: the game's services are found by their type, so only one game can run at a time.
[assembly: Parallelization(Mode = ParallelMode.None)]

namespace Tivane.Tests;

internal static class Beginning
{
    /// <summary>
    /// Registers the sample views and server calls. As a module initialiser, this runs before any test, however the tests are started.
    /// </summary>
    [ModuleInitializer]
    public static void LoadSamples() => Samples.Register();
}
