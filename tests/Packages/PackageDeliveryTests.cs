using QIR.CORVANTE;

namespace Tivane.Tests.Packages;

public sealed class PackageDeliveryTests : PackageTest
{
    [Fact]
    public void Only_what_is_new_is_fetched()
    {
        Install();
        Start();
        Scene? page = null;
        Run(Service.LoadSceneAsync("Assets/Tivane/View/Page.scene", scene => page = scene));
        Assert.Same(Load<Sprite>("Tivane/Shared/Face/red.png")!.Texture, page!.Find("Page/Card")!.Get<Image>()!.Sprite!.Texture);
        Assert.Equal("hello", Load<TextAsset>("Tivane/Base/hello.txt")!.Text);
        // They come side by side; what is built in never does.
        Assert.Equal(["Tivane-Part", "Tivane-Shared", "Tivane-View", "index"], TakeCalls().Order(StringComparer.Ordinal));

        Start();
        Run(Service.LoadSceneAsync("Assets/Tivane/View/Page.scene", null));
        Assert.Equal(["index"], TakeCalls());

        Texts["Tivane/Part/Card.prefab"] = """<Object name="Card" size="10 10"><Image sprite="Tivane/Shared/Face/blue.png" /></Object>""";
        Texts["Tivane/Base/hello.txt"] = "good evening";
        Publish("1.1");
        Start();
        Run(Service.LoadSceneAsync("Assets/Tivane/View/Page.scene", scene => page = scene));
        Assert.Equal(0.5f, page.Find("Page/Card")!.Get<Image>()!.Sprite!.UvMin.X);
        Assert.Equal(["index", "Tivane-Part"], TakeCalls());
        // Of the built-in ones, those are replaced that somebody asks for anew, and once.
        Assert.Equal("hello", Load<TextAsset>("Tivane/Base/hello.txt")!.Text);
        Run(Service.LoadAssetBundleFromNewVersion("Tivane-Base"));
        Run(Service.LoadAssetBundleFromNewVersion("Tivane-Base"));
        Assert.Equal("good evening", Load<TextAsset>("Tivane/Base/hello.txt")!.Text);
        Assert.Equal(["Tivane-Base"], TakeCalls());
        Start();
        Run(Service.LoadAssetBundleFromNewVersion("Tivane-Base"));
        Assert.Equal(["index"], TakeCalls());
    }

    [Theory]
    [InlineData("Tivane-Base-Part")]
    [InlineData("Tivane-Base")]
    public void Old_packages_and_new_ones_never_meet(string late)
    {
        // The built-in page and its greeting.
        Texts["Tivane/Base/Page.scene"] = """<Scene><Object name="Page"><Use template="Tivane/Base/Part/Old.prefab" /></Object></Scene>""";
        Texts["Tivane/Base/Part/Old.prefab"] = """<Object name="Old" />""";
        Publish("1.0");
        Install();
        Texts.Remove("Tivane/Base/Part/Old.prefab");
        Texts["Tivane/Base/Page.scene"] = """<Scene><Object name="Page"><Use template="Tivane/Base/Part/New.prefab" /></Object></Scene>""";
        Texts["Tivane/Base/Part/New.prefab"] = """<Object name="New" />""";
        Texts["Tivane/View/Page2.scene"] = """<Scene><Object name="Page2"><Use template="Tivane/Base/Part/New.prefab" /></Object></Scene>""";
        Publish("1.1");
        Start();
        Assert.NotNull(Open("Tivane/Base/Page.scene").Find("Page/Old"));
        Assert.Equal(["index"], TakeCalls());

        // Half of the new ones are here.
        Instead[late + "_"] = static _ => new("", 500);
        Run(Service.LoadAssetBundleFromNewVersion("Tivane-Base"));
        Assert.NotNull(Open("Tivane/Base/Page.scene").Find("Page/Old"));
        Scene? page = null;
        Run(Service.LoadSceneAsync("Tivane/View/Page2.scene", scene => page = scene));
        Assert.Null(page);
        Assert.Contains(Entries, entry => entry.Kind == LogKind.Warning && entry.Text.Contains($"'{late}'"));
        Start();
        Assert.NotNull(Open("Tivane/Base/Page.scene").Find("Page/Old"));

        // A new page brings the rest, at once for all.
        Instead.Clear();
        TakeCalls();
        Assert.NotNull(Open("Tivane/View/Page2.scene").Find("Page2/New"));
        Assert.Equal([late], TakeCalls());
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
    public void A_folder_in_place_of_a_package_makes_room_for_it()
    {
        Start();
        Load<TextAsset>("Tivane/Far/far.txt");
        var paths = Directory.GetFiles(CacheFolder);
        foreach (var path in paths)
        {
            File.Delete(path);
            Directory.CreateDirectory(Path.Combine(path, "inside"));
        }
        Start();
        Assert.Equal("far away", Load<TextAsset>("Tivane/Far/far.txt")!.Text);
        Assert.Null(ErrorText);
    }

    [Theory]
    [InlineData("torn", "", true)]
    [InlineData("full disk", "space", true)]
    [InlineData("short", "in place of", false)]
    [InlineData("status", "no good answer", false)]
    [InlineData("damaged", "damaged", false)]
    [InlineData("another", "another", false)]
    public void A_failed_download_leaves_nothing_behind_and_succeeds_the_next_time_and_the_player_hears_of_what_he_can_mend(string failure, string expected,
        bool isTold)
    {
        Start();
        if (failure == "full disk")
        {
            // The next download's place.
            if (!FullDisk.TryPut(Game.PackageCache.NewPart().Replace("0.part", "1.part.new"))) return;
        }
        else Instead["Tivane-Far"] = bytes => failure switch
        {
            "torn" => new(bytes, IsTorn: true),
            "short" => new(bytes[..^1]),
            "damaged" => new([.. bytes[..^1], (byte)~bytes[^1]]),
            "another" => new(AssetPackage.Write([("Tivane/Far/far.txt", "FAR AWAY"u8.ToArray())])),
            _ => new("<html>Sorry</html>", 503),
        };
        var answers = new List<TextAsset?>();
        Run(Service.LoadAssetAsync<TextAsset>("Tivane/Far/far.txt", answers.Add));
        if (isTold)
        {
            Assert.Empty(answers);
            Assert.Contains("Tivane-Far", ErrorText);
            Assert.Contains(expected, ErrorText);
            Assert.Contains("Tivane-Far", File.ReadAllText(Path.Combine(Loop.Storage.Folder, "reports.log")));
            TakeFailure();
        }
        else
        {
            Assert.Equal([null], answers);
            Assert.Null(ErrorText);
            Assert.Contains(Entries, entry => entry.Kind == LogKind.Warning && entry.Text.Contains("Tivane-Far") && entry.Text.Contains(expected));
        }
        Assert.Empty(Directory.GetFiles(CacheFolder));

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
    public void A_bad_index_is_told_at_once_and_the_next_start_succeeds(string failure)
    {
        Instead["index"] = bytes => failure switch
        {
            "damaged" => new([.. bytes[..^16], .. new byte[16]]),
            "missing" => new("Nothing here", 404),
            "no version" => new(WithoutVersion(bytes)),
            _ => new(bytes, IsTorn: true),
        };
        Start();
        Assert.Contains("asset index", ErrorText);
        Assert.Equal("", Service.AssetVersion);
        Assert.Null(Load<TextAsset>("Tivane/Far/far.txt"));
        TakeFailure();

        Instead.Clear();
        Start();
        Assert.Null(ErrorText);
        Assert.Equal("far away", Load<TextAsset>("Tivane/Far/far.txt")!.Text);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(22, 2)]
    [InlineData(24, 4)]
    [InlineData(-1, 1)]
    [InlineData(10, int.MaxValue)]
    public void A_copy_in_the_cache_that_is_damaged_anywhere_is_fetched_again(int place, int length)
    {
        Start();
        Assert.NotNull(Load<TextAsset>("Tivane/Far/far.txt"));
        var file = Assert.Single(Directory.GetFiles(CacheFolder));
        var bytes = File.ReadAllBytes(file);
        if (length == int.MaxValue) bytes = bytes[..place];
        else bytes.AsSpan(place < 0 ? bytes.Length + place : place, length).Fill(0xfe);
        // The game still reads it, and Windows lets nobody write into a file that is read.
        File.Delete(file);
        File.WriteAllBytes(file, bytes);
        Start();
        TakeCalls();
        Assert.Equal("far away", Load<TextAsset>("Tivane/Far/far.txt")!.Text);
        Assert.Equal(["Tivane-Far"], TakeCalls());
    }
}
