using QIR.CORVANTE;
using QIR.CORVANTE.AssetBundleBuilder;

namespace Tivane.Tests.Packs;

/// <summary>How much is still to be fetched, and the question before it.</summary>
public sealed class ResourceTests : PackTest
{
    private readonly List<string> calls = [];
    private CommonConfirmView.YesNoContext? question;

    public ResourceTests()
    {
        Files["Views/CommonConfirmView.scene"] = """<Scene><Object name="CommonConfirmView"><QuestionView /></Object></Scene>""";
        Sounds["Movie/Live/1.usm"] = new('x', (1 << 20) + (1 << 19));
        Publish("1.0");
        Install();
        Start();
        new SceneObject("Resources", Scene).Add<ResourceService>();
        Frames(3);
        ViewService.Instance.OnViewWillAdd += Remember;
    }

    [Fact]
    public void The_player_is_asked_only_when_something_is_missing()
    {
        Ask([], "movie-live-1", "unknown");
        Assert.Empty(calls);
        Assert.Equal(("Title019", "Title020", 1.5), (question!.TitleTextId, question.BodyTextId, question.BodyTextParameters![0]));
        question.OnYes!();
        question.OnNo!();
        Assert.Equal(["go", "stay"], calls);

        Run(Service.LoadVerdo("movie-live-1", downloadOnly: true));
        Ask([], "movie-live-1", "unknown");
        Assert.Null(question);
        Assert.Equal(["go", "stay", "go"], calls);
    }

    [Fact]
    public void What_came_with_the_application_counts_after_the_tutorial_s_first_part()
    {
        Run(Service.LoadEmbedIndex("index"));
        Ask([], "se-se");
        Assert.Null(question);
        UserService.Instance.StructCache.Set(new TutorialProgressStruct { TutorialProgress = TutorialProgress.LivePlay });
        Ask([], "se-se");
        // However little it is, nobody is asked about nothing.
        Assert.Equal(0.01, question!.BodyTextParameters![0]);
    }

    [Fact]
    public void A_package_counts_once_with_all_that_it_needs()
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
        Ask(["a", "b", "a"]);
        Assert.Equal(7.0, question!.BodyTextParameters![0]);
    }

    [Fact]
    public void A_screen_s_group_is_the_one_of_the_platform()
    {
        var provider = Open("""
            <Object name="All"><VerdoGroupLoader verdoPatterns="." /><HttpRequestHandler /><AssetBundleGroupLoader /></Object>
            <Object name="Few"><VerdoGroupLoader /><HttpRequestHandler /><AssetBundleGroupLoader /></Object>
            <Object name="Provider"><GroupLoaderProvider>
              <groupLoaders PlatformType="Ios" VerdoGroupLoader="#All" AssetBundleGroupLoader="#All" />
              <groupLoaders PlatformType="Android" VerdoGroupLoader="#Few" AssetBundleGroupLoader="#Few" />
            </GroupLoaderProvider></Object>
            """, "UI/Groups.scene").Find("Provider")!.Get<GroupLoaderProvider>()!;
        Assert.Equal(0, provider.GetDownloadSize());
        provider.SetVerdoNames(["movie-live-2"], ["-1$"]);
        var index = Service.VerdoIndex.Index;
        Assert.Equal(index["movie-live-1"].FileSize + index["movie-live-2"].FileSize, provider.GetDownloadSize());
        Run(Service.LoadVerdo("movie-live-1", downloadOnly: true));
        Assert.Equal(index["movie-live-2"].FileSize, provider.GetDownloadSize());
    }

    private void Ask(string[] packages, params string[] packs)
    {
        question = null;
        ResourceService.Instance.ConfirmIfAssetDownload(packages, packs, () => calls.Add("go"), () => calls.Add("stay"));
        Frames(5);
    }

    private System.Collections.IEnumerator Remember(ViewLoadContext context)
    {
        question = (CommonConfirmView.YesNoContext)context.Context!;
        yield break;
    }

    /// <summary>In place of the dialog, which has pictures.</summary>
    public sealed class QuestionView : TivaneViewBase;
}
