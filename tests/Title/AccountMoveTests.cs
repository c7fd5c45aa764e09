/*
 * Runs the real game as separate processes against one server in this process, and moves an
 * account by means of a screenshot of its transfer code. The scripts build on each other: OpenLink
 * opens the view, PickCode reads the code from the picture folder, and ChooseHis enters the right
 * password and selects the other account. Play runs a script for a device, whose profile folder
 * keeps its login between runs. The old device has to run first, because its script takes the
 * picture that the others read.
 */
using System.Diagnostics;
using Tivane.Desktop;
using Tivane.SampleServer;

namespace Tivane.Tests.Title;

/// <summary>Tests moving an account between two devices: two processes with the game, which use the same server.</summary>
public sealed class AccountMoveTests : IDisposable
{
    /// <summary>
    /// The empty last line gives the script a final line break. Without it, the next command would
    /// be appended to the last one when scripts are joined.
    /// </summary>
    private const string OpenLink = """
        home
        tap Bar/Menu
        view HeaderMenuPopupView
        tap Entries/Link
        view DataLinkageView

        """;

    private const string PickCode = OpenLink + """
        tap Read
        expect Library
        tap Library
        view ImagePickerView
        tap Items/0
        expect Password/Lines/Field
        tap Password/Lines/Field

        """;

    /// <summary>
    /// Robin is the account of the new device and Goldfinch that of the old one.
    /// </summary>
    private const string ChooseHis = PickCode + """
        type "secret melody"
        tap Buttons/Next
        expect "Robin"
        tap Row/Source
        expect Buttons/Link
        expect "Goldfinch"
        expect Lines/Warning
        tap Buttons/Link

        """;

    private readonly string folder = Directory.CreateTempSubdirectory("tivane-move-").FullName;
    private readonly GameServer server;

    public AccountMoveTests()
    {
        Directory.CreateDirectory(Pictures);
        server = new(new()
        {
            Clock = new ManualClock(),
            IsClockManual = true,
            StateFolder = Path.Combine(folder, "server"),
            ContentFolder = ProgramFolders.Content,
            DownloadFolder = ProgramFolders.Delivery,
        });
        KnownContent.Use(server.Master);
        _ = server.Start();
    }

    private string Pictures => Path.Combine(folder, "pictures");

    public void Dispose()
    {
        // The server keeps its state inside the folder, so it must stop before the folder is
        // deleted.
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void An_account_can_be_moved_to_another_device_and_a_lost_reply_changes_no_account()
    {
        // The switch determines the account that a new device gets, so it is set before the first
        // run of each device. The old device remains Goldfinch after the later change.
        server.Switches.Set("player rich");
        Play("old", OpenLink + $"""
            tap Generate
            expect Password/Lines/Field
            tap Password/Lines/Field
            type "secret melody"
            tap Buttons/Next
            expect Code/Paper
            wait 0.5
            shot {Path.Combine(Pictures, "code.png")}
            """);

        server.Switches.Set("player regular");
        // A wrong password closes the view and leaves the device with its own account.
        Play("new", PickCode + """
            type "secret malady"
            tap Buttons/Next
            view CommonConfirmView
            tap CommonConfirmView/Popup/Fit/Frame/Buttons/BlueButton
            expect no DataLinkageView
            expect "Robin"
            """);

        // The server's answer to the selection gets lost. Afterwards the old device must still
        // have its account.
        server.Switches.Set("lose linkage/select");
        Play("new", ChooseHis + "expect ErrorPopup");
        server.Switches.Set("normal");
        Play("old", "home\nexpect \"Goldfinch\"");

        // Uses the same picture again, so this also shows that the failed attempt hasn't used up
        // the code.
        Play("new", ChooseHis + """
            view CommonConfirmView
            tap CommonConfirmView/Popup/Fit/Frame/Buttons/YellowButton
            view TitleView 30
            home
            expect "Goldfinch"
            expect "9,020,000"
            """);
        // A new process knows only what the profile folder contains, so the new login must have
        // been saved there.
        Play("new", "home\nexpect \"Goldfinch\"");
    }

    /// <summary>
    /// The same device name continues with the same account. The script file can be overwritten
    /// each time, because the method returns only after the game has ended.
    /// </summary>
    private void Play(string device, string run)
    {
        var file = Path.Combine(folder, "moves.run");
        File.WriteAllText(file, run);
        using var game = Process.Start(new ProcessStartInfo("dotnet",
        [
            Path.Combine(AppContext.BaseDirectory, "Tivane.dll"), "--headless", "--fast", "--environment", server.EnvironmentUrl,
            "--profile", Path.Combine(folder, device), "--pictures", Pictures, "--run", file,
        ]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        // The game's output must be read here. Otherwise it would appear in the output of this process, from which the test results are read.
        var output = game.StandardOutput.ReadToEndAsync();
        // Both streams are read at the same time. If one were read to its end first, the game
        // could block on the full pipe of the other.
        var errors = game.StandardError.ReadToEnd();
        game.WaitForExit();
        Assert.True(game.ExitCode == 0, $"{errors}\n{output.Result}");
    }
}
