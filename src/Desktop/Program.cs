using System.Runtime.CompilerServices;
using Tivane;
using Tivane.Desktop;

try
{
    var options = LaunchOptions.Parse(args);
    if (options.WantsHelp)
    {
        Console.Write(LaunchOptions.Help);
        return 0;
    }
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
catch (OptionException exception)
{
    Console.Error.WriteLine(exception.Message);
    Console.Error.WriteLine("--help lists all options.");
    return 2;
}
catch (Exception exception) when (exception is DriverException or WindowException)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
catch (Exception exception)
{
    Console.Error.WriteLine(exception);
    return 1;
}

// Apart from the rest, or their assembly would be loaded for everybody.
[MethodImpl(MethodImplOptions.NoInlining)]
static void LoadSamples() => Samples.Register();

static void Play(LaunchOptions options, CancellationToken end)
{
    if (!options.HasOwnProfile)
    {
        var profile = ProgramFolders.Made(options.ProfileFolder ?? ProgramFolders.UsualProfile);
        using var claim = ProgramFolders.Claim(profile);
        using var loop = new MainLoop(options, profile, end);
        loop.Run();
        return;
    }
    var passing = Directory.CreateTempSubdirectory("tivane-").FullName;
    try
    {
        // Who gives a profile has played the runs before.
        if (options.Run is { } run)
            foreach (var earlier in RunFile.WithThoseBefore(run)[..^1]) Play(options with { Run = earlier, Shot = null, ProfileFolder = passing }, end);
        Play(options with { ProfileFolder = passing }, end);
    }
    finally
    {
        ProgramFolders.Remove(passing);
    }
}
