namespace Tivane.Engine;

public sealed record GameOptions
{
    /// <summary>The real clock, or a <see cref="ManualClock"/>.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Where this player's files lie.</summary>
    public required string ProfileFolder { get; init; }

    public int RandomSeed { get; init; } = 1;

    /// <summary>The application's version text, the same for a whole run.</summary>
    public string Version { get; init; } = "0.1.0";
}
