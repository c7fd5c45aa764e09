/*
 * Opens, closes and replaces ParcelView at many different frames, and checks that the global menu,
 * the back key and the home screen survive it. The tests use Views directly where the moment
 * matters, because Driver.Open waits for the screen. ExpectHome describes the home screen at rest,
 * and GoBack ends with it, so a round that leaves something behind fails before the next one
 * begins. ExpectBehindPopup and ExpectBehind check the order of menu and pop-ups, and Cards asks
 * the server what the player owns.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Home;

/// <summary>
/// Tests what all screens that open over the home screen have in common. Here the sample screen <see cref="ParcelView"/> represents them.
/// </summary>
public sealed class OverHomeTests : PlayedGame
{
    private static GlobalMenuHeader Header => GlobalMenuService.Instance.Header!;

    private static GlobalMenuFooter Footer => GlobalMenuService.Instance.Footer!;

    private static ViewService Views => ViewService.Instance;

    [Fact]
    public void The_global_menu_is_below_pop_ups_before_during_and_after_a_screen_over_home()
    {
        GoHome();
        ExpectHome();
        // The second round starts from the state that the first one left, so it also finds a
        // drawing order that isn't restored on closing.
        for (var i = 0; i < 2; i++)
        {
            Driver.Open(nameof(ParcelView));
            Driver.Wait(1);
            Assert.False(Footer.IsOpenFooterMenu());
            ExpectBehindPopup("Ways/Home");
            Driver.Tap("Ways/Back");
            Driver.View(nameof(HomeView));
            Driver.Wait(1);
            ExpectHome();
            ExpectBehindPopup("Footer/Menu/Row/Live");
        }
    }

    [Fact]
    public void A_parcel_gives_its_goods_once_a_day_even_if_the_reply_is_lost()
    {
        GoHome();
        Driver.Open(nameof(ParcelView));
        var cards = Cards();
        // The server carries out the request but the client gets no reply. The count after the
        // restart shows this: the card has arrived although the client saw an error.
        Server.Switches.Set("lose parcel/open");
        Driver.Wait(1);
        Driver.Tap("Frame/Open");
        Until(static () => ErrorService.Instance.IsShow);
        Server.Switches.Set("normal");
        Restart(() => Driver.Tap("\"Start Again\""));
        Entries.Clear();
        GoHome();
        Assert.Equal(cards + 1, Cards());
        Driver.Open(nameof(ParcelView));
        Driver.Wait(1);
        // The parcel was already opened today, so touching the button must not bring up the pop-up
        // with the goods.
        Driver.Rest("Frame/Open");
        Driver.Lift();
        Assert.Null(Views.GetView<ItemAcceptPopupView>());
        // Moves on by one day of 86400 seconds. The screen is then closed and opened again, so
        // that it learns that a new parcel is ready.
        Server.Switches.Set("skip 86400");
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Driver.Open(nameof(ParcelView));
        Driver.Wait(1);
        Driver.Tap("Frame/Open");
        Driver.View(nameof(ItemAcceptPopupView));
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(ParcelView));
        Assert.Equal(cards + 2, Cards());
    }

    [Fact]
    public void The_back_key_leads_home_at_every_moment_while_a_screen_over_home_opens()
    {
        GoHome();
        // Tries 24 moments, from 0 to 69 frames after the start of the opening, so the back key
        // meets the screen while it loads, moves in or is open.
        for (var frame = 0; frame < 70; frame += 3)
        {
            Views.AddView(new ParcelView.Context());
            Frames(frame);
            GoBack();
        }
        // If the screen is open twice, the back button closes only the upper one.
        Driver.Open(nameof(ParcelView));
        Views.AddView(new ParcelView.Context());
        Driver.Wait(1);
        Driver.Tap("Ways/Back");
        Driver.Wait(1);
        // One ParcelView is left below the closed one, so the footer must stay closed as well.
        Assert.Single(Views.GetViews<ParcelView>());
        Assert.False(Footer.IsOpenFooterMenu());
        GoBack();
        // Here the screen replaces the home screen, so the back key must open the home screen again.
        Views.ChangeView(new ParcelView.Context());
        Driver.View(nameof(ParcelView));
        GoBack();
    }

    [Fact]
    public void A_screen_that_opens_while_another_one_closes_has_the_global_menus_header()
    {
        GoHome();
        Driver.Open(nameof(ParcelView));
        // The new screen opens 0 to 27 frames after the old one began to close. The old one's
        // closing must not send the header back to its state at home.
        for (var frame = 0; frame < 30; frame += 3)
        {
            Driver.Wait(1);
            Views.RemoveView(Views.GetView<ParcelView>());
            Frames(frame);
            Views.AddView(new ParcelView.Context());
            Driver.Wait(1);
            Assert.Single(Views.GetViews<ParcelView>());
            Assert.True(!Footer.IsOpenFooterMenu() && Header.Object.GetBelow<Animator>()!.IsPlaying("open"));
            Driver.Expect("Frame/Open");
        }
        GoBack();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_home_screen_is_complete_if_it_opens_while_another_screen_opens_or_closes(bool isClosing)
    {
        GoHome();
        for (var frame = 0; frame < 60; frame += 4)
        {
            // Closing needs a screen that is completely open, so Driver.Open waits for it first.
            // For opening, AddView merely begins, and the home screen interrupts it after the
            // given frames.
            if (isClosing) Driver.Open(nameof(ParcelView));
            if (isClosing) Views.RemoveView(Views.GetView<ParcelView>());
            else Views.AddView(new ParcelView.Context());
            Frames(frame);
            Views.ChangeView(new HomeView.Context());
            Driver.Wait(3);
            // If the screen was still loading, it opens over the new home screen.
            if (Views.GetView<ParcelView>() is not null) Driver.Press(KeyCode.Escape);
            Driver.Wait(1);
            ExpectHome();
        }
    }

    /// <summary>
    /// The server answers requests under the path with error 1001. The number of frames lies
    /// between the closing of the old screen and the opening of the next, so the pop-up appears at
    /// different points of the change.
    /// </summary>
    [Theory]
    [InlineData("parcel/", "ParcelView", 0)]
    [InlineData("parcel/", "ParcelView", 10)]
    [InlineData("event/collect", "HomeView", 0)]
    [InlineData("home/collect", "HomeView", 20)]
    [InlineData("music/", "LiveSelectView", 0)]
    public void The_pop_up_for_a_required_update_is_above_the_menu_even_if_it_opens_between_two_screens(string path, string next, int frames)
    {
        GoHome();
        Driver.Open(nameof(ParcelView));
        Driver.Wait(1);
        // Set after ParcelView has opened, because its own requests would otherwise fail too
        // early.
        Server.Switches.Set($"error 1001 {path}");
        Views.RemoveView(Views.GetView<ParcelView>());
        Frames(frames);
        if (next == nameof(ParcelView)) Views.AddView(new ParcelView.Context());
        else Views.ChangeView(next == nameof(HomeView) ? new HomeView.Context() : new LiveSelectView.Context());
        Driver.View(nameof(UpdateRequiredPopupView));
        Driver.Wait(2);
        ExpectBehind(Views.GetView<UpdateRequiredPopupView>()!);
        Driver.Tap("Buttons/Decide");
        Driver.View(nameof(WebView));
        Driver.Wait(0.5);
        ExpectBehind(Views.GetView<WebView>()!);
        Driver.Tap("Close");
        Driver.ExpectNone(nameof(WebView));
    }

    /// <summary>
    /// At home there is exactly one view, the footer is open and the header plays "close"; over
    /// other screens it is the reverse. The input must be unlocked, and no picture of the
    /// background effect may remain enabled.
    /// </summary>
    private static void ExpectHome()
    {
        Assert.IsType<HomeView>(Assert.Single(Views.GetViews<TivaneViewBase>()));
        Assert.True(Footer.IsOpenFooterMenu() && Header.Object.GetBelow<Animator>()!.IsPlaying("close"));
        Assert.False(InputService.Instance.IsLocked
            || ViewChangeEffectService.Instance.BackgroundFocusEffect.Object.GetAllBelow<RawImage>().Any(static image => image.Enabled));
    }

    /// <summary>
    /// Checks that the global menu's header is drawn below a pop-up. If both canvases have the same order, the header is below because it was opened
    /// first.
    /// </summary>
    private static void ExpectBehind(TivaneViewBase popup) => Assert.True(Header.Object.GetAbove<Canvas>()!.Order <= popup.Object.GetBelow<Canvas>()!.Order);

    /// <summary>
    /// Presses the back key at least four times, and until the screen has closed. Players press it too early, or more often than necessary.
    /// </summary>
    private void GoBack()
    {
        for (var i = 0; i < 4 || Views.GetView<ParcelView>() is not null; i++)
        {
            // Ends the test if the screen is still there after 100 presses, instead of looping
            // forever.
            Assert.True(i < 100);
            Driver.Press(KeyCode.Escape);
        }
        Driver.View(nameof(HomeView));
        Driver.Wait(1);
        ExpectHome();
    }

    /// <summary>
    /// Asks the server for the cards, so the count doesn't depend on what the client has cached.
    /// </summary>
    private int Cards()
    {
        UserCardList? cards = null;
        APIService.Instance.Send("card/collect", new UserCardList(), reply => cards = reply);
        Until(() => cards is not null);
        return cards!.ListData.Count;
    }

    /// <summary>
    /// Opens the header's menu as a pop-up over the current screen and closes it again at the end.
    /// The given button must exist on that screen: the tap has to fail because the pop-up covers
    /// it, not because the button is missing.
    /// </summary>
    private void ExpectBehindPopup(string button)
    {
        Driver.Tap("Bar/Menu");
        Driver.View(nameof(HeaderMenuPopupView));
        Driver.Wait(0.5);
        Assert.ThrowsAny<Exception>(() => Driver.Tap(button));
        ExpectBehind(Views.GetView<HeaderMenuPopupView>()!);
        Driver.Tap("Buttons/Close");
        Driver.ExpectNone(nameof(HeaderMenuPopupView));
    }
}
