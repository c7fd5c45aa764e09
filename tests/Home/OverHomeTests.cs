using QIR.CORVANTE;

namespace Tivane.Tests.Home;

/// <summary>What all screens have in common that open over home, shown by the one that others are copied from.</summary>
public sealed class OverHomeTests : PlayedGame
{
    private static GlobalMenuHeader Header => GlobalMenuService.Instance.Header!;

    private static GlobalMenuFooter Footer => GlobalMenuService.Instance.Footer!;

    private static ViewService Views => ViewService.Instance;

    [Fact]
    public void The_menu_lies_behind_pop_ups_before_while_and_after_a_screen_is_open()
    {
        GoHome();
        ExpectHome();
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
    public void A_parcel_pays_once_and_its_goods_are_there()
    {
        GoHome();
        Driver.Open(nameof(ParcelView));
        var cards = Cards();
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
        Driver.Rest("Frame/Open");
        Driver.Lift();
        Assert.Null(Views.GetView<ItemAcceptPopupView>());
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
    public void The_back_key_leads_home_at_every_moment()
    {
        GoHome();
        for (var frame = 0; frame < 70; frame += 3)
        {
            Views.AddView(new ParcelView.Context());
            Frames(frame);
            GoBack();
        }
        // Of one that lies over another, only the upper one closes.
        Driver.Open(nameof(ParcelView));
        Views.AddView(new ParcelView.Context());
        Driver.Wait(1);
        Driver.Tap("Ways/Back");
        Driver.Wait(1);
        Assert.Single(Views.GetViews<ParcelView>());
        Assert.False(Footer.IsOpenFooterMenu());
        GoBack();
        // Another screen has led here, and home is not open.
        Views.ChangeView(new ParcelView.Context());
        Driver.View(nameof(ParcelView));
        GoBack();
    }

    [Fact]
    public void A_screen_that_comes_while_another_leaves_has_the_menu()
    {
        GoHome();
        Driver.Open(nameof(ParcelView));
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
    public void A_home_that_opens_anew_meanwhile_is_whole(bool isClosing)
    {
        GoHome();
        for (var frame = 0; frame < 60; frame += 4)
        {
            if (isClosing) Driver.Open(nameof(ParcelView));
            if (isClosing) Views.RemoveView(Views.GetView<ParcelView>());
            else Views.AddView(new ParcelView.Context());
            Frames(frame);
            Views.ChangeView(new HomeView.Context());
            Driver.Wait(3);
            // One that was still on its way opens over the new room.
            if (Views.GetView<ParcelView>() is not null) Driver.Press(KeyCode.Escape);
            Driver.Wait(1);
            ExpectHome();
        }
    }

    [Theory]
    [InlineData("parcel/", "ParcelView", 0)]
    [InlineData("parcel/", "ParcelView", 10)]
    [InlineData("event/collect", "HomeView", 0)]
    [InlineData("home/collect", "HomeView", 20)]
    [InlineData("music/", "LiveSelectView", 0)]
    public void Word_of_a_new_version_is_whole_while_one_screen_replaces_another(string path, string next, int frames)
    {
        GoHome();
        Driver.Open(nameof(ParcelView));
        Driver.Wait(1);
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

    private static void ExpectHome()
    {
        Assert.IsType<HomeView>(Assert.Single(Views.GetViews<TivaneViewBase>()));
        Assert.True(Footer.IsOpenFooterMenu() && Header.Object.GetBelow<Animator>()!.IsPlaying("close"));
        Assert.False(InputService.Instance.IsLocked
            || ViewChangeEffectService.Instance.BackgroundFocusEffect.Object.GetAllBelow<RawImage>().Any(static image => image.Enabled));
    }

    /// <summary>Of two with the same number, that of the scene that was opened first lies behind.</summary>
    private static void ExpectBehind(TivaneViewBase popup) => Assert.True(Header.Object.GetAbove<Canvas>()!.Order <= popup.Object.GetBelow<Canvas>()!.Order);

    /// <summary>Who is too early for the key presses it again, and others press it too often.</summary>
    private void GoBack()
    {
        for (var i = 0; i < 4 || Views.GetView<ParcelView>() is not null; i++)
        {
            Assert.True(i < 100);
            Driver.Press(KeyCode.Escape);
        }
        Driver.View(nameof(HomeView));
        Driver.Wait(1);
        ExpectHome();
    }

    private int Cards()
    {
        UserCardList? cards = null;
        APIService.Instance.Send("card/collect", new UserCardList(), reply => cards = reply);
        Until(() => cards is not null);
        return cards!.ListData.Count;
    }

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
