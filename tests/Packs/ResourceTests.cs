/*
 * Checks how many megabytes the player is told are missing, and when the question appears at all.
 * The constructor publishes a movie of 1.5 MiB, installs the built-in packs, starts the client and
 * adds the service that asks. Remember catches the context of each dialog before it is shown, so a
 * test can read its texts and answer by calling OnYes or OnNo itself. Ask makes one request, and
 * calls collects the answers over the whole test.
 */
using QIR.CORVANTE;
using QIR.CORVANTE.AssetBundleBuilder;

namespace Tivane.Tests.Packs;

/// <summary>The size of missing downloads, and the dialog that asks the player before they start.</summary>
public sealed class ResourceTests : PackTest
{
    private readonly List<string> calls = [];
    /// <summary>
    /// The context of the dialog that the last Ask has opened, or null if it opened none.
    /// </summary>
    private CommonConfirmView.YesNoContext? question;

    public ResourceTests()
    {
        Files["Views/CommonConfirmView.scene"] = """<Scene><Object name="CommonConfirmView"><QuestionView /></Object></Scene>""";
        Sounds["Movie/Live/1.usm"] = new('x', (1 << 20) + (1 << 19));
        // The base constructor has already published the short movie, so the packs must be built
        // again with the long one before Install copies them and Start loads their index.
        Publish("1.0");
        Install();
        Start();
        new SceneObject("Resources", Scene).Add<ResourceService>();
        Frames(3);
        ViewService.Instance.OnViewWillAdd += Remember;
    }

    [Fact]
    public void The_player_is_asked_before_a_download_only_if_something_is_missing()
    {
        // "unknown" is in no index and adds nothing to the size: the question names the 1.5 MiB of
        // the movie alone. Neither callback runs until the player answers.
        Ask([], "movie-live-1", "unknown");
        Assert.Empty(calls);
        Assert.Equal("Title019", question!.TitleTextId);
        Assert.Equal("Title020", question.BodyTextId);
        Assert.Equal(1.5, question.BodyTextParameters![0]);
        question.OnYes!();
        question.OnNo!();
        Assert.Equal(["go", "stay"], calls);

        Run(Service.LoadVerdo("movie-live-1", downloadOnly: true));
        // With the movie in the cache nothing is missing, so the action goes ahead without a
        // dialog; the unknown pack does not cause one either.
        Ask([], "movie-live-1", "unknown");
        Assert.Null(question);
        Assert.Equal(["go", "stay", "go"], calls);
    }

    [Fact]
    public void Built_in_packs_have_to_be_downloaded_only_in_the_first_part_of_the_tutorial()
    {
        Run(Service.LoadEmbedIndex("index"));
        Ask([], "se-se");
        Assert.Null(question);
        // The same pack that needed no question a moment ago needs one at this stage of the
        // tutorial.
        UserService.Instance.StructCache.Set(new TutorialProgressStruct { TutorialProgress = TutorialProgress.LivePlay });
        Ask([], "se-se");
        // The pack has only a few bytes.
        Assert.Equal(0.0, question!.BodyTextParameters![0]);
    }

    [Fact]
    public void The_download_size_includes_each_package_and_its_dependencies_once()
    {
        var index = new AssetIndex
        {
            Version = "1.0",
            List =
            [
                new() { Name = "a", Hash = 1, Dependencies = ["c"], FileSize = 1 << 20 },
                new() { Name = "b", Hash = 2, Dependencies = ["c", "a"], FileSize = 2 << 20 },
                new() { Name = "c", Hash = 3, FileSize = 4 << 20 },
            ],
        };
        index.BuildIndex();
        AssetBundleService.Instance.AssetIndex.JoinAssetIndex(index);
        // Package a is asked for twice and is also a dependency of b, and c is a dependency of
        // both. Each counts once: 1 + 2 + 4 = 7 MiB.
        Ask(["a", "b", "a"]);
        Assert.Equal(7.0, question!.BodyTextParameters![0]);
    }

    [Fact]
    public void The_download_size_of_a_screen_is_that_of_the_current_platforms_groups()
    {
        var provider = Open("""
            <Object name="All"><VerdoGroupLoader verdoPatterns="." /><HttpRequestHandler /><AssetBundleGroupLoader /></Object>
            <Object name="Few"><VerdoGroupLoader /><HttpRequestHandler /><AssetBundleGroupLoader /></Object>
            <Object name="Provider"><GroupLoaderProvider>
              <groupLoaders PlatformType="Ios" VerdoGroupLoader="#All" AssetBundleGroupLoader="#All" />
              <groupLoaders PlatformType="Android" VerdoGroupLoader="#Few" AssetBundleGroupLoader="#Few" />
            </GroupLoaderProvider></Object>
            """, "UI/Groups.scene").Find("Provider")!.Get<GroupLoaderProvider>()!;
        // The Android entry points to the empty group Few. Had the group All been used, whose
        // pattern matches every pack, the size would not be 0.
        Assert.Equal(0, provider.GetDownloadSize());
        // The first list holds names and the second patterns. "-1$" matches only movie-live-1, so
        // the group now has both movies.
        provider.SetVerdoNames(["movie-live-2"], ["-1$"]);
        var index = Service.VerdoIndex.Index;
        Assert.Equal(index["movie-live-1"].FileSize + index["movie-live-2"].FileSize, provider.GetDownloadSize());
        Run(Service.LoadVerdo("movie-live-1", downloadOnly: true));
        Assert.Equal(index["movie-live-2"].FileSize, provider.GetDownloadSize());
    }

    /// <summary>
    /// Clears the question first, so that a null afterwards means that this request opened no
    /// dialog, and then gives the service five frames to open one.
    /// </summary>
    private void Ask(string[] packages, params string[] packs)
    {
        question = null;
        ResourceService.Instance.ConfirmIfAssetDownload(packages, packs, () => calls.Add("go"), () => calls.Add("stay"));
        Frames(5);
    }

    /// <summary>
    /// Only reads the context and ends at once, without holding up the view that is about to be
    /// added.
    /// </summary>
    private System.Collections.IEnumerator Remember(ViewLoadContext context)
    {
        question = (CommonConfirmView.YesNoContext)context.Context!;
        yield break;
    }

    /// <summary>Takes the place of the real dialog, whose assets this test doesn't have.</summary>
    public sealed class QuestionView : TivaneViewBase;
}
