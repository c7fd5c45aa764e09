namespace Tivane.Engine;

public sealed record GameOptions
{
    /// <summary>The real clock, or a <see cref="ManualClock"/>.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Where this player's files lie.</summary>
    public required string ProfileFolder { get; init; }

    /// <summary>Where the data lies that comes with the application: the packages and packs that need no download.</summary>
    public string BuiltInFolder { get; init; } = AppContext.BaseDirectory;

    /// <summary>Whether the machine's loudspeakers are used. Without them everything goes on as if they were.</summary>
    public bool HasSound { get; init; }

    /// <summary>Content comes in packages, as players get it. Otherwise all of it lies loose, as its makers see it.</summary>
    public bool IsPackaged { get; init; }

    public int RandomSeed { get; init; } = 1;

    /// <summary>The application's version text, the same for a whole run.</summary>
    public string Version { get; init; } = "0.1.0";

    /// <summary>The program's own number, which changes with each build.</summary>
    public Version BuildVersion { get; init; } = new(0, 0, 0, 0);
}
