namespace Tivane.SampleServer;

public sealed record GameServerOptions
{
    /// <summary>Where the server gets the time from: the client's own clock if both run in one process.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>
    /// Whether <see cref="Clock"/> stands still while the client waits for a reply. Then the server replies at once, and its header "Reply-Delay"
    /// says how many seconds of game time the client has to wait.
    /// </summary>
    public bool IsClockManual { get; init; }

    /// <summary>The random numbers that decide which cards players draw.</summary>
    public Random Random { get; init; } = new();

    /// <summary>Folder of the database with all accounts and the players' state.</summary>
    public required string StateFolder { get; init; }

    /// <summary>Folder of the built content. Its subfolder "Server" contains the server's tables and texts.</summary>
    public required string ContentFolder { get; init; }

    /// <summary>Folder of the files that clients download: packages, packs and their indexes.</summary>
    public required string DownloadFolder { get; init; }

    /// <summary>The TCP port. 0 takes any free one.</summary>
    public int Port { get; init; }

    /// <summary>
    /// Whether any program on this machine may change the server's <see cref="Switches"/> with a POST to /admin, and play as any player.
    /// </summary>
    public bool AllowsAdmin { get; init; }
}
