/*
 * Drives the game through its screens against the test server and checks the stretch from start-up
 * to the home screen, with refusals, faults, required updates and restarts. A typical test reaches
 * a known state with GoToTitle or GoHome, sets a fault through Server.Switches, goes on with Tap
 * and Agree or with Driver.Home, and then checks views, requests or log entries. A fault has to be
 * set before the step that sends the request in question. MeetsError turns a walk home that may
 * break off into a yes or no for the test that lets one request after another fail.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Title;

/// <summary>From the start-up scene to the home screen, as a player goes, on the built content and the sample Server.</summary>
public sealed class RoadTests : PlayedGame
{
    [Fact]
    public void The_title_needs_no_download_and_the_terms_are_asked_once()
    {
        GoToTitle();
        Assert.Equal(["/environment", "/content/AssetBundle/Android/index", "/content/Pack/Android/index"], TakeRequests());
        Driver.Home();
        // The comparison stops after three requests, because those that follow depend on the
        // content to be downloaded.
        Assert.Equal(["/api/account/create", "/api/account/login", "/api/data/update"], TakeRequests()[..3]);
        Restart();
        GoToTitle();
        // Empties the list of requests. Otherwise those for the environment and the indexes would
        // stand before the login in the next comparison.
        TakeRequests();
        Driver.Home();
        Assert.Equal(["/api/account/login", "/api/data/update"], TakeRequests()[..2]);
    }

    [Fact]
    public void Developers_choose_their_server_before_the_game_knows_of_any_package()
    {
        using var list = new WebServer(Clock)
        {
            Answer = _ => new($$"""{"Environments":[{"Environment":"Nowhere","BaseUrl":"","AssetUrl":""},{"Environment":"Here","BaseUrl":"{{Server.Url}}","AssetUrl":"{{Server.Url}}content"}]}"""),
        };
        // The callback changes the configuration at the moment the game asks for the address of
        // the list, so the selection is on before the list is read. Of the two entries, just
        // "Here" has addresses, so the title can open only if the choice is really used.
        BootstrapKernel.ChooseEnvironmentUrl = _ =>
        {
            (ConfigService.Instance.Config.TargetEnvironment, ConfigService.Instance.Config.UseEnvironmentSelect) = ("", true);
            return list.Url;
        };
        Driver.View(nameof(DebugEnvironmentSelectView), 20);
        Driver.Tap("\"Here\"");
        GoToTitle();
    }

    [Fact]
    public void Whoever_greets_the_player_moves_her_mouth()
    {
        Driver.View(nameof(TitleView), 20);
        var mouths =
            ViewService.Instance.GetView<TitleView>()!.Object.GetAllBelow<Image>(includeInactive: true).Where(static image => image.Name == "Mouth").ToArray();
        var shapes = new HashSet<Sprite>();
        // The set collects the different sprites of the visible mouths over time. A mouth that
        // stands still adds one sprite however long it is watched, so more than two prove a
        // movement.
        Until(() =>
        {
            shapes.UnionWith(mouths.Where(static mouth => mouth.Object.IsActive).Select(static mouth => mouth.Sprite!));
            return shapes.Count > 2;
        });
        // Splits the voice cues, without those of cards and radio, into two groups of cue names:
        // true holds the daily greetings, false the other lines. Each group is checked for being
        // non-empty first, since a check for missing files would pass on an empty group.
        var lines = BindoraService.Instance.VerdoIndex.CueIndex.Where(static cue => cue.Value.StartsWith("Voice/") && !cue.Value.StartsWith("Voice/Card/")
            && !cue.Value.StartsWith("Voice/Radio/")).ToLookup(static cue => cue.Value.StartsWith("Voice/Greeting/"), static cue => cue.Key);
        Assert.NotEmpty(lines[false]);
        Assert.DoesNotContain(lines[false], static line => SoundHelper.GetLypSyncPathByCueName(line) is null);
        // The mouths of the daily greetings lie with an idol's other lines.
        Assert.NotEmpty(lines[true]);
        // The characters at positions 3 and 4 of the cue name are the number that the path is
        // built from. With "07" there, the path is asked for with 7.
        Assert.DoesNotContain(lines[true],
            static line => !AssetBundleService.Instance.IsExistAsset(PathHelper.SystemVoiceLipSyncPath(int.Parse(line[3..5]), line)));
    }

    [Fact]
    public void The_terms_can_be_read_before_they_are_accepted()
    {
        GoToTitle();
        Tap();
        Driver.View(nameof(TitleTosView));
        Driver.Tap("Read");
        Driver.View(nameof(WebView));
        Driver.Wait(1);
        Driver.Expect("\"Terms of Service\"");
        Driver.Tap("\"Close\"");
        Driver.View(nameof(TitleTosView));
    }

    [Fact]
    public void A_refusal_leaves_a_title_that_can_be_tapped_again()
    {
        GoToTitle();
        Tap();
        Driver.View(nameof(TitleTosView));
        // The button can't be used until "Accept" has been tapped, which is why Agree taps the two
        // in this order.
        Assert.False(ViewService.Instance.GetView<TitleTosView>()!.Object.GetAllBelow<StandardButton>()
            .First(static button => button.Name == "Agree").Interactable);
        Driver.Tap("Disagree");
        Driver.View(nameof(TitleView));
        Driver.Expect("Fit/Start");
        Assert.DoesNotContain(Server.Requests.All, static request => request.Path.StartsWith("/api"));
        // The second refusal comes one step later, at the question after the terms. The title has
        // to be usable after it too, which the walk home at the end proves.
        Tap();
        Agree();
        Driver.View(nameof(CommonConfirmView));
        Driver.Tap("\"No\"");
        Driver.View(nameof(TitleView));
        Driver.Expect("Fit/Start");
        Driver.Home();
    }

    [Fact]
    public void A_slow_server_lights_the_indicator_and_the_road_goes_on()
    {
        GoToTitle();
        // The reply is held back longer than the wait of 4 below, so the indicator is checked
        // while the request is still open. It is checked again one second after the next view has
        // come.
        Server.Switches.Set("slow 5 data/update");
        Tap();
        Agree();
        var indicator =
            LoadingService.Instance.Object.GetAllBelow<Animator>(includeInactive: true).First(static animator => animator.Name == "ShortLoading").Object;
        Driver.Wait(4);
        Assert.True(indicator.IsActive);
        // Nobody is asked for a tap that he has given.
        Assert.DoesNotContain(ViewService.Instance.GetView<TitleView>()!.Object.GetAllBelow<StandardText>(), static text => text.Name == "Start");
        Driver.View(nameof(CommonConfirmView));
        Driver.Wait(1);
        Assert.False(indicator.IsActive);
    }

    [Theory]
    [InlineData("drop")]
    [InlineData("quiet")]
    [InlineData("status 500")]
    [InlineData("short")]
    public void Whichever_request_fails_the_player_is_told_and_finds_his_way_after_a_new_start(string fault)
    {
        // A first walk without faults records which requests a new player causes. The loop then
        // repeats the walk once for each chosen path and lets that one fail.
        GoToTitle();
        Driver.Home();
        // Of the many packages and packs, one each stands for all. That a help page has been seen is told by the way, and stops nobody.
        string[] paths = [.. TakeRequests().Where(static path => !path.EndsWith("tutorial/onflag"))
            .DistinctBy(static path => IsFile(path) ? Path.GetDirectoryName(path) : path)];
        // Guards against a list that has become too short, with which the loop would test next to
        // nothing and still pass.
        Assert.True(paths.Length >= 6, string.Join(' ', paths));
        var isLost = fault is "drop" or "quiet";
        foreach (var path in paths)
        {
            // The game goes on without a file that the server doesn't have.
            if (IsFile(path) && !isLost) continue;
            // The road of a new player, on a device that has nothing yet.
            foreach (var file in Directory.GetFiles(Loop.Storage.Folder, LoginHelper.SpAuthenticationDataPrefix + "*")) File.Delete(file);
            // With packages left in the cache from the round before, the game wouldn't request
            // them again, and the fault would not be met.
            Assert.Empty(CacheClearHelper.CacheClear());
            Server.Switches.Set("player newcomer");
            // Has to be set before the restart, because the environment and the indexes are
            // requested before the title opens.
            Server.Switches.Set($"{fault} {path}");
            Restart();
            Assert.True(MeetsError(), $"Nobody was told that {path} failed.\n{string.Join('\n', Entries)}\n{Engine.Driver.Dump()}");
            if (isLost) Driver.ExpectText("Content/Body", LanguageService.Instance.Text("Embed.ConnectionError001"));
            // Forgets what the intended failure has logged, so that the check at the end of the
            // round sees just the errors of the second walk.
            Entries.Clear();
            Server.Switches.Set("normal");
            Restart(() => Driver.Tap("\"Start Again\""));
            GoToTitle();
            Driver.Home();
            Assert.DoesNotContain(Entries, static entry => entry.Kind is LogKind.Error or LogKind.Assert or LogKind.Exception);
        }

        // The two indexes don't count as files. They are therefore tested one by one and with all
        // four faults, while packages and packs are grouped by folder and tested with lost
        // connections only.
        static bool IsFile(string path) => path.StartsWith("/content") && !path.EndsWith("/index");
    }

    [Theory]
    [InlineData("100", nameof(MaintenanceView))]
    [InlineData("1001", nameof(UpdateRequiredPopupView))]
    [InlineData("1002", nameof(UpdateRequiredPopupView))]
    public void What_the_server_says_about_itself_has_screens_of_its_own(string code, string view)
    {
        GoToTitle();
        Server.Switches.Set($"error {code} data/update");
        Tap();
        Agree();
        Driver.View(view);
        Assert.False(InputService.Instance.IsLocked);
        // Only for 1002 does the test go on: there the button of the pop-up starts the game anew,
        // and the way home must be free once the server answers normally.
        if (code != "1002") return;
        Server.Switches.Set("normal");
        Restart(() => Driver.Tap("Decide"));
        GoToTitle();
        Driver.Home();
    }

    [Fact]
    public void No_way_leads_past_a_required_update_and_its_button_tells_how_to_go_on()
    {
        GoHome();
        Server.Switches.Set("error 1001 music/");
        Driver.Tap("Footer/Menu/Row/Live");
        Driver.View(nameof(UpdateRequiredPopupView));
        Driver.Wait(0.5);
        // The back key doesn't close the pop-up but opens the instructions. Pressed again, it
        // closes these, and the pop-up is still there.
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(WebView));
        Driver.Expect("\"Get the New Version\"");
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(WebView));
        Driver.View(nameof(UpdateRequiredPopupView));
        // Whoever got out before the pop-up came finds it again on every screen.
        ViewService.Instance.ChangeView(new HomeView.Context());
        Until(static () => IsOpen<HomeView>());
        Driver.View(nameof(UpdateRequiredPopupView));
        Assert.ThrowsAny<Exception>(() => Driver.Tap("Footer/Menu/Row/Live"));
    }

    [Fact]
    public void Reloads_leave_nothing_behind()
    {
        GoToTitle();
        // One restart comes before the first measurement, so that what is created once and then
        // kept is already part of the starting values.
        Restart();
        GoToTitle();
        var (before, memory, growth) = (Measure(), Memory(), new List<long>());
        for (var i = 1; i <= 12; i++)
        {
            Restart();
            GoToTitle();
            // Memory is compared after rounds 4, 8 and 12, which gives three values of growth over
            // four restarts each. With 5 MB, 0 and 0 the smallest is 0 and the test passes; with 2
            // MB each time it fails.
            if (i % 4 > 0) continue;
            var now = Memory();
            growth.Add(now - memory);
            memory = now;
        }
        Assert.Equal(before, Measure());
        // What stays behind does so every time. The runtime keeps a buffer of some megabytes once, or doesn't.
        Assert.InRange(growth.Min(), long.MinValue, 1 << 20);
    }

    [Fact]
    public void The_game_starts_anew_from_the_middle_of_anything()
    {
        GoToTitle();
        var scenes = Loop.Scenes.Open.Select(scene => scene.Name).ToArray();
        // The rounds vary the view, whether it is opening, and the moments of the restart and of
        // the late view. Round 4, for example, changes to StageView, restarts after 8 frames and
        // adds the view again 2 frames later.
        for (var i = 0; i < 12; i++)
        {
            TivaneViewContext view = (i % 3) switch { 0 => new SeasideView.Context(), 1 => new StageView.Context(), _ => new PlanView.Context() };
            var old = Bootstrap.Instance;
            if (i % 2 == 0) ViewService.Instance.ChangeView(view);
            Frames(2 * i);
            old.GetKernel<BootstrapKernel>()!.ReloadBootstrap();
            // What the player would open now would be gone at once.
            Assert.True(InputService.Instance.IsLocked);
            Frames(i / 2);
            // Somebody may still want to tell him something.
            if (!old.IsDestroyed) ViewService.Instance.AddView(view);
            // Both conditions are needed: a valid Bootstrap alone could still be the old one, and
            // a destroyed old one doesn't mean that the new one is there.
            FramesUntil(() => old.IsDestroyed && Bootstrap.IsValid);
            GoToTitle();
            Assert.Equal(scenes, Loop.Scenes.Open.Select(scene => scene.Name));
            Assert.False(InputService.Instance.IsLocked);
        }
    }

    [Fact]
    public void Nothing_reaches_a_screen_once_the_game_starts_anew()
    {
        GoHome();
        // Both callbacks add their argument to this list, even if it is null, so an empty list
        // proves that neither was called. The restart follows without a wait, while the request
        // and the load are still under way.
        var reached = new List<object?>();
        APIService.Instance.Send("event/collectEventMusic", new EventMusicList(), reached.Add);
        AssetBundleService.Instance.StartStep(AssetBundleService.Instance.LoadAssetAsync<Template>(MiniCharacterHelper.GetCharacterPath("902"), reached.Add));
        Restart();
        Assert.Empty(reached);
    }

    private void Tap() => Driver.Tap("TitleView/Touch");

    private void Agree()
    {
        Driver.View(nameof(TitleTosView));
        Driver.Tap("Accept");
        Driver.Tap("Agree");
    }

    /// <summary>The error pop-up ends the way home, or the home screen does.</summary>
    private bool MeetsError()
    {
        // The filter lets an exception through if no error is shown. A walk that gets stuck for
        // another reason so fails the test with its own message.
        try
        {
            Driver.Home();
        }
        catch (DriverException) when (ErrorService.Instance.IsShow)
        {
            return true;
        }
        // What nobody waits for may fail when he has arrived.
        return ErrorService.Instance.IsShow;
    }
}
