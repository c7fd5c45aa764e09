namespace Tivane.Tests.Driver;

/// <summary>Windows can't delete files that are open. The test runs on Linux, which lists a process's open files.</summary>
public sealed class ProfileTests : PlayedGame
{
    private const string OpenFiles = "/proc/self/fd";

    [Fact]
    public void A_game_that_has_ended_keeps_no_file_of_its_profile_open()
    {
        GoHome();
        if (OperatingSystem.IsLinux()) Assert.NotEmpty(InProfile());
    }

    public override void Dispose()
    {
        base.Dispose();
        // A download that was running needs a moment to notice that the server has closed.
        if (OperatingSystem.IsLinux() && !SpinWait.SpinUntil(() => InProfile().Length == 0, TimeSpan.FromSeconds(5))) Assert.Empty(InProfile());
    }

    private string[] InProfile() => [.. Directory.EnumerateFiles(OpenFiles).Select(static file => new FileInfo(file).LinkTarget)
        .OfType<string>().Where(file => file.StartsWith(Loop.Storage.Folder, StringComparison.Ordinal))];
}
