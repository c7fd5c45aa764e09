/*
 * Checks that preferences survive damaged, blocked and unreadable files. A second `Preferences` on
 * the same storage shows what was really saved, while the first shows what applies in memory.
 */
namespace Tivane.Tests.Runtime;

public sealed class PreferencesTests : GameTest
{
    private string FilePath => Path.Combine(Loop.Storage.Folder, "preferences.json");

    [Fact]
    public void Preferences_are_saved_and_a_damaged_file_is_kept_under_another_name()
    {
        Loop.Preferences.Set("volume", "7");
        Assert.Equal("7", new Preferences(Loop.Storage).Get("volume"));
        // Cutting the last three characters leaves JSON without its end, so reading must fail and
        // the text must be kept as it was.
        var cut = File.ReadAllText(FilePath)[..^3];
        File.WriteAllText(FilePath, cut);
        var fresh = new Preferences(Loop.Storage);
        Assert.False(fresh.Has("volume"));
        Assert.Equal(cut, File.ReadAllText(FilePath + ".damaged"));
        fresh.Set("volume", "3");
        Assert.Equal("3", new Preferences(Loop.Storage).Get("volume"));
    }

    [Fact]
    public void A_preference_that_cannot_be_saved_still_applies_until_the_game_ends()
    {
        Loop.Preferences.Set("volume", "7");
        // A folder in the place of the ".new" file makes saving fail. The value changes in memory
        // with one warning, and the saved file keeps "7".
        Directory.CreateDirectory(FilePath + ".new");
        Loop.Preferences.Set("volume", "3");
        Assert.Equal("3", Loop.Preferences.Get("volume"));
        Assert.Equal(LogKind.Warning, Assert.Single(Entries).Kind);
        Assert.Equal("7", new Preferences(Loop.Storage).Get("volume"));

        Directory.Delete(FilePath + ".new");
        // Where a full disk can't be simulated, the test ends here with the checks already made.
        if (!FullDisk.TrySimulateAt(FilePath + ".new")) return;
        Loop.Preferences.Set("volume", "4");
        Assert.Equal("7", new Preferences(Loop.Storage).Get("volume"));
        Assert.Null(new FileInfo(FilePath + ".new").LinkTarget);
    }

    [Fact]
    public void An_unreadable_preferences_file_is_left_unchanged()
    {
        // A folder can't be read as a file, and it must neither be replaced nor moved away.
        Directory.CreateDirectory(FilePath);
        var preferences = new Preferences(Loop.Storage);
        preferences.Set("volume", "3");
        Assert.Equal("3", preferences.Get("volume"));
        Assert.True(Directory.Exists(FilePath));
    }
}
