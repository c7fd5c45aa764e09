/*
 * Plays a client against hosted packages and checks what it requests, which version of an asset it
 * gets, and what a broken answer or a broken cache leads to. A test sets up content with Install
 * and Publish, restarts the client with Start, and loads assets or scenes. Start leaves the cached
 * packages in place, so a second start shows what was kept. Server failures come from Instead,
 * which stays in force over restarts until it is cleared. TakeCalls returns the requests and
 * forgets them, so an assertion on it covers the time since the previous one.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Packages;

public sealed class PackageDeliveryTests : PackageTest
{
    [Fact]
    public void Only_new_and_changed_packages_are_downloaded()
    {
        // Must come before Start, which opens the built-in packages. The rules of the published
        // content make Tivane/Base built-in, which is why Tivane-Base is missing from the requests
        // below.
        Install();
        Start();
        Scene? page = null;
        Run(Service.LoadSceneAsync("Assets/Tivane/View/Page.scene", scene => page = scene));
        // Compares the textures by reference: the sprite loaded by its path and the one that the
        // scene reached through the template must share one loaded atlas.
        Assert.Same(Load<Sprite>("Tivane/Shared/Face/red.png")!.Texture, page!.Find("Page/Card")!.Get<Image>()!.Sprite!.Texture);
        Assert.Equal("hello", Load<TextAsset>("Tivane/Base/hello.txt")!.Text);
        // The packages are downloaded in parallel, so in any order. The built-in one isn't downloaded.
        Assert.Equal(["Tivane-Part", "Tivane-Shared", "Tivane-View", "index"], TakeCalls().Order(StringComparer.Ordinal));

        Start();
        Run(Service.LoadSceneAsync("Assets/Tivane/View/Page.scene", null));
        Assert.Equal(["index"], TakeCalls());

        // Changes the template alone. The blue sprite is already in Tivane-Shared, so of the
        // packages that the page needs, only Tivane-Part has to be downloaded again.
        Texts["Tivane/Part/Card.prefab"] = """<Object name="Card" size="10 10"><Image sprite="Tivane/Shared/Face/blue.png" /></Object>""";
        Texts["Tivane/Base/hello.txt"] = "good evening";
        Publish("1.1");
        Start();
        Run(Service.LoadSceneAsync("Assets/Tivane/View/Page.scene", scene => page = scene));
        // The atlas is 2 pixels wide and the blue face starts at pixel 1, so its left edge is 1 /
        // 2 = 0.5. The red one would give 0.
        Assert.Equal(0.5f, page.Find("Page/Card")!.Get<Image>()!.Sprite!.UvMin.X);
        Assert.Equal(["index", "Tivane-Part"], TakeCalls());
        // A built-in package is replaced only when its new version is requested explicitly, and downloaded only once.
        Assert.Equal("hello", Load<TextAsset>("Tivane/Base/hello.txt")!.Text);
        Run(Service.LoadAssetBundleFromNewVersion("Tivane-Base"));
        Run(Service.LoadAssetBundleFromNewVersion("Tivane-Base"));
        Assert.Equal("good evening", Load<TextAsset>("Tivane/Base/hello.txt")!.Text);
        Assert.Equal(["Tivane-Base"], TakeCalls());
        // After a restart the new version comes from the cache, so even the explicit request
        // downloads nothing.
        Start();
        Run(Service.LoadAssetBundleFromNewVersion("Tivane-Base"));
        Assert.Equal(["index"], TakeCalls());
    }

    /// <summary>
    /// The parameter names the package whose download fails: the one with the template or the one
    /// with the scene. The underscore added to it below ends the package name in a hosted file
    /// name. Without it, "Tivane-Base" would also match the files of Tivane-Base-Part.
    /// </summary>
    [Theory]
    [InlineData("Tivane-Base-Part")]
    [InlineData("Tivane-Base")]
    public void A_scene_never_mixes_old_and_new_versions_of_packages(string late)
    {
        // The built-in version of the page uses a template from another package.
        Texts["Tivane/Base/Page.scene"] = """<Scene><Object name="Page"><Use template="Tivane/Base/Part/Old.prefab" /></Object></Scene>""";
        Texts["Tivane/Base/Part/Old.prefab"] = """<Object name="Old" />""";
        // Replaces the version published by the constructor, so that Install copies a page that
        // uses Old.prefab.
        Publish("1.0");
        Install();
        // Version 1.1 no longer has the old template. An old page combined with the new template
        // package would therefore lack its "Old" object, and the assertions on Find would notice.
        Texts.Remove("Tivane/Base/Part/Old.prefab");
        Texts["Tivane/Base/Page.scene"] = """<Scene><Object name="Page"><Use template="Tivane/Base/Part/New.prefab" /></Object></Scene>""";
        Texts["Tivane/Base/Part/New.prefab"] = """<Object name="New" />""";
        Texts["Tivane/View/Page2.scene"] = """<Scene><Object name="Page2"><Use template="Tivane/Base/Part/New.prefab" /></Object></Scene>""";
        Publish("1.1");
        Start();
        Assert.NotNull(Open("Tivane/Base/Page.scene").Find("Page/Old"));
        Assert.Equal(["index"], TakeCalls());

        // The new version of Page.scene needs two packages. The download of one of them fails, so the scene must still open in its old version.
        Instead[late + "_"] = static _ => new("", 500);
        Run(Service.LoadAssetBundleFromNewVersion("Tivane-Base"));
        Assert.NotNull(Open("Tivane/Base/Page.scene").Find("Page/Old"));
        Scene? page = null;
        // Page2 isn't in the built-in content, so there is no old version to open instead. It
        // refers to Tivane-Base-Part and not to Tivane-Base, but must stay closed whichever of the
        // two has failed.
        Run(Service.LoadSceneAsync("Tivane/View/Page2.scene", scene => page = scene));
        Assert.Null(page);
        Assert.Contains(Entries, entry => entry.Kind == LogKind.Warning && entry.Text.Contains($"'{late}'"));
        // The server still fails here. The restarted client finds a part of the new version in its
        // cache and must not use it for the old page.
        Start();
        Assert.NotNull(Open("Tivane/Base/Page.scene").Find("Page/Old"));

        // The download works again. As soon as another page has fetched the missing package, all pages are new.
        Instead.Clear();
        // Drops the requests of the failed attempts and of the restart. What remains for the next
        // check is the one missing package, because the others were kept when they arrived.
        TakeCalls();
        Assert.NotNull(Open("Tivane/View/Page2.scene").Find("Page2/New"));
        Assert.Equal([late], TakeCalls());
        // The first pass checks the page in the same run as Page2, the later ones after a restart.
        // The lone request for the index shows that the new version then comes from the cache.
        for (var start = 0; start < 3; start++)
        {
            Assert.NotNull(Open("Tivane/Base/Page.scene").Find("Page/New"));
            Start();
            Assert.Equal(["index"], TakeCalls());
        }

        Scene Open(string path)
        {
            Scene? opened = null;
            Run(Service.LoadSceneAsync(path, scene => opened = scene));
            return opened!;
        }
    }

    [Fact]
    public void A_folder_in_place_of_a_cached_package_is_replaced_by_the_package()
    {
        Start();
        Load<TextAsset>("Tivane/Far/far.txt");
        var paths = Directory.GetFiles(CacheFolder);
        foreach (var path in paths)
        {
            File.Delete(path);
            // The inner folder makes the folder at the package's path non-empty, so deleting it
            // non-recursively would fail.
            Directory.CreateDirectory(Path.Combine(path, "inside"));
        }
        Start();
        Assert.Equal("far away", Load<TextAsset>("Tivane/Far/far.txt")!.Text);
        Assert.Null(ErrorText);
    }

    /// <param name="expected">A part of the expected message.</param>
    /// <param name="isShown">Whether the player sees the message, because they can do something about the failure. Otherwise it is only logged.</param>
    [Theory]
    [InlineData("torn", "", true)]
    [InlineData("full disk", "space", true)]
    [InlineData("short", "in place of", false)]
    [InlineData("status", "no good answer", false)]
    [InlineData("damaged", "damaged", false)]
    [InlineData("another", "another", false)]
    public void A_failed_package_download_leaves_no_file_and_succeeds_when_repeated(string failure, string expected, bool isShown)
    {
        Start();
        // A full disk is simulated at a local path, and the test ends early where that isn't
        // possible. NewPart itself takes number 0, so the download gets number 1. The other
        // failures alter the answer: "short" changes its length, "damaged" keeps the length but
        // inverts the last byte, and "another" is a well-formed package with different content.
        if (failure == "full disk")
        {
            // Puts the full disk at the path to which the next download will be written.
            if (!FullDisk.TrySimulateAt(Game.PackageCache.NewPart().Replace("0.part", "1.part.new"))) return;
        }
        else Instead["Tivane-Far"] = bytes => failure switch
        {
            "torn" => new(bytes, IsCutOff: true),
            "short" => new(bytes[..^1]),
            "damaged" => new([.. bytes[..^1], (byte)~bytes[^1]]),
            "another" => new(AssetPackage.Write([("Tivane/Far/far.txt", "FAR AWAY"u8.ToArray())])),
            _ => new("<html>Sorry</html>", 503),
        };
        // A list tells two outcomes apart: it stays empty if the callback isn't called, and holds
        // one null if it is called without an asset.
        var answers = new List<TextAsset?>();
        Run(Service.LoadAssetAsync<TextAsset>("Tivane/Far/far.txt", answers.Add));
        if (isShown)
        {
            Assert.Empty(answers);
            Assert.Contains("Tivane-Far", ErrorText);
            Assert.Contains(expected, ErrorText);
            Assert.Contains("Tivane-Far", File.ReadAllText(Path.Combine(Loop.Storage.Folder, "reports.log")));
        }
        else
        {
            Assert.Equal([null], answers);
            Assert.Null(ErrorText);
            Assert.Contains(Entries, entry => entry.Kind == LogKind.Warning && entry.Text.Contains("Tivane-Far") && entry.Text.Contains(expected));
        }
        Assert.Empty(Directory.GetFiles(CacheFolder));

        // No restart comes before the repeated load, so the failure must not be remembered for the
        // rest of the run.
        Instead.Clear();
        Assert.Equal("far away", Load<TextAsset>("Tivane/Far/far.txt")!.Text);
        Start();
        Assert.Equal("far away", Load<TextAsset>("Tivane/Far/far.txt")!.Text);
        Assert.Null(ErrorText);
    }

    [Theory]
    [InlineData("damaged")]
    [InlineData("missing")]
    [InlineData("torn")]
    [InlineData("no version")]
    public void A_damaged_or_missing_package_index_shows_an_error_and_is_loaded_at_the_next_start(string failure)
    {
        // "damaged" overwrites the end but keeps the length. "no version" can still be decrypted
        // and read, so it is the empty version that must make the client refuse it.
        Instead["index"] = bytes => failure switch
        {
            "damaged" => new([.. bytes[..^16], .. new byte[16]]),
            "missing" => new("Nothing here", 404),
            "no version" => new(WithoutVersion(bytes)),
            _ => new(bytes, IsCutOff: true),
        };
        Start();
        Assert.Contains("asset index", ErrorText);
        Assert.Equal("", Service.AssetVersion);
        Assert.Null(Load<TextAsset>("Tivane/Far/far.txt"));

        Instead.Clear();
        // The index is loaded by Start, so a working server alone wouldn't bring the packages
        // back.
        Start();
        Assert.Null(ErrorText);
        Assert.Equal("far away", Load<TextAsset>("Tivane/Far/far.txt")!.Text);
    }

    /// <summary>
    /// A negative place counts from the end, so -1 is the last byte. A length of int.MaxValue cuts
    /// the file off instead: (10, int.MaxValue) keeps the first 10 bytes.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(22, 2)]
    [InlineData(24, 4)]
    [InlineData(-1, 1)]
    [InlineData(10, int.MaxValue)]
    public void A_cached_package_that_is_damaged_anywhere_is_downloaded_again(int place, int length)
    {
        Start();
        Assert.NotNull(Load<TextAsset>("Tivane/Far/far.txt"));
        var file = Assert.Single(Directory.GetFiles(CacheFolder));
        var bytes = File.ReadAllBytes(file);
        if (length == int.MaxValue) bytes = bytes[..place];
        else bytes.AsSpan(place < 0 ? bytes.Length + place : place, length).Fill(0xfe);
        // Replaces the file instead of writing to it: the game has it open, and Windows doesn't allow writing to an open file.
        File.Delete(file);
        File.WriteAllBytes(file, bytes);
        Start();
        // Drops the request for the index, so that the last check sees the package alone.
        TakeCalls();
        Assert.Equal("far away", Load<TextAsset>("Tivane/Far/far.txt")!.Text);
        Assert.Equal(["Tivane-Far"], TakeCalls());
    }
}
