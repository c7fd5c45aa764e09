/*
 * Checks how command-line arguments become launch options, and how one running game claims a
 * profile folder. LaunchOptions.Parse turns an argument array into an options object, or throws an
 * OptionException whose message shows the correct form. CheckPublished and IsDevelopment belong to
 * a parsed object, while IsPlayedWith reads the raw arguments and so can answer even where Parse
 * would throw. The theories split one string at its spaces, so no argument in them can contain a
 * space.
 */
using Tivane.Desktop;

namespace Tivane.Tests.Driver;

public sealed class LaunchOptionTests
{
    [Fact]
    public void Launch_options_accept_their_value_after_a_space_or_an_equals_sign()
    {
        var options = LaunchOptions.Parse(["--size=1280x960", "--view", "Gallery", "--fast", "--profile", "/tmp/a b", "--platform", "webgl"]);
        // Anonymous objects compare by value, so one assertion covers five options. Both sides
        // need the same property names, types and order.
        Assert.Equal(new { Width = 1280, Height = 960, View = "Gallery", IsFast = true, ProfileFolder = "/tmp/a b" },
            new { options.Width, options.Height, View = options.View!, options.IsFast, ProfileFolder = options.ProfileFolder! });
        Assert.Equal(new { Given = PlatformType.WebGl, Default = PlatformType.Android },
            new { Given = options.Platform, Default = LaunchOptions.Parse([]).Platform });
        // The four numbers are read in the order left, bottom, right, top.
        var margins = LaunchOptions.Parse(["--safe-area", "60,30,50,0"]).Margins;
        Assert.Equal(new { Left = 60, Bottom = 30, Right = 50, Top = 0 }, new { margins.Left, margins.Bottom, margins.Right, margins.Top });
        // The view takes the words after it up to the next option, here "--fast", and joins them
        // with spaces. A value that contains a space gets quotes, so that the joined text can be
        // split again.
        Assert.Equal("ResultView Score=12 Title=\"All In!\"", LaunchOptions.Parse(["--view", "ResultView", "Score=12", "Title=All In!", "--fast"]).View);
        // A picture without a named view shows the title.
        Assert.Equal(nameof(TitleView), LaunchOptions.Parse(["--shot", "look.png"]).View);
    }

    /// <summary>
    /// "--platform 4" must fail although .NET's enum parsing accepts numbers. "--view --fast" must
    /// not take the next option as the view's name.
    /// </summary>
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
    public void A_wrong_launch_option_is_answered_with_the_correct_form(string line, string hint) =>
        Assert.Contains(hint, Assert.Throws<OptionException>(() => LaunchOptions.Parse(line.Split(' '))).Message);

    [Theory]
    [InlineData("--view HomeView", false)]
    [InlineData("--shot a.png", false)]
    [InlineData("--run a.run --shot a.png", true)]
    [InlineData("--developer --player rich", true)]
    public void A_published_game_says_which_options_need_the_project_folder(string line, bool works)
    {
        // Parse runs before Record.Exception is called, so only an exception from CheckPublished
        // is recorded; a parsing error would fail the test directly.
        var refusal = Record.Exception(LaunchOptions.Parse(line.Split(' ')).CheckPublished);
        if (works) Assert.Null(refusal);
        else Assert.Contains("project's folder", Assert.IsType<OptionException>(refusal).Message);
    }

    /// <summary>
    /// An option counts here even where Parse would refuse it: "--server=1", "-headless" and the
    /// near miss "--sever" all mean that nobody plays. The bare word "server" after "--profile" is
    /// only a value and doesn't count.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("--view HomeView", true)]
    [InlineData("--wrong", true)]
    [InlineData("--port x --profile server", true)]
    [InlineData("--server --port 5280", false)]
    [InlineData("--wrong --server", false)]
    [InlineData("--headless --wrong", false)]
    [InlineData("--port --headless", false)]
    [InlineData("--server=1", false)]
    [InlineData("--sever", false)]
    [InlineData("-headless", false)]
    [InlineData("--shot=a.png", false)]
    [InlineData("--run a.run", false)]
    [InlineData("--help --wrong", false)]
    [InlineData("--classes Wrong", false)]
    public void Messages_wait_in_a_window_only_if_somebody_plays_even_with_wrong_options(string line, bool isPlayed) =>
        Assert.Equal(isPlayed, LaunchOptions.IsPlayedWith(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)));

    /// <summary>
    /// Splitting an empty string gives one empty argument, so RemoveEmptyEntries is needed to test
    /// a start without arguments.
    /// </summary>
    [Theory]
    [InlineData("", false)]
    [InlineData("--run a.run", false)]
    [InlineData("--view Gallery --shot a.png", false)]
    [InlineData("--view Gallery", true)]
    [InlineData("--run a.run --developer", true)]
    public void Developer_features_are_off_for_players_runs_and_pictures(string line, bool isDevelopment) =>
        Assert.Equal(isDevelopment, LaunchOptions.Parse(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).IsDevelopment);

    [Fact]
    public void A_profile_folder_can_be_used_by_only_one_running_game()
    {
        var profile = Directory.CreateTempSubdirectory("tivane-claim-").FullName;
        // The claim lasts until it is disposed, so the second one inside this block must fail.
        using (ProgramFolders.Claim(profile))
        {
            var refusal = Assert.Throws<OptionException>(() => ProgramFolders.Claim(profile));
            Assert.Contains("running already", refusal.Message);
            // A player who starts the game twice reads this first, and knows no options.
            Assert.StartsWith("Tivane is already running.", PlayerMessage.TextFor(refusal));
        }
        // Claiming again proves that the first claim was released. This one is released at once
        // too, so that the file can be replaced below.
        ProgramFolders.Claim(profile).Dispose();
        var claim = Path.Combine(profile, "in-use");
        if (OperatingSystem.IsLinux())
        {
            // On Linux an administrator may write to read-only files, but not to this system file.
            File.Delete(claim);
            File.CreateSymbolicLink(claim, "/sys/kernel/notes");
        }
        else File.SetAttributes(claim, FileAttributes.ReadOnly);
        if (File.Exists(claim)) Assert.Contains("can't write", Assert.Throws<OptionException>(() => ProgramFolders.Claim(profile)).Message);
        // Windows refuses to delete a read-only file, which would make the deletion of the folder
        // fail.
        if (!OperatingSystem.IsLinux()) File.SetAttributes(claim, FileAttributes.Normal);
        Directory.Delete(profile, recursive: true);
    }
}
