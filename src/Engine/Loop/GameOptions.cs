using System.Reflection;

namespace Tivane.Engine;

public sealed record GameOptions
{
    /// <summary>The version from <c>Directory.Build.props</c>, such as "1.2.0".</summary>
    public static string ProgramVersion { get; } =
        typeof(GameOptions).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion;

    /// <summary>The system's clock, or a <see cref="ManualClock"/> for tests and fast runs.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Folder of the player's own files, such as preferences and the cache.</summary>
    public required string ProfileFolder { get; init; }

    /// <summary>Folder of the data that is installed with the application: packages and packs that need no download.</summary>
    public string BuiltInFolder { get; init; } = AppContext.BaseDirectory;

    /// <summary>
    /// Whether sound is output through the speakers. Otherwise, and always with a manual clock, sounds play silently, with the same timing.
    /// </summary>
    public bool HasSound { get; init; }

    /// <summary>
    /// Whether content is loaded from packages, as on players' devices. Otherwise it is loaded from separate files, as during development.
    /// </summary>
    public bool IsPackaged { get; init; }

    public int RandomSeed { get; init; } = 1;

    /// <summary>The application's version text. Unlike <see cref="BuildVersion"/>, it does not change with every build.</summary>
    public string Version { get; init; } = ProgramVersion;

    /// <summary>Version number of the program file, which changes with every build.</summary>
    public Version BuildVersion { get; init; } = new(0, 0, 0, 0);
}
