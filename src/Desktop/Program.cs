using Tivane.Desktop;

try
{
    var options = LaunchOptions.Parse(args);
    if (options.WantsHelp)
    {
        Console.Write(LaunchOptions.Help);
        return 0;
    }
    if (options.IsServer) return LocalServer.RunAlone(options) ? 0 : 1;
    using var loop = new MainLoop(options);
    loop.Run();
    return 0;
}
catch (OptionException exception)
{
    Console.Error.WriteLine(exception.Message);
    Console.Error.WriteLine("./play --help lists all options.");
    return 2;
}
catch (DriverException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
catch (Exception exception)
{
    Console.Error.WriteLine(exception);
    return 1;
}
