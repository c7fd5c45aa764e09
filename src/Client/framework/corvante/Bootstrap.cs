using System.Collections;

namespace QIR.CORVANTE;

/// <summary>Service of the start-up scene. When it initialises, it runs the set-up of the application's kernel component.</summary>
public sealed class Bootstrap : SingletonComponent<Bootstrap>
{
    [FromScene] private Kernel? kernel;

    public Kernel? Kernel => kernel;

    /// <summary>Returns the kernel cast to the application's own kernel class; null when the start-up scene has none.</summary>
    public T? GetKernel<T>() where T : Kernel => (T?)kernel;

    /// <summary>The application's version, such as "1.2.0". Sent to servers and shown to players.</summary>
    public static string GetVersion() => Game.Loop.Options.Version;

    /// <summary>
    /// Returns when the program was built. The build writes this into the version number: Build is the number of days since 2000-01-01, and Revision
    /// is half the number of seconds since midnight.
    /// </summary>
    public static DateTime GetBuildDateTime() => GetBuildDateTime(Game.Loop.Options.BuildVersion);

    internal static DateTime GetBuildDateTime(Version version) => new DateTime(2000, 1, 1).AddDays(version.Build).AddSeconds(2 * version.Revision);

    protected override IEnumerator OnInitialize()
    {
        if (kernel is not null) yield return kernel.OnSetup();
    }
}
