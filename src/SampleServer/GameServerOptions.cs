namespace Tivane.SampleServer;

public sealed record GameServerOptions
{
    /// <summary>The client's own clock when both run in one process.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>
    /// The clock stands still while the client waits for a reply: how long one takes is then only told, in the header "Reply-Delay".
    /// </summary>
    public bool IsClockManual { get; init; }

    /// <summary>Decides what players draw.</summary>
    public Random Chance { get; init; } = new();

    /// <summary>Where accounts are kept.</summary>
    public required string StateFolder { get; init; }

    /// <summary>The built content; the server's tables and texts lie in its folder "Server".</summary>
    public required string ContentFolder { get; init; }

    /// <summary>What clients download: packages, packs and their indexes.</summary>
    public required string DownloadFolder { get; init; }

    /// <summary>0 takes any that is free.</summary>
    public int Port { get; init; }

    /// <summary>Anybody on this machine can set the switches, with a POST to /admin, and play as any player.</summary>
    public bool IsForDevelopers { get; init; }
}
