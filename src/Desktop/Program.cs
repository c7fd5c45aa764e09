using System.Runtime.CompilerServices;
using Tivane;
using Tivane.Desktop;

// Set in Desktop.csproj when the game is published for players.
var isPublished = AppContext.TryGetSwitch("Tivane.IsPublished", out var value) && value;
if (isPublished) PlayerMessage.UseConsole();
try
{
    var options = LaunchOptions.Parse(args);
    if (options.WantsHelp)
    {
        Console.Write(LaunchOptions.Help);
        return 0;
    }
    if (isPublished) options.CheckPublished();
    if (options.HasSamples) LoadSamples();
    if (options.Classes is { } name)
    {
        SceneTypes.Register(typeof(TivaneConfig).Assembly);
        string[] lines = [.. ClassList.Lines(name)];
        Console.WriteLine(string.Join('\n', lines.Length > 0 ? lines : throw new OptionException(ClassList.Missing(name))));
        return 0;
    }
    using var signals = new EndSignals();
    if (options.IsServer) return LocalServer.RunAlone(options, signals.Token) ? 0 : 1;
    Play(options, signals.Token);
    return 0;
}
catch (Exception exception)
{
    Console.Error.WriteLine(exception switch
    {
        OptionException => $"{exception.Message}\n--help lists all options.",
        DriverException or WindowException => exception.Message,
        _ => exception.ToString(),
    });
    if (isPublished && LaunchOptions.IsPlayedWith(args)) PlayerMessage.Show(exception);
    return exception is OptionException ? 2 : 1;
}

// A separate method that is never inlined: the samples' assembly is loaded when a method that uses it is compiled, and players' games don't need it.
[MethodImpl(MethodImplOptions.NoInlining)]
static void LoadSamples() => Samples.Register();

static void Play(LaunchOptions options, CancellationToken end)
{
    if (!options.HasTemporaryProfile)
    {
        var profile = ProgramFolders.Made(options.ProfileFolder ?? ProgramFolders.UsualProfile);
        using var claim = ProgramFolders.Claim(profile);
        using var loop = new MainLoop(options, profile, end);
        loop.Run();
        return;
    }
    var temporary = Directory.CreateTempSubdirectory("tivane-").FullName;
    try
    {
        // Runs that this run builds on are played first in the same temporary profile. With --profile, the profile is expected to contain their
        // results.
        if (options.Run is { } run)
            foreach (var earlier in RunFile.WithPrecedingRuns(run)[..^1]) Play(options with { Run = earlier, Shot = null, ProfileFolder = temporary }, end);
        Play(options with { ProfileFolder = temporary }, end);
    }
    finally
    {
        ProgramFolders.Remove(temporary);
    }
}
