/*
 * Runs the real start-up scene frame by frame and checks what the player sees while views open,
 * change and close: the cover picture, the dark overlay, the loading screen, the two loading
 * indicators and the input lock. The constructor loads the scene and waits until the first view
 * accepts input, so the tests begin from the same settled screen. A test starts a step through the
 * view service and advances frames until it has ended. To look at the screen in the middle of a
 * transition, it samples in the condition of FramesUntil or subscribes a handler to a service
 * event, with Check wrapping a plain assertion as a handler.
 */
using QIR.CORVANTE;
using Tivane.Tests.Stage;

namespace Tivane.Tests.Views;

/// <summary>Tests the transitions of the game's real start-up scene, between sample views such as <see cref="GreenRoomView"/>.</summary>
public sealed class TransitionTests : PictureTest
{
    /// <summary>
    /// Paths whose change has to fail: the constructor adds a scene for the first, but none for the
    /// second.
    /// </summary>
    private static readonly string[] broken = ["Broken", "Missing"];

    public TransitionTests()
    {
        // Types, content and the first view have to be set before the scene loads, because
        // start-up makes use of them.
        SceneTypes.Register(typeof(ViewService).Assembly);
        Loop.Assets.Mount(new FolderSource(Desktop.ProgramFolders.Content));
        ClientOptions.Instance.OpenInstead = static () => ViewByName.Open(nameof(GreenRoomView));
        Loop.Scenes.Load("Tivane/Bootstrap.scene", SceneMode.Replace);
        // Waiting for the setup alone isn't enough: input is still locked while the first view
        // opens, and that transition would mix with the test's own.
        FramesUntil(() => Loop.Scenes.Get<BootstrapKernel>() is { IsSetuped: true } && !InputService.Instance.IsLocked);
        Files["Broken.scene"] = "<Scene><Object name=\"Broken\"><Canvas /><MysteryTourView /></Object></Scene>";
    }

    private static RawImage Cover => Picture("Front", "Cover");

    private static RawImage Overlay => Picture("Focus", "Dark");

    private static MiddleLoading Loading => LoadingService.Instance.MiddleLoading!;

    private static ViewService Views => ViewService.Instance;

    [Fact]
    public void A_picture_of_the_old_screen_covers_a_change_and_fades_out_in_a_tenth_of_a_second()
    {
        Open(new PostcardView.Context());
        // A set, because the handler runs once for each removed view, here the postcard and the
        // view below it. Both have to see the same texture for Assert.Single to pass.
        var photographs = new HashSet<Texture>();
        var alphas = new List<float>();
        Views.OnViewDidRemove += _ => Check(() => photographs.Add(Cover.Texture!));
        // The end of the change is announced only after the fade, so the cover has to be fully
        // transparent by then.
        Views.OnViewDidChange += _ => Check(() => Assert.Equal(0, Cover.Color.A));
        var change = Change(new SeasideView.Context());
        FramesUntil(() =>
        {
            // Samples the cover once per frame, and only while it is visible, so that frames
            // before and after the transition don't count.
            if (Cover.Enabled) alphas.Add(Cover.Color.A);
            // The player still sees the old screen, and must not touch the new one.
            Assert.True(InputService.Instance.IsLocked || !Cover.Enabled);
            return change.HasEnded;
        });
        Assert.False(Cover.Enabled);
        Assert.Null(Cover.Texture);
        // Equal to its own descending order means that the alpha never rises, so the old picture
        // doesn't flicker back.
        Assert.Equal(alphas.OrderDescending(), alphas);
        // A tenth of a second is six frames at 60 frames per second. Frames with an alpha of
        // exactly 1 or 0 are left out, so four to six remain.
        Assert.InRange(alphas.Count(alpha => alpha is > 0 and < 1), 4, 6);
        // The texture of the old screen's picture is reused, because allocating one would cause a long frame in each change. Only a long load
        // releases it.
        var photograph = Assert.Single(photographs);
        Assert.False(photograph.IsDisposed);
        FramesUntil(() => !InputService.Instance.IsLocked);
        var load = Change(new StageView.Context());
        FramesUntil(() => load.HasEnded);
        Assert.True(photograph.IsDisposed);
    }

    [Fact]
    public void The_old_screen_stays_complete_until_the_new_one_is_ready_and_nobody_waits_for_its_closing_animation()
    {
        Open(new PostcardView.Context());
        // The pixels at three places stand for the whole old screen. A ready time of 0 means that
        // the new view is still loading.
        var (before, ready) = (Look("0,0 -60,40 60,-40"), 0d);
        // Holds the new view back for a second after it has loaded, which gives the old screen
        // time to show any unwanted change.
        Views.OnViewDidLoad += _ => Hesitate();
        var change = Change(new SeasideView.Context());
        FramesUntil(() =>
        {
            // Once the handler has set the time, the fade may alter the pixels, so the comparison
            // stops.
            if (ready == 0) Assert.Equal(before, Look("0,0 -60,40 60,-40"));
            return change.HasEnded;
        });
        // After the new view is ready only the fade of a tenth of a second may follow, with some
        // room for single frames.
        Assert.InRange(Game.Time.Now - ready, 0.1, 0.2);

        System.Collections.IEnumerator Hesitate()
        {
            yield return Wait.Seconds(1);
            ready = Game.Time.Now;
        }
    }

    [Fact]
    public void A_screen_that_opens_over_others_can_fade_in_and_out_whatever_happens_meanwhile()
    {
        var fade = ViewChangeEffectService.Instance.AlphaFadeEffect;
        var shown = false;
        // The callback runs when the cover is opaque, which is the moment to swap what lies behind
        // it. Afterwards the cover fades out by itself.
        fade.StartStep(fade.FadeTo(() => shown = true));
        FramesUntil(() => shown);
        Assert.Equal(1, Cover.Color.A);
        Frames(25);
        Assert.False(Cover.Enabled);

        // The step that fades ends early.
        fade.StartStep(fade.FadeTo(() => shown = false)).Stop();
        Frames(25);
        // The value is still true from the first fade: the stopped step never reached its
        // callback, yet its cover is gone.
        Assert.Equal((true, false), (shown, Cover.Enabled));

        // A pop-up that closes at the same time doesn't end the fade too early.
        Open(new PostcardView.Context());
        Open(new GreenRoomView.Context());
        // The start-up view is of the same type, so the newest one has to be taken from the end of
        // the list.
        var (screen, popup) = (Views.GetViews<GreenRoomView>()[^1], Views.GetView<PostcardView>()!);
        fade.StartStep(fade.CoverUntilClosed(popup));
        Close(screen);
        // The cover is tied to the postcard, so closing the other view has to leave it opaque.
        Assert.Equal((true, 1f), (Cover.Enabled, Cover.Color.A));
        Close(popup);
        Frames(25);
        Assert.False(Cover.Enabled);
    }

    [Fact]
    public void A_focus_screen_darkens_the_views_behind_it_until_the_last_one_has_closed()
    {
        // This place lies beside the focus screen and gets darker, whereas 0,-240 lies on the
        // focus screen and has to stay bright.
        var bright = Brightness("-560,-300");
        // Open would wait until the darkening is over, so the step is started directly and the
        // frames are counted here.
        Views.AddView(new PlanView.Context());
        // The background darkens steadily, from the first frame on.
        var alphas = new List<float>();
        for (var i = 0; i < 40; i++)
        {
            Frames();
            alphas.Add(Overlay.Color.A);
        }
        Assert.Equal(alphas.Order(), alphas);
        // The first frame may not jump to the final darkness.
        Assert.InRange(alphas[0], 0, 0.2f);
        // The final alpha of about 0.6 has to be reached exactly by the sixteenth frame.
        Assert.Equal(152 / 255f, alphas[15]);
        // An overlay with an alpha of 0.6 leaves about 40 percent of the brightness: 200 would
        // become about 80, within the range of 50 to 120.
        Assert.InRange(Brightness("-560,-300"), bright / 4, bright * 0.6);
        Assert.True(Brightness("0,-240") > 230);

        var first = Views.GetView<PlanView>();
        Open(new PlanView.Context());
        // Views are listed in the order in which they were opened, so index 1 is the second focus
        // screen.
        Close(Views.GetViews<PlanView>()[1]);
        // One focus screen is still open, so the overlay stays, and the second one must not have
        // made it darker.
        Assert.Equal(new { Enabled = true, Alpha = 152 / 255f }, new { Overlay.Enabled, Alpha = Overlay.Color.A });
        Assert.True(Brightness("0,-240") > 230);
        Close(first!);
        Assert.False(Overlay.Enabled);
        Assert.Equal(bright, Brightness("-560,-300"));
    }

    [Fact]
    public void The_background_darkened_by_a_focus_screen_does_not_flash_up_in_a_change()
    {
        Open(new PlanView.Context());
        var dark = Brightness("-560,-300");
        var (change, covered) = (Change(new SeasideView.Context()), 0);
        FramesUntil(() =>
        {
            // Only frames with a fully opaque cover count. During the fade the new, brighter
            // screen may shine through.
            if (Cover is { Enabled: true, Color.A: 1 })
            {
                covered++;
                // The cover is a picture that already contains the darkening. Two steps of
                // tolerance allow for rounding.
                Assert.InRange(Brightness("-560,-300"), 0, dark + 2);
            }
            return change.HasEnded;
        });
        // Without this count the test would pass even if the cover had never been opaque.
        Assert.True(covered > 2);
    }

    [Fact]
    public void The_loading_screen_is_shown_before_the_old_screen_closes_until_the_new_one_is_ready()
    {
        // A normalized time of 1 means that the opening animation has played to its end, so no old
        // view is removed in plain sight.
        Views.OnViewWillRemove += _ => Check(() => Assert.True(Loading.Object.GetBelow<Animator>()!.NormalizedTime() >= 1));
        // Sets the progress while the loading screen is still up: 1.5 in a range from 0 to 3 is
        // half.
        Views.OnViewDidAdd += _ => Check(() =>
        {
            (Loading.MaxValue, Loading.Value) = (3, 1.5f);
            Assert.Equal("50.00%", Loading.Object.GetBelow<StandardText>()!.Text);
        });
        var change = Change(new StageView.Context());
        // No frame has passed yet, so the loading screen has to appear within the call that starts
        // the change.
        Assert.True(Loading.IsShow);
        FramesUntil(() => change.HasEnded);
        Assert.False(Loading.IsShow || Loading.Object.Find("Screen")!.Active);
        Assert.NotNull(Views.GetView<StageView>());
    }

    /// <summary>
    /// The cases cover the edges: 0 is padded to two digits, 5 of 100 becomes 05.00%, 9 in a range
    /// from 1 to 3 is limited to 100.00%, and an empty range from 2 to 2 gives 00.00% instead of a
    /// division by zero.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 0, "00.00%")]
    [InlineData(0, 100, 5, "05.00%")]
    [InlineData(1, 3, 9, "100.00%")]
    [InlineData(2, 2, 2, "00.00%")]
    public void The_loading_screen_shows_its_progress_in_percent(float min, float max, float value, string expected)
    {
        (Loading.MinValue, Loading.MaxValue, Loading.Value) = (min, max, value);
        // The loading screen isn't shown here, so its text is found only if inactive objects are
        // included.
        Assert.Equal(expected, Loading.Object.GetBelow<StandardText>(includeInactive: true)!.Text);
    }

    [Fact]
    public void Closing_a_view_without_a_dark_background_does_not_wait_for_a_fade()
    {
        var added = Views.AddView(new GreenRoomView.Context());
        FramesUntil(() => added.HasEnded);
        var begin = Game.Time.Now;
        Close(Views.GetViews<GreenRoomView>()[^1]);
        // The measured time includes the extra frame that Close runs after the removal.
        Assert.InRange(Game.Time.Now - begin, 0, 0.1);
    }

    [Fact]
    public void A_ViewChangeImage_stays_visible_until_the_change_to_its_view_has_ended()
    {
        Files["Still.scene"] = """
            <Scene><Object name="Still"><Canvas /><GreenRoomView /><Object name="Picture"><RawImage /><ViewChangeImage /></Object></Object></Scene>
            """;
        // The handler stays subscribed, so it checks both the opening below and the later change.
        Views.OnViewDidAdd += _ => Check(() => Assert.True(Still().Enabled));
        var added = Views.AddView("Still", null);
        FramesUntil(() => added.HasEnded);
        Assert.True(Still().Enabled);
        // Opening the view over another keeps the picture, but a change hides it at its end. The
        // change also closes the first copy, which is why the picture is looked up anew each time.
        var changed = Views.ChangeView("Still", null);
        FramesUntil(() => changed.HasEnded);
        Assert.False(Still().Enabled);

        static RawImage Still() => Game.Scenes.Find("Still")!.Get<RawImage>()!;
    }

    [Fact]
    public void A_failed_change_leaves_no_transition_over_the_screen()
    {
        foreach (var path in broken)
            foreach (var context in new TivaneViewContext[] { new SeasideView.Context(), new StageView.Context(), new PlanView.Context() })
            {
                var change = Views.ChangeView(path, context);
                FramesUntil(() => change.HasEnded);
                // Gives fades and loading screens time to end, as they may outlast the failed
                // step.
                Frames(90);
                Assert.False(Cover.Enabled || Loading.IsShow || InputService.Instance.IsLocked, $"{path} with {context.TransitionType}");
                // Closes whatever the failure left open, because a focus screen that is still open
                // would rightly keep the overlay.
                foreach (var view in Views.GetViews<ViewService.ViewBase>()) Close(view);
                Assert.False(Overlay.Enabled, $"{path} with {context.TransitionType}");
            }
        // Two paths with three contexts each make six failures, and each has to be logged exactly
        // once.
        Assert.Equal(6, Entries.RemoveAll(entry => entry.Kind is LogKind.Exception));
    }

    [Fact]
    public void A_change_during_a_long_load_leaves_no_loading_screen_behind()
    {
        var load = Change(new StageView.Context());
        // The second change has to begin while the first still shows its loading screen.
        Frames(10);
        var message = Change(new SeasideView.Context());
        FramesUntil(() => load.HasEnded && message.HasEnded);
        Assert.False(Cover.Enabled || Loading.IsShow || InputService.Instance.IsLocked);
    }

    [Fact]
    public void The_loading_screen_stays_until_the_last_of_two_loads_has_ended()
    {
        var first = Change(new StageView.Context());
        Frames(10);
        // The handler recognizes the second load by this context object, as both contexts have the
        // same type.
        var (wasUp, later) = (false, new StageView.Context());
        Views.OnViewDidLoad += LoadUntilTheFirstIsOver;
        var second = Change(later);
        FramesUntil(() => first.HasEnded && second.HasEnded);
        Assert.True(wasUp);
        Assert.False(Cover.Enabled || Loading.IsShow || InputService.Instance.IsLocked);

        System.Collections.IEnumerator LoadUntilTheFirstIsOver(ViewLoadContext load)
        {
            // The first load must not wait here: it would wait for its own end and never finish.
            if (load.Context != later) yield break;
            yield return Wait.Until(() => first.HasEnded);
            // The first load is over now, so a visible loading screen belongs to the second.
            wasUp = Loading.IsShow;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_view_that_closes_as_a_change_ends_leaves_no_picture_over_the_screen(bool isAwaited)
    {
        // Opens another view in the middle of the change. The type check is needed because that
        // view raises the same event and would otherwise open yet another one.
        Views.OnViewWillAdd += load => Check(() =>
        {
            if (load.Context is SeasideView.Context) Views.AddView(new GreenRoomView.Context());
        });
        // This is the local function below, which hides the method of the same name.
        Views.OnViewDidAdd += Close;
        var change = Change(new SeasideView.Context());
        FramesUntil(() => change.HasEnded);
        // A removal that isn't awaited can outlast the change, so it gets time to end.
        Frames(60);
        Assert.Null(Views.GetView<GreenRoomView>());
        Assert.False(Cover.Enabled || InputService.Instance.IsLocked);

        System.Collections.IEnumerator Close(ViewLoadContext load)
        {
            if (load.Context is not SeasideView.Context) yield break;
            // By then the old screen has faded out.
            if (isAwaited) yield return Wait.Seconds(0.3);
            var closing = Views.RemoveView(Views.GetView<GreenRoomView>());
            // Waiting here holds up the change until the removal is over. Otherwise both run side
            // by side.
            if (isAwaited) yield return closing;
        }
    }

    [Fact]
    public void Of_several_buttons_tapped_in_one_frame_only_the_first_opens_its_view()
    {
        // The buttons are collected once, before the first tap, since all taps go to the same
        // view.
        var buttons = Views.GetView<GreenRoomView>()!.Object.GetAllBelow<StandardButton>();
        foreach (var name in (string[])["Seaside", "Stage", "Mail"])
        {
            var button = buttons.Single(button => button.Name == name).Transform;
            var place = Loop.Display.ToScreen(button, button.Rect.Center);
            // No frame runs between the taps, so all three reach the game together.
            Loop.Input.Touch(0, TouchPhase.Down, place);
            Loop.Input.Touch(0, TouchPhase.Up, place);
        }
        // Long enough for a wrongly accepted second tap to open its view as well.
        Frames(300);
        Assert.IsType<SeasideView>(Assert.Single(Views.GetViews<ViewService.ViewBase>()));
    }

    [Fact]
    public void Random_taps_and_back_keys_during_transitions_leave_a_usable_screen()
    {
        InputService.Instance.IsBackButtonEnable = true;
        // The fixed seed repeats the same sequence of actions in each run, so a failure can be
        // reproduced.
        var (random, opened) = (new Random(4), new HashSet<string>());
        Views.OnViewDidAdd += load => Check(() => opened.Add(load.Path));
        for (var i = 0; i < 300; i++)
        {
            // Collected anew in each round, because the last action may have opened or closed
            // views.
            var buttons = Views.GetViews<ViewService.ViewBase>().SelectMany(view => view.Object.GetAllBelow<StandardButton>())
                .Where(button => button.Name != "Mystery").ToArray();
            // One action in four is the back key, the others are taps on a random button of any
            // open view.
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
                // One touch in eight isn't lifted at once. Half of these are cancelled, and the
                // rest leave the finger down for later rounds.
                if (random.Next(8) > 0) Loop.Input.Touch(finger, TouchPhase.Up, place);
                else if (random.Next(2) > 0) Loop.Input.CancelAll();
            }
            // Two rounds in three wait for at most three frames, so that the next action falls
            // into a running transition. The others wait for up to 59 frames.
            Frames(random.Next(3) == 0 ? random.Next(60) : random.Next(4));
            // A limit on open views reveals taps that stack up views during transitions.
            Assert.True(Views.GetViews<ViewService.ViewBase>().Length < 12);
        }
        // Lifts fingers that are still down from earlier rounds, before the screen is expected to
        // settle.
        Loop.Input.CancelAll();
        Frames(300);
        // Shows that the random actions really got around between views and weren't just swallowed
        // by a locked screen.
        Assert.Equal(5, opened.Count);
        Assert.False(InputService.Instance.IsLocked || Cover.Enabled || Loading.IsShow);
        var change = Change(new GreenRoomView.Context());
        FramesUntil(() => change.HasEnded);
        Assert.IsType<GreenRoomView>(Assert.Single(Views.GetViews<ViewService.ViewBase>()));
        Assert.False(Overlay.Enabled);
    }

    [Fact]
    public void Two_hundred_transitions_leave_no_textures_objects_or_steps_behind()
    {
        // A first round creates what is made once and then kept, so that it is part of the first
        // measurement.
        Go(20);
        var before = Measure();
        Go(200);
        Assert.Equal(before, Measure());

        // Of 20 changes one goes to the stage, nine to the seaside and ten to the green room. Both
        // calls end with an odd index and so on the green room, which makes the measurements
        // comparable.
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
        // Anonymous objects are compared by their values, so one assertion covers all counts.
        object Measure() => new
        {
            Loop.Display.Batch!.Device.TextureCount, Objects = Loop.Scenes.Open.Sum(scene => scene.Roots.Sum(Count)),
            Steps = Loop.Steps.Count, Tweens = Loop.Tweens.Count, InputService.Instance.IsLocked,
        };

        // Counts the object itself and, recursively, everything below it.
        static int Count(SceneObject root) => 1 + root.Children.Sum(Count);
    }

    [Fact]
    public void The_small_loading_indicator_is_shown_during_requests_but_not_under_the_loading_screen()
    {
        var service = LoadingService.Instance;
        var indicator = service.Object.Find("ShortLoading")!;
        Frames(60);
        Assert.False(indicator.Active);
        var request = new Request();
        // The request stays open until the test sets IsOver, so the indicator can be watched for
        // as long as needed.
        service.StartStep(HttpService.Instance.Request(request));
        Frames(60);
        Assert.True(indicator.Active);
        // Hides the indicator although the request is still running. Setting it back has to bring
        // the indicator up again.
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
        // The indicator outlasts the request: it is still there after 25 frames and gone after 35,
        // so short gaps between requests don't make it flicker.
        Assert.True(indicator.Active);
        Frames(10);
        Assert.False(indicator.Active);
    }

    [Fact]
    public void The_loading_indicator_is_shown_while_a_view_waits_but_not_while_a_view_is_animated()
    {
        var indicator = LoadingService.Instance.Object.Find("ShortLoading")!;
        Frames(60);
        Open(new PostcardView.Context());
        // The postcard's closing animation keeps input locked for more than half a second.
        var closing = Views.RemoveView(Views.GetView<PostcardView>());
        FramesUntil(() =>
        {
            Assert.False(indicator.Active);
            return closing.HasEnded;
        });
        var begin = 0d;
        // Keeps the next view waiting for two seconds, with input locked but nothing animated.
        Views.OnViewDidLoad += _ => Hesitate();
        var change = Change(new GreenRoomView.Context());
        FramesUntil(() => indicator.Active);
        // Counted from the moment the wait begins, so that waits shorter than about 0.3 seconds
        // show no indicator.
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

    /// <summary>
    /// The last two values are the seconds for which the indicator may be visible. It appears after
    /// about two seconds: a wait of 1.9 never shows it, and a wait of 4 shows it for about two. A
    /// wait of 2.1 would show it for only 0.1, but it stays for at least 0.4.
    /// </summary>
    [Theory]
    [InlineData(1.9, 0, 0)]
    [InlineData(2.1, 0.4, 0.8)]
    [InlineData(4, 1.9, 2.4)]
    public void The_large_loading_indicator_never_only_flashes_up_and_never_holds_up_the_next_screen(double wait, double least, double most)
    {
        var indicator = LoadingService.Instance.Object.Find("BareLoading")!;
        var (ready, seen) = (0d, 0);
        Views.OnViewDidLoad += _ => Hesitate();
        var change = Change(new SeasideView.Context());
        FramesUntil(() =>
        {
            if (indicator.Active) seen++;
            return change.HasEnded;
        });
        // The change ends soon after the view is ready, even if the indicator has to stay a little
        // longer.
        Assert.InRange(Game.Time.Now - ready, 0, 0.2);
        // Counts on after the change, since the indicator may then still be visible over the new
        // screen.
        for (var i = 0; i < 60; i++)
        {
            Frames();
            if (indicator.Active) seen++;
        }
        Assert.False(indicator.Active);
        // Sixty frames make a second, so 30 frames with the indicator count as 0.5.
        Assert.InRange(seen / 60d, least, most);

        System.Collections.IEnumerator Hesitate()
        {
            yield return Wait.Seconds(wait);
            ready = Game.Time.Now;
        }
    }

    [Fact]
    public void The_old_picture_stays_until_the_next_view_is_ready_if_a_change_begins_during_a_fade()
    {
        Open(new PostcardView.Context());
        var covers = new List<float>();
        Views.OnViewDidLoad += _ => Hesitate();
        var fade = ViewChangeEffectService.Instance.AlphaFadeEffect;
        // The change starts right after the fade's own step, when the cover would normally be
        // removed.
        var change = fade.StartStep(FadeAndChange());
        FramesUntil(() => change.HasEnded);
        Assert.All(covers, static alpha => Assert.Equal(1, alpha));
        Frames(30);
        Assert.False(Cover.Enabled);

        System.Collections.IEnumerator FadeAndChange()
        {
            yield return fade.FadeTo(static () => { });
            yield return Change(new SeasideView.Context());
        }

        System.Collections.IEnumerator Hesitate()
        {
            for (var i = 0; i < 60; i++)
            {
                // A hidden cover counts as 0, so it fails the later check just like a transparent
                // one.
                covers.Add(Cover.Enabled ? Cover.Color.A : 0);
                yield return null;
            }
        }
    }

    /// <summary>
    /// Single makes a missing or ambiguous name fail here instead of testing the wrong picture.
    /// </summary>
    private static RawImage Picture(string root, string name) =>
        Game.Scenes.Find("Bootstrap")!.Roots.Single(found => found.Name == root).GetAllBelow<RawImage>().Single(image => image.Name == name);

    private static Step Change(TivaneViewContext context) => Views.ChangeView(context.GetViewPath(), context);

    /// <summary>Returns the step of an event handler that only runs a check.</summary>
    private static System.Collections.IEnumerator Check(Action look)
    {
        look();
        yield break;
    }

    /// <summary>
    /// Opens a view over the others and waits 30 more frames, so that its animations don't disturb
    /// later checks.
    /// </summary>
    private void Open(TivaneViewContext context)
    {
        var step = Views.AddView(context);
        FramesUntil(() => step.HasEnded);
        Frames(30);
    }

    /// <summary>
    /// Waits for the removal and a single frame more, so that tests can still measure how long
    /// closing takes.
    /// </summary>
    private void Close(ViewService.ViewBase view)
    {
        var step = Views.RemoveView(view);
        FramesUntil(() => step.HasEnded);
        Frames();
    }

    /// <summary>Returns the brightness of the screen at a position such as "-560,-300", from 0 to 255.</summary>
    private int Brightness(string place) => (int)Convert.FromHexString(Look(place)).Average(value => value);

    /// <summary>
    /// A request without any network traffic, which lasts until the test sets IsOver.
    /// </summary>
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
