using System.Net.Sockets;
using Tivane.SampleServer;

namespace Tivane.Desktop;

/// <summary>Starts the sample server, either for this game or alone with --server.</summary>
internal static class LocalServer
{
    public const int UsualPort = 5280;

    /// <param name="clock">The clock of the game.</param>
    /// <param name="profile">The player's folder. The server keeps its accounts there too, so that deleting the profile resets both sides.</param>
    public static GameServer Create(TimeProvider clock, string profile, LaunchOptions options)
    {
        try
        {
            return new(new()
            {
                Clock = clock,
                IsClockManual = clock is ManualClock,
                Random = clock is ManualClock ? new(0) : new(),
                StateFolder = Path.Combine(profile, "Server"),
                ContentFolder = ProgramFolders.Content,
                DownloadFolder = ProgramFolders.Delivery,
                Port = options.Port,
                AllowsAdmin = options.AllowsAdmin,
            });
        }
        catch (SocketException exception)
        {
            throw new OptionException($"The server can't use port {options.Port}: {exception.Message}");
        }
    }

    /// <summary>Runs the server until <paramref name="end"/> is cancelled. Returns false if the server can't start.</summary>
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
