using System.Net.Sockets;
using Tivane.SampleServer;

namespace Tivane.Desktop;

/// <summary>The sample server, beside the game or alone.</summary>
internal static class LocalServer
{
    public const int UsualPort = 5280;

    /// <param name="clock">The game's.</param>
    /// <param name="profile">Its accounts lie there too: who begins anew does so on both sides.</param>
    public static GameServer Create(TimeProvider clock, string profile, LaunchOptions options)
    {
        try
        {
            return new(new()
            {
                Clock = clock,
                IsClockManual = clock is ManualClock,
                Chance = clock is ManualClock ? new(0) : new(),
                StateFolder = Path.Combine(profile, "Server"),
                ContentFolder = ProgramFolders.Content,
                DownloadFolder = ProgramFolders.Delivery,
                Port = options.Port,
                IsForDevelopers = options.IsForDevelopers,
            });
        }
        catch (SocketException exception)
        {
            throw new OptionException($"The server can't have port {options.Port}: {exception.Message}");
        }
    }

    /// <summary>Runs until <paramref name="end"/>; false when it can't even start.</summary>
    public static bool RunAlone(LaunchOptions options, CancellationToken end)
    {
        options = options with { Port = options.Port == 0 ? UsualPort : options.Port };
        using var server = Create(TimeProvider.System, ProgramFolders.Made(options.ProfileFolder ?? ProgramFolders.UsualProfile), options);
        if (!server.Start().Result) return false;
        Console.WriteLine($"The server is running. A client plays on it with the option --environment {server.EnvironmentUrl}");
        end.WaitHandle.WaitOne();
        return true;
    }
}
