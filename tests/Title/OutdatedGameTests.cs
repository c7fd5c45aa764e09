/*
 * Checks how a game that reports version 0.0.1 behaves when the server has no content for it and
 * after content has been published for it. One test walks from the title through the terms to the
 * update pop-up. The other downloads a version made by Publish, withdraws it, publishes a changed
 * one and compares the cached files that Downloads lists.
 */
using Tivane.Desktop;
using Tivane.Tests.Packages;

namespace Tivane.Tests.Title;

/// <summary>A game of a version for which the server usually has no content.</summary>
public sealed class OutdatedGameTests() : PlayedGame(version: "0.0.1")
{
    [Fact]
    public void A_game_without_content_on_the_server_opens_its_title_and_asks_the_player_to_update()
    {
        GoToTitle();
        Driver.Tap("TitleView/Touch");
        Driver.View(nameof(TitleTosView));
        Driver.Tap("Accept");
        Driver.Tap("Agree");
        Driver.View(nameof(UpdateRequiredPopupView));
        Driver.Wait(0.5);
        Driver.Tap("Decide");
        Driver.Expect("\"Get the New Version\"");
        Driver.ExpectNoError();
    }

    [Fact]
    public void A_game_that_must_be_updated_keeps_its_downloads_and_then_gets_only_what_has_changed()
    {
        Publish("1.0");
        GoHome();
        var files = Downloads();

        // The server goes back to the delivery folder, where this version finds nothing. The terms
        // don't come up again, because GoHome has already passed them.
        Server.Switches.Set($"content {ProgramFolders.Delivery}");
        Restart();
        GoToTitle();
        Driver.Tap("TitleView/Touch");
        Driver.View(nameof(UpdateRequiredPopupView));
        Assert.Equal(files, Downloads());

        Publish("1.1", "Tivane/View/Event/EventRewardListView.scene");
        Restart();
        GoToTitle();
        TakeRequests();
        GoToDownload();
        WaitForDownload();
        Assert.Equal(["AssetBundle/Android/Tivane-View-Event", "Pack/Android/se-se"], TakeRequests("/content/"));
        // Only the old version of the changed package has been deleted.
        Assert.Single(files.Except(Downloads()));
    }

    /// <summary>The paths of all files that have been downloaded completely.</summary>
    private string[] Downloads() =>
        [.. Directory.GetFiles(Loop.Storage.CacheFolder, "*", SearchOption.AllDirectories)
            .Where(static file => Path.GetExtension(file) is "" or ".verdo").Order()];

    private void Publish(string version, params string[] changed)
    {
        // GameVersion must be the version of the running game, or the update pop-up would come
        // instead of a download. The added line break is enough to make a changed file differ from
        // the published one.
        var next = new NextVersion(Path.Combine(Loop.Storage.Folder, version)) { GameVersion = Loop.Options.Version };
        foreach (var path in changed) next.Texts[path] = File.ReadAllText(Path.Combine(ProgramFolders.Content, path)) + "\n";
        Server.Switches.Set($"content {next.Publish(version)}");
    }
}
