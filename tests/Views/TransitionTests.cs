using QIR.CORVANTE;
using Tivane.Tests.Stage;

namespace Tivane.Tests.Views;

/// <summary>The transitions of the real start-up scene, between the screens of the idols' day off.</summary>
public sealed class TransitionTests : PictureTest
{
    private static readonly string[] broken = ["Broken", "Missing"];

    public TransitionTests()
    {
        SceneTypes.Register(typeof(ViewService).Assembly);
        Loop.Assets.Mount(new FolderSource(Desktop.ProgramFolders.Content));
        BootstrapKernel.OpenInstead = static () => ViewByName.Open(nameof(GreenRoomView));
        AtEnd(static () => BootstrapKernel.OpenInstead = null);
        Loop.Scenes.Load("Tivane/Bootstrap.scene", SceneMode.Replace);
        FramesUntil(() => Loop.Scenes.Get<BootstrapKernel>() is { IsSetuped: true } && !InputService.Instance.IsLocked);
        Files["Broken.scene"] = "<Scene><Object name=\"Broken\"><Canvas /><MysteryTourView /></Object></Scene>";
    }

    private static RawImage Cover => Picture("Front", "Cover");

    private static RawImage Overlay => Picture("Focus", "Dark");

    private static MiddleLoading Loading => LoadingService.Instance.MiddleLoading!;

    private static ViewService Views => ViewService.Instance;

    [Fact]
    public void The_old_screen_covers_the_change_and_fades_in_a_tenth_of_a_second()
    {
        Open(new PostcardView.Context());
        var photographs = new HashSet<Texture>();
        var alphas = new List<float>();
        Views.OnViewDidRemove += _ => Check(() => photographs.Add(Cover.Texture!));
        Views.OnViewDidAdd += _ => Check(() => Assert.Equal(0, Cover.Color.A));
        var change = Change(new SeasideView.Context());
        FramesUntil(() =>
        {
            if (Cover.Enabled) alphas.Add(Cover.Color.A);
            return change.HasEnded;
        });
        Assert.Equal((false, null), (Cover.Enabled, Cover.Texture));
        Assert.Equal(alphas.OrderDescending(), alphas);
        Assert.InRange(alphas.Count(alpha => alpha is > 0 and < 1), 4, 6);
        // Room for a new photograph would cost a long frame in each change. A long load gets it back.
        var photograph = Assert.Single(photographs);
        Assert.False(photograph.IsDisposed);
        FramesUntil(() => !InputService.Instance.IsLocked);
        var load = Change(new StageView.Context());
        FramesUntil(() => load.HasEnded);
        Assert.True(photograph.IsDisposed);
    }

    [Fact]
    public void A_focus_screen_darkens_what_lies_behind_it_until_the_last_one_has_gone()
    {
        var bright = Brightness("-560,-300");
        Views.AddView(new PlanView.Context());
        // It grows dark once, from the first moment on.
        var alphas = new List<float>();
        for (var i = 0; i < 40; i++)
        {
            Frames();
            alphas.Add(Overlay.Color.A);
        }
        Assert.Equal(alphas.Order(), alphas);
        Assert.InRange(alphas[0], 0, 0.2f);
        Assert.Equal(152 / 255f, alphas[15]);
        Assert.InRange(Brightness("-560,-300"), bright / 4, bright * 0.6);
        Assert.True(Brightness("0,-240") > 230);

        var first = Views.GetView<PlanView>();
        Open(new PlanView.Context());
        Close(Views.GetViews<PlanView>()[1]);
        Assert.Equal((true, 152 / 255f), (Overlay.Enabled, Overlay.Color.A));
        Assert.True(Brightness("0,-240") > 230);
        Close(first!);
        Assert.False(Overlay.Enabled);
        Assert.Equal(bright, Brightness("-560,-300"));
    }

    [Fact]
    public void What_a_focus_screen_darkens_does_not_flash_up_in_a_change()
    {
        Open(new PlanView.Context());
        var dark = Brightness("-560,-300");
        var (change, covered) = (Change(new SeasideView.Context()), 0);
        FramesUntil(() =>
        {
            if (Cover is { Enabled: true, Color.A: 1 })
            {
                covered++;
                Assert.InRange(Brightness("-560,-300"), 0, dark + 2);
            }
            return change.HasEnded;
        });
        Assert.True(covered > 5);
    }

    [Fact]
    public void The_loading_screen_is_up_before_the_old_screen_closes_and_until_the_new_one_is_ready()
    {
        Views.OnViewWillRemove += _ => Check(() => Assert.True(Loading.Object.GetBelow<Animator>()!.NormalizedTime() >= 1));
        Views.OnViewDidAdd += _ => Check(() =>
        {
            (Loading.MaxValue, Loading.Value) = (3, 1.5f);
            Assert.Equal("50.00%", Loading.Object.GetBelow<StandardText>()!.Text);
        });
        var change = Change(new StageView.Context());
        Assert.True(Loading.IsShow);
        FramesUntil(() => change.HasEnded);
        Assert.False(Loading.IsShow || Loading.Object.Find("Screen")!.Active);
        Assert.NotNull(Views.GetView<StageView>());
    }

    [Theory]
    [InlineData(0, 3, 0, "00.00%")]
    [InlineData(0, 100, 5, "05.00%")]
    [InlineData(1, 3, 9, "100.00%")]
    [InlineData(2, 2, 2, "00.00%")]
    public void The_gauge_tells_its_share(float min, float max, float value, string expected)
    {
        (Loading.MinValue, Loading.MaxValue, Loading.Value) = (min, max, value);
        Assert.Equal(expected, Loading.Object.GetBelow<StandardText>(includeInactive: true)!.Text);
    }

    [Fact]
    public void Nobody_waits_for_a_darkness_that_is_not_there()
    {
        var added = Views.AddView(new GreenRoomView.Context());
        FramesUntil(() => added.HasEnded);
        var begin = Game.Time.Now;
        Close(Views.GetViews<GreenRoomView>()[^1]);
        Assert.InRange(Game.Time.Now - begin, 0, 0.1);
    }

    [Fact]
    public void A_picture_of_the_new_screen_stays_until_the_change_is_over()
    {
        Files["Still.scene"] = """
            <Scene><Object name="Still"><Canvas /><GreenRoomView /><Object name="Picture"><RawImage /><ViewChangeImage /></Object></Object></Scene>
            """;
        Views.OnViewDidAdd += _ => Check(() => Assert.True(Still().Enabled));
        var added = Views.AddView("Still", null);
        FramesUntil(() => added.HasEnded);
        Assert.True(Still().Enabled);
        var changed = Views.ChangeView("Still", null);
        FramesUntil(() => changed.HasEnded);
        Assert.False(Still().Enabled);

        static RawImage Still() => Game.Scenes.Find("Still")!.Get<RawImage>()!;
    }

    [Fact]
    public void Whatever_breaks_off_leaves_nothing_over_the_screen()
    {
        foreach (var path in broken)
            foreach (var context in new TivaneViewContext[] { new SeasideView.Context(), new StageView.Context(), new PlanView.Context() })
            {
                var change = Views.ChangeView(path, context);
                FramesUntil(() => change.HasEnded);
                Frames(90);
                Assert.False(Cover.Enabled || Loading.IsShow || InputService.Instance.IsLocked, $"{path} with {context.TransitionType}");
                foreach (var view in Views.GetViews<ViewService.ViewBase>()) Close(view);
                Assert.False(Overlay.Enabled, $"{path} with {context.TransitionType}");
            }
        Assert.Equal(6, Entries.RemoveAll(entry => entry.Kind is LogKind.Exception));
    }

    [Fact]
    public void A_screen_that_breaks_into_a_long_load_leaves_no_loading_screen_behind()
    {
        var load = Change(new StageView.Context());
        Frames(10);
        var message = Change(new SeasideView.Context());
        FramesUntil(() => load.HasEnded && message.HasEnded);
        Assert.False(Cover.Enabled || Loading.IsShow || InputService.Instance.IsLocked);
    }

    [Fact]
    public void The_loading_screen_stays_for_the_last_of_two_loads()
    {
        var first = Change(new StageView.Context());
        Frames(10);
        var (wasUp, later) = (false, new StageView.Context());
        Views.OnViewDidLoad += LoadUntilTheFirstIsOver;
        var second = Change(later);
        FramesUntil(() => first.HasEnded && second.HasEnded);
        Assert.True(wasUp);
        Assert.False(Cover.Enabled || Loading.IsShow || InputService.Instance.IsLocked);

        System.Collections.IEnumerator LoadUntilTheFirstIsOver(ViewLoadContext load)
        {
            if (load.Context != later) yield break;
            yield return Wait.Until(() => first.HasEnded);
            wasUp = Loading.IsShow;
        }
    }

    [Fact]
    public void What_closes_as_a_change_ends_leaves_no_photograph_over_the_screen()
    {
        Views.OnViewWillAdd += load => Check(() =>
        {
            if (load.Context is SeasideView.Context) Views.AddView(new GreenRoomView.Context());
        });
        Views.OnViewDidAdd += load => Check(() =>
        {
            if (load.Context is SeasideView.Context) Views.RemoveView(Views.GetView<GreenRoomView>());
        });
        var change = Change(new SeasideView.Context());
        FramesUntil(() => change.HasEnded);
        Frames(60);
        Assert.Null(Views.GetView<GreenRoomView>());
        Assert.False(Cover.Enabled || InputService.Instance.IsLocked);
    }

    [Fact]
    public void Of_two_taps_in_one_frame_the_first_counts()
    {
        var buttons = Views.GetView<GreenRoomView>()!.Object.GetAllBelow<StandardButton>();
        foreach (var name in (string[])["Seaside", "Stage", "Mail"])
        {
            var button = buttons.Single(button => button.Name == name).Transform;
            var place = Loop.Display.ToScreen(button, button.Rect.Center);
            Loop.Input.Touch(0, TouchPhase.Down, place);
            Loop.Input.Touch(0, TouchPhase.Up, place);
        }
        Frames(300);
        Assert.IsType<SeasideView>(Assert.Single(Views.GetViews<ViewService.ViewBase>()));
    }

    [Fact]
    public void Quick_fingers_and_the_back_key_leave_a_screen_that_can_be_used()
    {
        InputService.Instance.IsBackButtonEnable = true;
        var (random, opened) = (new Random(4), new HashSet<string>());
        Views.OnViewDidAdd += load => Check(() => opened.Add(load.Path));
        for (var i = 0; i < 300; i++)
        {
            var buttons = Views.GetViews<ViewService.ViewBase>().SelectMany(view => view.Object.GetAllBelow<StandardButton>())
                .Where(button => button.Name != "Mystery").ToArray();
            if (random.Next(4) == 0)
            {
                Loop.Input.KeyDown(new(KeyCode.Escape, false, false));
                Loop.Input.KeyUp(KeyCode.Escape);
            }
            else if (buttons.Length > 0)
            {
                var button = buttons[random.Next(buttons.Length)].Transform;
                var (finger, place) = (random.Next(3), Loop.Display.ToScreen(button, button.Rect.Center));
                Loop.Input.Touch(finger, TouchPhase.Down, place);
                if (random.Next(8) > 0) Loop.Input.Touch(finger, TouchPhase.Up, place);
                else if (random.Next(2) > 0) Loop.Input.CancelAll();
            }
            Frames(random.Next(3) == 0 ? random.Next(60) : random.Next(4));
            Assert.True(Views.GetViews<ViewService.ViewBase>().Length < 12);
        }
        Loop.Input.CancelAll();
        Frames(300);
        Assert.Equal(5, opened.Count);
        Assert.False(InputService.Instance.IsLocked || Cover.Enabled || Loading.IsShow);
        var change = Change(new GreenRoomView.Context());
        FramesUntil(() => change.HasEnded);
        Assert.IsType<GreenRoomView>(Assert.Single(Views.GetViews<ViewService.ViewBase>()));
        Assert.False(Overlay.Enabled);
    }

    [Fact]
    public void Two_hundred_changes_leave_everything_where_it_was()
    {
        Go(20);
        var before = Measure();
        Go(200);
        Assert.Equal(before, Measure());

        void Go(int changes)
        {
            for (var i = 0; i < changes; i++)
            {
                var change = Change(
                    i % 20 == 10 ? new StageView.Context() : i % 2 == 0 ? new SeasideView.Context() : new GreenRoomView.Context());
                while (!change.HasEnded) Frames(seconds: 0.05);
            }
            Frames(60);
        }
        (int, int, int, int, bool) Measure() => (Loop.Display.Batch!.Device.TextureCount, Loop.Scenes.Open.Sum(scene => scene.Roots.Sum(Count)),
            Loop.Steps.Count, Loop.Tweens.Count, InputService.Instance.IsLocked);

        static int Count(SceneObject root) => 1 + root.Children.Sum(Count);
    }

    [Fact]
    public void The_small_indicator_follows_the_network_and_keeps_quiet_under_the_loading_screen()
    {
        var service = LoadingService.Instance;
        var indicator = service.Object.Find("ShortLoading")!;
        Frames(60);
        Assert.False(indicator.Active);
        var request = new Request();
        service.StartStep(HttpService.Instance.Request(request));
        Frames(60);
        Assert.True(indicator.Active);
        service.IsShowShortLoading = false;
        Frames(2);
        Assert.False(indicator.Active);
        service.IsShowShortLoading = true;
        Frames(2);
        Assert.True(indicator.Active);
        service.StartStep(Loading.StartLoading());
        Frames(40);
        Assert.False(indicator.Active);
        service.StartStep(Loading.EndLoading());
        Frames(60);
        Assert.True(indicator.Active);
        request.IsOver = true;
        Frames(25);
        Assert.True(indicator.Active);
        Frames(10);
        Assert.False(indicator.Active);
    }

    [Fact]
    public void A_view_that_waits_brings_up_the_indicator_whatever_it_waits_for_and_one_that_moves_does_not()
    {
        var indicator = LoadingService.Instance.Object.Find("ShortLoading")!;
        Frames(60);
        Open(new PostcardView.Context());
        // The postcard flies off first, and touches are locked for more than half a second.
        var change = Change(new SeasideView.Context());
        FramesUntil(() =>
        {
            Assert.False(indicator.Active);
            return change.HasEnded;
        });
        var begin = 0d;
        Views.OnViewDidLoad += _ => Hesitate();
        change = Change(new GreenRoomView.Context());
        FramesUntil(() => indicator.Active);
        Assert.InRange(Game.Time.Now - begin, 0.3, 0.5);
        FramesUntil(() => change.HasEnded);
        Frames(40);
        Assert.False(indicator.Active);

        System.Collections.IEnumerator Hesitate()
        {
            begin = Game.Time.Now;
            yield return Wait.Seconds(2);
        }
    }

    private static RawImage Picture(string root, string name) =>
        Game.Scenes.Find("Bootstrap")!.Roots.Single(found => found.Name == root).GetAllBelow<RawImage>().Single(image => image.Name == name);

    private static Step Change(TivaneViewContext context) => Views.ChangeView(context.GetViewPath(), context);

    /// <summary>A look at things in the middle of an event.</summary>
    private static System.Collections.IEnumerator Check(Action look)
    {
        look();
        yield break;
    }

    private void Open(TivaneViewContext context)
    {
        var step = Views.AddView(context);
        FramesUntil(() => step.HasEnded);
        Frames(30);
    }

    private void Close(ViewService.ViewBase view)
    {
        var step = Views.RemoveView(view);
        FramesUntil(() => step.HasEnded);
        Frames();
    }

    /// <summary>From 0 to 255.</summary>
    private int Brightness(string place) => (int)Convert.FromHexString(Look(place)).Average(value => value);

    private sealed class Request : HttpService.IHttpRequester
    {
        public bool IsOver { get; set; }
        public HttpService.RequestState StateInternal { get; set; }
        public int Group => 0;

        public System.Collections.IEnumerator RequestInternal()
        {
            yield return Wait.Until(() => IsOver);
        }

        public void DisposeInternal() { }
    }
}
