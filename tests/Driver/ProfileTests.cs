namespace Tivane.Tests.Driver;

/// <summary>Windows deletes no file that is open, and Linux tells which ones are.</summary>
public sealed class ProfileTests : PlayedGame
{
    private const string OpenFiles = "/proc/self/fd";

    [Fact]
    public void A_game_that_has_ended_holds_no_file_of_its_profile_open()
    {
        GoHome();
        if (OperatingSystem.IsLinux()) Assert.NotEmpty(InProfile());
    }

    public override void Dispose()
    {
        base.Dispose();
        // A download that was under way still has to notice that the server is gone.
        if (OperatingSystem.IsLinux() && !SpinWait.SpinUntil(() => InProfile().Length == 0, TimeSpan.FromSeconds(5))) Assert.Empty(InProfile());
    }

    private string[] InProfile() => [.. Directory.EnumerateFiles(OpenFiles).Select(static file => new FileInfo(file).LinkTarget)
        .OfType<string>().Where(file => file.StartsWith(Loop.Storage.Folder, StringComparison.Ordinal))];
}
