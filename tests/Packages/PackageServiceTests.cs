/*
 * Checks how the client handles packages around their download: finding assets through the index,
 * sharing sprites of an atlas, unloading, loading in groups, limiting the cache, and counting
 * progress. Tests that load packages call Start first, because it loads the index through which
 * assets are found. Load and Run advance frames until a routine has ended, while group loaders and
 * plain components are driven by explicit frames.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Packages;

public sealed class PackageServiceTests : PackageTest
{
    [Fact]
    public void A_package_download_continues_when_the_component_that_started_it_is_destroyed()
    {
        Start();
        TakeCalls();
        // The delay lets three frames pass and the cell be destroyed before the answer is
        // complete.
        Instead["Tivane-Far"] = bytes => new(bytes, Seconds: 0.2);
        var cell = new SceneObject("Cell", Scene).Add<Cell>();
        cell.StartStep(Service.LoadAssetAsync<TextAsset>("Tivane/Far/far.txt", null!));
        Frames(3);
        cell.Object.Destroy();
        Assert.Equal("far away", Load<TextAsset>("Tivane/Far/far.txt")!.Text);
        // A single request shows that the second load joined the running download instead of
        // starting another.
        Assert.Equal(["Tivane-Far"], TakeCalls());
    }

    [Fact]
    public void Assets_are_found_by_any_form_of_their_path_and_only_through_the_index()
    {
        Install();
        Start();
        Assert.Same(Load<TextAsset>("Tivane/Far/far.txt"), Load<TextAsset>("Assets/Tivane/Far/far.txt"));
        Assert.True(Service.IsExistAsset("Tivane/Far/far.txt"));
        Assert.False(Service.IsExistAsset("TivaneConfigProvider.asset"));
        // This asset is part of the program, not of a package.
        Assert.NotNull(Load<TextAsset>("TivaneConfigProvider"));
        Assert.Null(Load<TextAsset>("Tivane/Far/nothing.txt"));
        Assert.Null(Load<TextAsset>(""));
        // A scene's bare name is turned into its full path. An unknown name comes back unchanged.
        Assert.Equal("Assets/Tivane/View/Page.scene", Service.GetScenePath("Page"));
        Assert.Equal("Nobody", Service.GetScenePath("Nobody"));
        // Unlike the asynchronous load, this one doesn't fetch a package, and nothing in this test
        // has loaded Tivane-Part.
        Assert.Null(Service.LoadAsset<TextAsset>("Tivane/Part/Card.prefab"));

        // Tivane-Base is built in and was opened by Start, but without its entry in the index its
        // text can't be found.
        Service.AssetIndex.FileIndex.Clear();
        Assert.Null(Load<TextAsset>("Tivane/Base/hello.txt"));
    }

    [Fact]
    public void A_sprite_is_found_by_its_name_in_the_atlas_of_its_package()
    {
        Start();
        var atlas = Load<SpriteAtlas>("Tivane/Shared/Faces.spriteatlas")!;
        Assert.Equal(2, atlas.SpriteCount);
        Assert.Same(atlas.GetSprite("blue"), Load<Sprite>("Tivane/Shared/Face/blue.png"));
        Assert.Null(atlas.GetSprite("green"));

        var atlases = new SceneObject("Atlases", Scene).Add<SpriteAtlasService>();
        SpriteAtlas? found = null;
        atlases.LoadSpriteAtlas("Faces", given => found = given);
        Assert.Same(atlas, found);
        // Closes the package but leaves its objects alive. The callback must then be called with
        // null: if it weren't called, the variable would still hold the atlas from the first call.
        Service.Unload("Tivane-Shared", unloadAllLoadedObjects: false);
        atlases.LoadSpriteAtlas("Faces", given => found = given);
        Assert.Null(found);
        // The atlas keeps its texture, because images may still show its sprites.
        Assert.False(atlas.Texture.IsDisposed);
    }

    [Fact]
    public void Unloading_a_package_with_its_objects_frees_textures_and_unused_assets_are_collected()
    {
        Start();
        var texture = Load<Sprite>("Tivane/Shared/Face/red.png")!.Texture;
        // The local variable still refers to the texture, so this collection must leave it alone.
        // The unload with its objects below disposes of it regardless of such references.
        Run(AssetBundleHelper.UnloadUnusedAssets());
        Assert.Same(texture, Load<Sprite>("Tivane/Shared/Face/red.png")!.Texture);
        Service.Unload("Tivane-Shared", unloadAllLoadedObjects: true);
        Assert.True(texture.IsDisposed);

        // Gets a weak reference only, so nothing in this method keeps the asset alive during the
        // collection.
        var trace = LoadAndForget();
        Run(AssetBundleHelper.UnloadUnusedAssets());
        Assert.False(trace.TryGetTarget(out _));
        Assert.Equal("far away", Load<TextAsset>("Tivane/Far/far.txt")!.Text);
    }

    /// <summary>
    /// The group covers five packages. A 404 is a final answer and counts as finished, which gives
    /// 5. A torn download stays open, so the progress stops at 4 of 5, or 0.8.
    /// </summary>
    [Theory]
    [InlineData(true, 4)]
    [InlineData(false, 5)]
    public void A_group_of_packages_loads_dependencies_and_waits_for_interrupted_but_not_missing_downloads(bool isTorn, int most)
    {
        Install();
        Start();
        TakeCalls();
        Instead["Tivane-Far"] = _ => new("", 404, IsCutOff: isTorn);
        // "gone" isn't in the index: it stays in the list of names but is dropped from the
        // dependencies. The pattern "View" finds Tivane-View, which is already listed, and must
        // not add it twice.
        var group = Group("""assetBundleNames="Tivane-View gone" assetBubdlePatterns="View Far Base" isEmbedOrNewVersion="true" """);
        Assert.Equal(["Tivane-View", "gone", "Tivane-Far", "Tivane-Base"], group.GetAssetBundleNames());
        Assert.Equal(["Tivane-View", "Tivane-Part", "Tivane-Shared", "Tivane-Far", "Tivane-Base"], group.GetAssetBundleDependencyNames());
        Assert.Equal(["Tivane-Base"], group.GetCachedAssetBundleDependencyNames());
        group.Load();
        FramesUntil(() => group.TotalProgress == most);
        // The expected value has been reached. Further frames show that the torn download isn't
        // counted later.
        Frames(30);
        Assert.Equal(5, group.RequestCount);
        Assert.Equal(most, group.TotalProgress);
        Assert.Equal(most / 5f, group.Progress);
        if (isTorn) Assert.Contains("Tivane-Far", ErrorText);
        else Assert.Null(ErrorText);

        Instead.Clear();
        Start();
        group = Group("""assetBubdlePatterns="." """);
        group.Load();
        FramesUntil(() => group.TotalProgress == group.DownloadCount);
        // The wait above would also end at 0 of 0, so the count itself is checked: the pattern "."
        // fits all five packages.
        Assert.Equal(5, group.DownloadCount);
    }

    [Fact]
    public void A_package_counts_as_downloaded_only_after_its_check()
    {
        Start();
        Instead["Tivane-Far"] = static bytes => new([.. bytes[..^1], (byte)~bytes[^1]]);
        var group = Group("""assetBundleNames="Tivane-Far" """);
        group.Load();
        FramesUntil(() => group.TotalProgress == 1);
        // No frame runs between the wait and this line, so the failed check must already be known
        // when the progress counts the package.
        Assert.True(Service.GetLoader("Tivane-Far")!.IsFailed);
    }

    [Fact]
    public void The_package_cache_stays_below_its_limit_by_deleting_the_least_recently_used_packages()
    {
        Start();
        // The results don't matter. The loads bring the packages into the cache, where the write
        // time of a file tells when it was last used.
        foreach (var path in (string[])["Tivane/Shared/Face/red.png", "Tivane/Part/Card.prefab"]) Load<TextAsset>(path);
        var shared = Service.AssetIndex.Index["Tivane-Shared"];
        File.SetLastWriteTimeUtc(Game.PackageCache.PathOf(shared.Hash), DateTime.UtcNow.AddDays(-1));
        // Leaves room for exactly the four other packages. Tivane-Shared, dated back by a day, is
        // the one that has to go.
        Game.PackageCache.Limit = Service.AssetIndex.List.Sum(manifest => manifest.FileSize) - shared.FileSize;
        Load<TextAsset>("Tivane/Far/far.txt");
        Load<TextAsset>("Tivane/Base/hello.txt");
        Load<TextAsset>("Tivane/View/Page.scene");
        Assert.False(Game.PackageCache.Has(shared.Hash));
        Assert.Equal(4, Directory.GetFiles(CacheFolder).Length);
    }

    [Fact]
    public void Replaced_packages_are_found_even_if_the_cache_folder_is_named_like_a_partial_download()
    {
        // The folder name contains ".part", so a search for it in the whole path would take all
        // the files for partial downloads. Of the three files, 2 is in use and one is partial,
        // which leaves 1.
        var folder = Directory.CreateDirectory(Path.Combine(Loop.Storage.Folder, "j.parton")).FullName;
        var cache = new PackageCache(folder);
        foreach (var path in (string[])[cache.PathOf(1), cache.PathOf(2), cache.NewPart()]) File.WriteAllText(path, "");
        Assert.Equal([cache.PathOf(1)], cache.FindOthers([2]));
    }

    [Fact]
    public void The_loading_progress_of_a_screen_counts_the_finished_loading_steps()
    {
        var counter = new SceneObject("Counter", Scene).Add<LoadingGroupHandler>();
        Assert.Equal(0, counter.Value);
        Assert.Equal(0, counter.MaxValue);
        var isOver = false;
        // A routine without a wait ends within this call, so it is counted before any frame has
        // run.
        counter.StartLoadingCoroutine(Nothing());
        counter.StartLoadingCoroutine(Until(() => isOver));
        Assert.Equal(1, counter.Value);
        Assert.Equal(2, counter.MaxValue);
        isOver = true;
        Frames();
        Assert.Equal(counter.MaxValue, counter.Value);

        static System.Collections.IEnumerator Nothing()
        {
            yield break;
        }

        static System.Collections.IEnumerator Until(Func<bool> condition)
        {
            yield return Wait.Until(condition);
        }
    }

    /// <summary>
    /// If this were inlined, a temporary in the calling test could keep the asset alive, and the
    /// weak reference would never become empty.
    /// </summary>
    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    private WeakReference<TextAsset> LoadAndForget() => new(Load<TextAsset>("Tivane/Far/far.txt")!);

    /// <summary>
    /// The fields are inserted as attributes of the loader's element, so they must be spelled as
    /// the component expects.
    /// </summary>
    private AssetBundleGroupLoader Group(string fields) =>
        Open($"""<Object name="Group"><HttpRequestHandler /><AssetBundleGroupLoader {fields}/></Object>""", "UI/Group.scene")
            .Find("Group")!.Get<AssetBundleGroupLoader>()!;

    private sealed class Cell : Component;
}
