/*
 * Plays the way from start-up through terms and download to the home screen and checks what the
 * player sees, which requests the server gets and what a restart leaves behind. Faults are set as
 * text lines through Server.Switches, and a later line such as "normal" ends them. Tap and Agree
 * take single steps where a test has to look in between, while GoToDownload, GoHome and
 * Driver.Home cover longer stretches. The tests with faults rely on an order: reach the title, set
 * the fault, go on, check the message, clear the expected log entries and restart.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Title;

/// <summary>Tests the path from the start of the game over the title to the home screen, with failures and restarts.</summary>
public sealed class StartToHomeTests : PlayedGame
{
    [Fact]
    public void The_title_needs_no_download_and_the_terms_must_be_accepted_only_once()
    {
        // The title must open with three requests alone. A package or pack among them would mean
        // that the title depends on downloaded content.
        GoToTitle();
        Assert.Equal(["/environment", "/content/AssetBundle/Android/index", "/content/Pack/Android/index"], TakeRequests());
        Driver.Home();
        Assert.Equal(["/api/account/create", "/api/account/login", "/api/data/update"], TakeRequests()[..3]);
        Restart();
        GoToTitle();
        // Drops the requests of the second start, so that the comparison begins with the first one
        // after the tap on the title. No account may be created this time, because the device has
        // kept its login.
        TakeRequests();
        Driver.Home();
        Assert.Equal(["/api/account/login", "/api/data/update"], TakeRequests()[..2]);
    }

    [Fact]
    public void Developers_can_choose_the_server_environment_before_the_title_opens()
    {
        using var list = new WebServer(Clock)
        {
            Answer = _ => new($$"""{"Environments":[{"Environment":"Nowhere","BaseUrl":"","AssetUrl":""},{"Environment":"Here","BaseUrl":"{{Server.Url}}","AssetUrl":"{{Server.Url}}content"}]}"""),
        };
        // The empty target and the selection switch are set inside the callback, just before the
        // game gets the address of the list. The list server has to live until the choice is made,
        // so it is disposed of at the end of the test.
        ClientOptions.Instance.ChooseEnvironmentUrl = _ =>
        {
            (ConfigService.Instance.Config.TargetEnvironment, ConfigService.Instance.Config.UseEnvironmentSelect) = ("", true);
            return list.Url;
        };
        Driver.View(nameof(DebugEnvironmentSelectView), 20);
        Driver.Tap("\"Here\"");
        GoToTitle();
    }

    [Fact]
    public void Every_greeting_and_system_line_has_lip_movements_and_the_title_shows_them()
    {
        Driver.View(nameof(TitleView), 20);
        var mouths =
            ViewService.Instance.GetView<TitleView>()!.Object.GetAllBelow<Image>(includeInactive: true).Where(static image => image.Name == "Mouth").ToArray();
        var shapes = new HashSet<Sprite>();
        // The condition is evaluated again and again, and each time the sprites now shown are
        // added. Three different ones are needed, so a single change between open and closed isn't
        // enough.
        Until(() =>
        {
            shapes.UnionWith(mouths.Where(static mouth => mouth.Object.IsActive).Select(static mouth => mouth.Sprite!));
            return shapes.Count > 2;
        });
        // The key of the lookup says whether a cue is a daily greeting. The two groups need
        // different checks: the path for a system line comes from the cue name through
        // SoundHelper, while for a greeting it is built from a number in the name and looked up
        // among the assets.
        var lines = BindoraService.Instance.VerdoIndex.CueIndex.Where(static cue => cue.Value.StartsWith("Voice/") && !cue.Value.StartsWith("Voice/Card/")
            && !cue.Value.StartsWith("Voice/Radio/")).ToLookup(static cue => cue.Value.StartsWith("Voice/Greeting/"), static cue => cue.Key);
        Assert.NotEmpty(lines[false]);
        Assert.DoesNotContain(lines[false], static line => SoundHelper.GetLypSyncPathByCueName(line) is null);
        // The lip movements for the daily greetings are stored together with those for the idol's other system lines.
        Assert.NotEmpty(lines[true]);
        // The range 3..5 takes two characters, the fourth and the fifth. A name with "12" there
        // leads to the path for 12; a name without digits there would make the test fail in
        // int.Parse.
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
    public void After_refusing_the_terms_or_the_download_the_title_can_be_tapped_again()
    {
        GoToTitle();
        Tap();
        Driver.View(nameof(TitleTosView));
        // Before "Accept" is tapped, the button to agree must be visible but locked.
        Assert.False(ViewService.Instance.GetView<TitleTosView>()!.Object.GetAllBelow<StandardButton>()
            .First(static button => button.Name == "Agree").Interactable);
        Driver.Tap("Disagree");
        Driver.View(nameof(TitleView));
        Driver.Expect("Fit/Start");
        // Looks at the whole record of the server, so it also proves that nothing was sent to the
        // API before the terms were shown.
        Assert.DoesNotContain(Server.Requests.All, static request => request.Path.StartsWith("/api"));
        // The second round accepts the terms and refuses the question that follows. Driver.Home
        // then has to manage the rest from a title that has been left twice.
        Tap();
        Agree();
        Driver.View(nameof(CommonConfirmView));
        Driver.Tap("\"No\"");
        Driver.View(nameof(TitleView));
        Driver.Expect("Fit/Start");
        Driver.Home();
    }

    [Fact]
    public void A_slow_server_makes_the_title_show_the_loading_indicator_until_the_reply_arrives()
    {
        GoToTitle();
        // The delay of 5 is longer than the wait of 4, so the indicator and the missing prompt are
        // checked before the reply can arrive. The confirmation view shows that the reply has
        // come, and a second later the indicator must be off.
        Server.Switches.Set("slow 5 data/update");
        Tap();
        Agree();
        var indicator =
            LoadingService.Instance.Object.GetAllBelow<Animator>(includeInactive: true).First(static animator => animator.Name == "ShortLoading").Object;
        Driver.Wait(4);
        Assert.True(indicator.IsActive);
        // The prompt to tap must have disappeared, because the player has already tapped.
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
    public void Every_failed_request_before_the_home_screen_is_reported_and_a_restart_leads_home(string fault)
    {
        // The paths to be tested are not listed by hand but taken from a walk without faults, so a
        // request that is added to this way later is tested as well.
        GoToTitle();
        Driver.Home();
        // One package and one pack are tested in place of all others. The request tutorial/onflag is left out, because the game goes on if it fails.
        string[] paths = [.. TakeRequests().Where(static path => !path.EndsWith("tutorial/onflag"))
            .DistinctBy(static path => IsFile(path) ? Path.GetDirectoryName(path) : path)];
        // If the first walk recorded too little, the loop would have nothing to do and the test
        // would pass without testing. The message then shows what was recorded.
        Assert.True(paths.Length >= 6, string.Join(' ', paths));
        // These two faults give the game no reply, so it must show the text for connection errors.
        // For the other two, any error pop-up will do.
        var isLost = fault is "drop" or "quiet";
        foreach (var path in paths)
        {
            // If the server doesn't have a file, the game goes on without the file.
            if (IsFile(path) && !isLost) continue;
            // The test goes on as a new player whose device has no login and no downloaded files.
            foreach (var file in Directory.GetFiles(Loop.Storage.Folder, LoginHelper.SpAuthenticationDataPrefix + "*")) File.Delete(file);
            // An empty cache makes the game download again. Without this, a fault set for a
            // package would have no effect from the second round on.
            Assert.Empty(CacheClearHelper.CacheClear());
            Server.Switches.Set("player newcomer");
            // The fault must be in place before the restart, since the first of the paths are
            // requested while the game is still on its way to the title.
            Server.Switches.Set($"{fault} {path}");
            Restart();
            Assert.True(MeetsError(), $"The player saw no error after {path} had failed.\n{string.Join('\n', Entries)}\n{Engine.Driver.Dump()}");
            if (isLost) Driver.ExpectText("Content/Body", LanguageService.Instance.Text("Embed.ConnectionError001"));
            // The failure itself may log errors. They are removed here, because after the second
            // restart the log must hold none.
            Entries.Clear();
            Server.Switches.Set("normal");
            Restart(() => Driver.Tap("\"Start Again\""));
            GoToTitle();
            Driver.Home();
            Assert.DoesNotContain(Entries, static entry => entry.Kind is LogKind.Error or LogKind.Assert or LogKind.Exception);
        }

        // Separates packages and packs from the rest. "/content/Pack/Android/index" is not a file
        // in this sense and keeps its own round, while the packs beside it share the folder and
        // are reduced to the first.
        static bool IsFile(string path) => path.StartsWith("/content") && !path.EndsWith("/index");
    }

    [Theory]
    [InlineData("status 404 AssetBundle/", true)]
    [InlineData("status 503 Tivane-View-", true)]
    [InlineData("status 500 Tivane-Book", true)]
    [InlineData("status 500 se-story", true)]
    [InlineData("status 404 Tivane-Book", false)]
    [InlineData("status 404 Pack/", false)]
    [InlineData("short Tivane-Book", false)]
    public void A_download_ends_with_an_error_if_the_server_fails_but_a_few_missing_files_keep_nobody_out(string fault, bool isReported)
    {
        GoToTitle();
        // Set after the title has opened, because a pattern such as "AssetBundle/" or "Pack/" also
        // fits the path of an index, which is requested before.
        Server.Switches.Set(fault);
        GoToDownload();
        if (isReported)
        {
            // A reported error must also keep the button that leads out of the download from
            // appearing, so that nobody goes on with incomplete content.
            Until(static () => ErrorService.Instance.IsShow);
            Driver.ExpectText("Content/Body", LanguageService.Instance.Text("Embed.DownloadError001"));
            Driver.ExpectNone("Ready/Start");
            Entries.Clear();
            RestartAfterError();
            return;
        }
        // In the other cases the download has to finish although files are missing or cut short,
        // and the game must still reach the home screen.
        WaitForDownload();
        GoHome();
    }

    [Fact]
    public void A_download_waits_for_every_package_even_if_another_one_came_only_at_the_second_attempt()
    {
        // One package fails at first and the other takes long. The underscore in the patterns
        // marks the end of the name, so that a package with a longer name that begins alike isn't
        // affected.
        const string Shared = "Tivane-StandCharacter", Late = "Tivane-View-Tutorial";
        GoToTitle();
        // Missing packs don't stop a download, so answering 404 for them shortens the test without
        // changing its result.
        foreach (var line in (string[])["status 404 Pack/", $"status 500 {Shared}_", $"slow 20 {Late}_"]) Server.Switches.Set(line);
        GoToDownload();
        // The fault may be lifted only after the first attempt has reached the server. Otherwise
        // the package would arrive at once, and no second attempt would be tested.
        Until(() => Server.Requests.All.Any(static request => request.Path.Contains(Shared + "_")));
        Server.Switches.Set($"slow 0 {Shared}_");
        WaitForDownload();
        // Checked as soon as the download reports its end, when the slow package must be loaded
        // too. The pattern also fails if there is no loader for the name.
        Assert.All((string[])[Shared, Late], static name => Assert.True(AssetBundleService.Instance.GetLoader(name) is { IsLoaded: true }, name));
    }

    [Theory]
    [InlineData("100", nameof(MaintenanceView))]
    [InlineData("1001", nameof(UpdateRequiredPopupView))]
    [InlineData("1002", nameof(UpdateRequiredPopupView))]
    public void Maintenance_and_required_updates_have_their_own_screens(string code, string view)
    {
        GoToTitle();
        Server.Switches.Set($"error {code} data/update");
        Tap();
        Agree();
        Driver.View(view);
        Assert.False(InputService.Instance.IsLocked);
        // With 100 and 1001 the test ends at the screen itself. With 1002 a tap on "Decide" must
        // restart the game, and the server is set back to normal first so that the new start can
        // succeed.
        if (code != "1002") return;
        Server.Switches.Set("normal");
        Restart(() => Driver.Tap("Decide"));
        GoToTitle();
        Driver.Home();
    }

    [Fact]
    public void A_required_update_blocks_the_game_and_its_button_opens_the_instructions()
    {
        GoHome();
        Server.Switches.Set("error 1001 music/");
        Driver.Tap("Footer/Menu/Row/Live");
        Driver.View(nameof(UpdateRequiredPopupView));
        Driver.Wait(0.5);
        // The key acts here like the button of the pop-up and opens the instructions. The second
        // press must close just these.
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(WebView));
        Driver.Expect("\"Get the New Version\"");
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(WebView));
        Driver.View(nameof(UpdateRequiredPopupView));
        // If the player has left the screen before the pop-up opened, the pop-up opens again over the next screen.
        ViewService.Instance.ChangeView(new HomeView.Context());
        Until(static () => IsOpen<HomeView>());
        Driver.View(nameof(UpdateRequiredPopupView));
        // The tap has to fail, because the pop-up lies over the footer.
        Assert.ThrowsAny<Exception>(() => Driver.Tap("Footer/Menu/Row/Live"));
    }

    [Fact]
    public void Restarting_the_game_leaks_neither_memory_nor_objects()
    {
        GoToTitle();
        // The restart before the first count lets one-time allocations happen, so they don't look
        // like a leak later.
        Restart();
        GoToTitle();
        WaitForGreeting();
        var (before, memory, growth) = (CountResources(), Memory(), new List<long>());
        for (var i = 1; i <= 12; i++)
        {
            Restart();
            GoToTitle();
            // Leaves rounds 4, 8 and 12 for measuring. Each growth covers four restarts, so a leak
            // of 300 KB per restart adds up to about 1.2 MB and exceeds the limit of 1,048,576
            // bytes.
            if (i % 4 > 0) continue;
            var now = Memory();
            growth.Add(now - memory);
            memory = now;
        }
        // The same wait as before the first count, so that both counts are taken when the greeting
        // is over.
        WaitForGreeting();
        Assert.Equal(before, CountResources());
        // A leak would add memory at each restart, so the smallest growth is checked. The runtime itself sometimes keeps a buffer of some megabytes.
        Assert.InRange(growth.Min(), long.MinValue, 1 << 20);

        // The title screen greets the player with one of several lines of different lengths. While it is spoken, a step lowers the music.
        void WaitForGreeting() => Driver.Wait(5);
    }

    [Fact]
    public void The_game_can_restart_at_any_moment_while_a_screen_opens()
    {
        GoToTitle();
        var scenes = Loop.Scenes.Open.Select(scene => scene.Name).ToArray();
        // Frames before the restart grow from 0 to 22 and those after it from 0 to 5. As the view
        // changes with i % 3 and its opening with i % 2, the six combinations occur twice each, at
        // different moments.
        for (var i = 0; i < 12; i++)
        {
            TivaneViewContext view = (i % 3) switch { 0 => new SeasideView.Context(), 1 => new StageView.Context(), _ => new PlanView.Context() };
            var old = Bootstrap.Instance;
            if (i % 2 == 0) ViewService.Instance.ChangeView(view);
            Frames(2 * i);
            old.GetKernel<BootstrapKernel>()!.ReloadBootstrap();
            // A view that the player opened now would be destroyed at once, so the input must be locked.
            Assert.True(InputService.Instance.IsLocked);
            // In the first two rounds this is 0 frames, so the view is added right after the
            // restart was requested. Later the old game may already be gone, hence the check
            // before AddView.
            Frames(i / 2);
            // A service may still open a view now, for example an error message.
            if (!old.IsDestroyed) ViewService.Instance.AddView(view);
            FramesUntil(() => old.IsDestroyed && Bootstrap.IsValid);
            GoToTitle();
            // The names must match in number and order, so a scene that stays open from the old
            // game is noticed.
            Assert.Equal(scenes, Loop.Scenes.Open.Select(scene => scene.Name));
            Assert.False(InputService.Instance.IsLocked);
        }
    }

    [Fact]
    public void Pending_requests_and_loads_call_no_callback_after_a_restart()
    {
        GoHome();
        // Also records null, so a callback that is called without a result counts as a call.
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

    /// <summary>Goes on to the home screen. Returns whether an error pop-up has opened, either on the way or there.</summary>
    private bool MeetsError()
    {
        // Only a failure with the error pop-up open counts as the expected one. Other driver
        // failures leave the method and end the test.
        try
        {
            Driver.Home();
        }
        catch (DriverException) when (ErrorService.Instance.IsShow)
        {
            return true;
        }
        // A request that the home screen doesn't wait for may fail only after the screen has opened.
        return ErrorService.Instance.IsShow;
    }
}
