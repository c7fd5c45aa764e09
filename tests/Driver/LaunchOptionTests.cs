using Tivane.Desktop;

namespace Tivane.Tests.Driver;

public sealed class LaunchOptionTests
{
    [Fact]
    public void Options_are_read_in_both_spellings()
    {
        var options = LaunchOptions.Parse(["--size=1280x960", "--view", "Gallery", "--fast", "--profile", "/tmp/a b", "--platform", "webgl"]);
        Assert.Equal((1280, 960, "Gallery", true, "/tmp/a b"), (options.Width, options.Height, options.View, options.IsFast, options.ProfileFolder));
        Assert.Equal((PlatformType.WebGl, PlatformType.Android), (options.Platform, LaunchOptions.Parse([]).Platform));
        Assert.Equal((60, 30, 50, 0), LaunchOptions.Parse(["--safe-area", "60,30,50,0"]).Margins);
        Assert.Equal("ResultView Score=12 Title=\"All In!\"", LaunchOptions.Parse(["--view", "ResultView", "Score=12", "Title=All In!", "--fast"]).View);
    }

    [Theory]
    [InlineData("--veiw x", "--view")]
    [InlineData("--view", "--view NAME")]
    [InlineData("--view --fast", "--view NAME")]
    [InlineData("--shot=", "--shot FILE")]
    [InlineData("--fast=1", "takes no value")]
    [InlineData("--size 12", "--size 1280x960")]
    [InlineData("--size 99999x9", "--size 1280x960")]
    [InlineData("--safe-area 1,2,3", "--safe-area 60,30,60,0")]
    [InlineData("--safe-area 1,2,3,-4", "--safe-area 60,30,60,0")]
    [InlineData("--platform 4", "WebGl, Android, Ios")]
    [InlineData("--platform WebGl", "--platform WebGl --view")]
    [InlineData("gallery", "gallery")]
    public void Mistakes_are_answered_with_what_to_write(string line, string hint) =>
        Assert.Contains(hint, Assert.Throws<OptionException>(() => LaunchOptions.Parse(line.Split(' '))).Message);

    [Theory]
    [InlineData("", false)]
    [InlineData("--run a.run", false)]
    [InlineData("--view Gallery --shot a.png", false)]
    [InlineData("--view Gallery", true)]
    [InlineData("--run a.run --developer", true)]
    public void Players_and_pictures_are_spared_what_developers_see(string line, bool isDevelopment) =>
        Assert.Equal(isDevelopment, LaunchOptions.Parse(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).IsDevelopment);

    [Fact]
    public void A_profile_belongs_to_one_running_game()
    {
        var profile = Directory.CreateTempSubdirectory("tivane-claim-").FullName;
        using (ProgramFolders.Claim(profile)) Assert.Contains("running already", Assert.Throws<OptionException>(() => ProgramFolders.Claim(profile)).Message);
        ProgramFolders.Claim(profile).Dispose();
        var claim = Path.Combine(profile, "in-use");
        if (OperatingSystem.IsLinux())
        {
            // An administrator may write to read-only files, but not to this one.
            File.Delete(claim);
            File.CreateSymbolicLink(claim, "/sys/kernel/notes");
        }
        else File.SetAttributes(claim, FileAttributes.ReadOnly);
        if (File.Exists(claim)) Assert.Contains("can't write", Assert.Throws<OptionException>(() => ProgramFolders.Claim(profile)).Message);
        if (!OperatingSystem.IsLinux()) File.SetAttributes(claim, FileAttributes.Normal);
        Directory.Delete(profile, recursive: true);
    }
}
