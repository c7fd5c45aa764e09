using System.Collections;

namespace QIR.CORVANTE;

/// <summary>The service of the start-up scene that runs the application's kernel.</summary>
public sealed class Bootstrap : SingletonComponent<Bootstrap>
{
    [FromScene] private Kernel? kernel;

    public Kernel? Kernel => kernel;

    /// <summary>The kernel as the class that the application gives it.</summary>
    public T? GetKernel<T>() where T : Kernel => (T?)kernel;

    /// <summary>The application's version text, the same for a whole run.</summary>
    public static string GetVersion() => Game.Loop.Options.Version;

    /// <summary>When the program was built: its version number counts the days since 2000 and the seconds of the day in pairs.</summary>
    public static DateTime GetBuildDateTime() => GetBuildDateTime(Game.Loop.Options.BuildVersion);

    internal static DateTime GetBuildDateTime(Version version) => new DateTime(2000, 1, 1).AddDays(version.Build).AddSeconds(2 * version.Revision);

    protected override IEnumerator OnInitialize()
    {
        if (kernel is not null) yield return kernel.OnSetup();
    }
}
