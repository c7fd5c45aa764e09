using QIR.CORVANTE;
using Tivane.Desktop;

namespace Tivane.Tests.Packages;

/// <summary>A client that has the game's content, and a server that gets a newer version of it.</summary>
public sealed class ContentUpdateTests : PlayedGame
{
    private const string Title = "Tivane/View/Title/TitleView.scene", Home = "Tivane/View/Home/HomeView.scene",
        Board = "Tivane/View/IdolMenu/Training/IdolMenuTrainingBoardView.scene";

    private static long EffectLength => Game.Sound.Sheets.Find("Se/Se.acb")!.LengthOf("660000002") * Sound.Rate / 1000;

    [Fact]
    public void A_content_update_is_downloaded_once_and_later_starts_show_it_from_the_title_on()
    {
        GoHome();
        Publish("1.1", "New season");
        for (var start = 1; start <= 4; start++)
        {
            TakeRequests();
            Restart();
            GoToTitle();
            // At the first start the title screen is still the old one, because the update is downloaded after it.
            Assert.Equal(start > 1, HasGarland<TitleView>());
            Assert.Equal(["/environment", "/content/AssetBundle/Android/index", "/content/Pack/Android/index"], TakeRequests());
            Assert.Equal(start == 1, GoOnHome());
            Driver.Expect("\"New season\"");
            Assert.InRange(EffectLength, 1200, 1234);
        }
        Publish("1.2", "Next season");
        Restart();
        GoToTitle();
        Assert.True(GoOnHome());
        Driver.Expect("\"Next season\"");
    }

    [Theory]
    [InlineData("drop", "AssetBundle/Android/Tivane-Common-Prefab")]
    [InlineData("cut", "Pack/Android/se-se")]
    public void After_an_interrupted_update_the_title_still_works_and_the_update_continues_from_there(string fault, string path)
    {
        GoHome();
        Publish("1.1", "New season");
        Restart();
        GoToTitle();
        Server.Switches.Set($"{fault} {path}");
        Driver.Tap("TitleView/Touch");
        Driver.View(nameof(CommonConfirmView));
        Driver.Tap("\"Yes\"");
        Until(static () => ErrorService.Instance.IsShow);
        // Everything that needs the lost download fails as well, some of it a little later.
        Driver.Wait(0.5);
        Entries.Clear();
        Restart(() => Driver.Tap("\"Start Again\""));
        GoToTitle();
        Server.Switches.Set("normal");
        Assert.True(GoOnHome());
        Driver.Expect("\"New season\"");

        // Damages two downloaded files. As long as the server can't send them again, the client must show the old title screen. Later it downloads
        // them.
        Damage(Game.PackageCache.PathOf(AssetBundleService.Instance.AssetIndex.Index["Tivane-Common-Prefab"].Hash));
        Damage(BindoraHelper.GetVerdoInstallPath(BindoraService.Instance.VerdoIndex.Index["se-se"].FileName)!);
        Server.Switches.Set("drop Android/Tivane");
        Restart();
        GoToTitle();
        Assert.False(HasGarland<TitleView>());
        Server.Switches.Set("normal");
        Assert.True(GoOnHome());
        Driver.Expect("\"New season\"");
        Restart();
        GoToTitle();
        Assert.True(HasGarland<TitleView>());
        Assert.InRange(EffectLength, 1200, 1234);
    }

    /// <summary>The client was started before the new version was published, and the server no longer has the old files.</summary>
    [Fact]
    public void A_screen_that_was_updated_on_the_server_during_play_opens_after_a_restart()
    {
        GoHome();
        Publish("1.1", "New season", Board);
        TakeRequests();
        ViewService.Instance.ChangeView(new IdolMenuTrainingBoardView.Context());
        Until(static () => ErrorService.Instance.IsShow);
        Assert.DoesNotContain("training/get", TakeRequests("/api/"));
        Entries.Clear();
        RestartAfterError();
        Driver.Open(nameof(IdolMenuTrainingBoardView));
        Driver.Expect("\"New season\"");
    }

    [Fact]
    public void Downloading_all_data_fetches_as_many_bytes_as_the_dialog_said()
    {
        GoHome();
        Driver.Tap("Bar/Menu");
        Driver.View(nameof(HeaderMenuPopupView));
        Driver.Tap("Entries/Options");
        Driver.View("OptionPopupView");
        double asked = 0;
        ViewService.Instance.OnViewWillAdd += Remember;
        Driver.Tap("Download");
        Driver.View(nameof(CommonConfirmView));
        Server.Requests.Clear();
        Driver.Tap("\"Yes\"");
        Driver.View(nameof(DownloadView));
        WaitForDownload();
        var fetched = Server.Requests.All.Where(static request => request.Path.StartsWith("/content/"))
            .Sum(static request => new FileInfo(Path.Combine(ProgramFolders.Delivery, request.Path["/content/".Length..])).Length);
        Assert.Equal([],
            AssetBundleService.Instance.AssetIndex.List.Where(static package => package.Name.StartsWith("Tivane-Card")
                && !AssetBundleHelper.IsUsable(package, isEmbedOrNewVersion: true)).Select(static package => package.Name));
        Assert.True(asked > 0);
        Assert.Equal(asked, fetched / 1048576.0, 0.01);

        System.Collections.IEnumerator Remember(ViewLoadContext context)
        {
            if (context.Context is CommonConfirmView.YesNoContext question) asked = (double)question.BodyTextParameters![0]!;
            yield break;
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_the_cache_was_cleared_everything_is_downloaded_again(bool isAtHome)
    {
        GoHome();
        if (isAtHome)
        {
            Driver.Tap("Bar/Menu");
            Driver.View(nameof(HeaderMenuPopupView));
            Driver.Tap("Entries/CacheClear");
        }
        else
        {
            Restart();
            GoToTitle();
            Driver.Tap("CacheClear");
        }
        Driver.View(nameof(CacheClearConfirmationPopupView));
        Driver.Tap("Decide");
        Driver.View(nameof(CommonConfirmView));
        var started = Bootstrap.Instance;
        Driver.Tap("\"OK\"");
        GoToTitle();
        // On the title screen the game goes on without a restart.
        Assert.Equal(isAtHome, started != Bootstrap.Instance);
        GoToDownload();
        Driver.Home();
        Restart();
        GoToTitle();
        Assert.Equal(0, ViewService.Instance.GetView<TitleView>()!.Object.GetAllBelow<GroupLoaderProvider>().Single().GetDownloadSize());
    }

    /// <summary>The game can return to the title without a restart. Then the packages stay loaded, and aren't downloaded again.</summary>
    [Fact]
    public void After_the_cache_was_cleared_packages_that_are_still_loaded_cause_no_error()
    {
        GoHome();
        Driver.Open(nameof(TitleView));
        Assert.Empty(CacheClearHelper.CacheClear());
        GoToDownload();
        WaitForDownload();
        GoHome();
    }

    private static void Damage(string file)
    {
        var bytes = File.ReadAllBytes(file);
        bytes[^1]++;
        // Replaces the file instead of writing to it: the game has it open, and Windows doesn't allow writing to an open file.
        File.Delete(file);
        File.WriteAllBytes(file, bytes);
    }

    private void Publish(string version, string motto, params string[] views)
    {
        var next = new NextVersion(Path.Combine(Loop.Storage.Folder, version));
        foreach (var view in views.Length > 0 ? views : [Title, Home]) next.Decorate(view, motto);
        Server.Switches.Set($"content {next.Publish(version)}");
    }

    private static bool HasGarland<T>() where T : ViewService.ViewBase =>
        ViewService.Instance.GetView<T>()!.Object.GetAllBelow<StandardText>().Any(static text => text.Name == "Motto");

    /// <summary>Goes to the home screen. Returns whether the client has downloaded any content on the way.</summary>
    private bool GoOnHome()
    {
        TakeRequests();
        GoHome();
        return Array.Exists(TakeRequests(), static path => path.StartsWith("/content"));
    }
}
