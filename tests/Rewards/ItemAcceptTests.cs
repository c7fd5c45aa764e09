/*
 * Checks the reward pop-up in a running game: its layout, names, descriptions, pictures, callbacks
 * and behaviour under hasty input. Most tests go to the home screen, open the pop-up and act
 * through Driver, which taps and presses keys like a player, and then examine the cells below the
 * view. The private Open shows the pop-up, records its callbacks in calls and returns the view.
 * One test looks only at data: each item of the sample server needs a picture in the art
 * catalogue.
 */
using QIR.CORVANTE;
using Tivane.Desktop;

namespace Tivane.Tests.Rewards;

/// <summary>Tests the pop-up that shows every reward.</summary>
public sealed class ItemAcceptTests : PlayedGame
{
    /// <summary>
    /// The callbacks in the order in which they ran. xUnit creates a new object for each test case,
    /// so the list starts empty.
    /// </summary>
    private readonly List<string> calls = [];

    /// <summary>
    /// Up to two rewards are placed below Few, three or more below Items. The cases 2 and 3 lie on
    /// either side of that limit.
    /// </summary>
    [Theory]
    [InlineData(0, "Few")]
    [InlineData(2, "Few")]
    [InlineData(3, "Items")]
    [InlineData(24, "Items")]
    public void All_rewards_appear_in_their_order_with_their_pictures_and_quantities(int count, string place)
    {
        GoHome();
        // Quantities are 500, 1000, 1500 and so on, so each cell has its own text, such as
        // "×1,000" for the second, and a wrong order would show.
        var goods = Enumerable.Range(1, count).Select(static number => new PresentGoodsStruct { Id = $"{number}", Quantity = number * 500 }).ToList();
        var view = Open(new(), goods);
        var cells = view.Object.GetAllBelow<ItemAcceptObject>();
        // The cells exist as soon as the pop-up is open, but they need time to become fully
        // opaque.
        Driver.Wait(2.5);
        Assert.Equal(goods.Select(static thing => $"×{thing.Quantity:#,0}"), cells.Select(static cell => cell.Object.GetBelow<StandardText>()!.Text));
        Assert.All(cells, cell => Assert.Equal(new { Parent = place, Alpha = 1f },
            new { Parent = cell.Object.Parent!.Name, cell.Object.GetBelow<CanvasGroup>()!.Alpha }));
        // Rewards without a picture, because there is no item with this id, must still show their quantity.
        Assert.Equal(goods.Count(thing => Server.Master.Of<SampleServer.Item>().Find(thing.Id) is not null),
            cells.Count(static cell => cell.Object.GetAllBelow<Image>().Any(static image => image is { Name: "Picture", Enabled: true, Sprite: not null })));
        Entries.Clear();
    }

    [Theory]
    [InlineData(2)]
    [InlineData(30)]
    public void Each_reward_has_its_name_and_a_tap_shows_its_description(int count)
    {
        GoHome();
        var master = new SampleServer.Master(Path.Combine(ProgramFolders.Content, "../../content/Server"));
        // Even positions hold item 10 and odd ones card 100702, so even the shorter list has one
        // of each kind.
        Open(new(), [.. Enumerable.Range(0, count).Select(i => SampleServer.Gift.Read([i % 2 == 0 ? "10" : "100702", "1"], master).Show(master))]);
        Driver.Wait(2);
        foreach (var (name, use) in ((string, string)[])[("CardName100702", "CardDescription"), ("ItemName10", "ItemDescription10")])
        {
            Driver.Tap($"\"{LanguageService.Instance.Text(name)}\"");
            Driver.Expect($"\"{LanguageService.Instance.Text(use)}\"");
        }
        Entries.Clear();
    }

    [Theory]
    [InlineData("slow 2", true)]
    [InlineData("slow 4", true)]
    [InlineData("status 500", false)]
    [InlineData("quiet", false)]
    public void A_late_or_missing_reward_picture_does_not_affect_the_pictures_of_other_rewards(string fault, bool isSeen)
    {
        GoHome();
        // Must be set before the pop-up opens, as it is to affect the request for the card's small
        // picture. The coin's picture comes from another path and has to appear in all four cases.
        Server.Switches.Set($"{fault} AssetBundle/Android/Tivane-Card-Small");
        ViewService.Instance.StartStep(ItemAcceptPopupView.Open(
            [new() { Type = PresentType.Card, Id = "100702", Icon = "100702" }, new() { Type = PresentType.Coin, Icon = "105" }]));
        Until(static () => !InputService.Instance.IsLocked);
        Driver.Wait(1.5);
        // Includes inactive images, so that a cell whose picture did not arrive yields null
        // instead of making First throw.
        var pictures = ViewService.Instance.GetView<ItemAcceptPopupView>()!.Object.GetAllBelow<ItemAcceptObject>()
            .Select(static cell => cell.Object.GetAllBelow<Image>(includeInactive: true).First(static image => image.Name == "Picture").Sprite?.Path);
        Assert.Equal([isSeen ? PathHelper.SmallCardIconPath("100702") : null, PathHelper.ItemIconPath("105")], pictures);
        Assert.False(ErrorService.Instance.IsShow);
        Entries.Clear();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_reward_pop_up_calls_its_callbacks_once_even_if_it_is_closed_twice_in_a_row(bool isByKey)
    {
        GoHome();
        var view = Open(new() { TitleTextParameters = [3], BodyTextId = "Math002", BodyTextParameters = [1234] }, []);
        // No title id was given, so the title falls back to ItemAccept001. The body shows its
        // parameter 1234 with a thousands separator.
        Assert.Equal((LanguageService.Instance.Text("ItemAccept001"), "1,234"),
            (view.Object.GetBelow<CommonPopup>()!.TitleText.Text, view.Object.GetAllBelow<StandardText>().First(static text => text.Name == "Words").Text));
        Driver.Wait(0.5);
        // The second tap or key follows without waiting for the pop-up to disappear, so it arrives
        // while the first one is still closing it.
        for (var i = 0; i < 2; i++)
            if (isByKey) Driver.Press(KeyCode.Escape);
            else Driver.Tap("640,147");
        Driver.ExpectNone(nameof(ItemAcceptPopupView));
        // Exactly one call of each, and OnClose comes before OnRemoved.
        Assert.Equal(["closed", "removed"], calls);
    }

    /// <summary>Many pop-ups open by themselves, for example at the end of a story, whose pages the player has turned by tapping.</summary>
    [Theory]
    [InlineData(nameof(ItemAcceptPopupView), "Thing")]
    [InlineData(nameof(LiveResultRankupPopupView), "Now")]
    [InlineData(nameof(LiveResultIntimacyupPopupView), "List")]
    public void Even_a_player_who_keeps_tapping_sees_what_a_pop_up_contains(string name, string content)
    {
        GoHome();
        ViewByName.Open(name);
        double? seen = null;
        // Taps and presses Escape at every check until the pop-up is gone. The wait can end only
        // after the content was once fully opaque, so a pop-up that closes too early fails the
        // test.
        Until(() =>
        {
            var view = ViewService.Instance.GetViews<FramedPopupView>().FirstOrDefault();
            // Keeps the first moment at which the content was fully visible, since ??= does not
            // overwrite it.
            if (view?.Object.GetAllBelow<CanvasGroup>().Find(group => group.Name == content) is { Alpha: 1 }) seen ??= Game.Time.RealNow;
            if (seen is not null && view is null) return true;
            Driver.Tap("640,147");
            Driver.Press(KeyCode.Escape);
            return false;
        });
        // The closing animation takes half of this time.
        Assert.True(Game.Time.RealNow - seen > 0.4);
    }

    [Fact]
    public void Every_item_that_a_player_can_own_has_a_picture()
    {
        var paths = Art.Catalogue.Picture.All.Select(static picture => picture.Path).ToHashSet();
        var items = new SampleServer.Master(Path.Combine(ProgramFolders.Content, "../../content/Server")).Of<SampleServer.Item>();
        Assert.All(items, item => Assert.Contains(PathHelper.ItemIconPath(item.ItemId), paths));
    }

    /// <summary>
    /// Replaces any OnClose and OnRemoved that the given context already has.
    /// </summary>
    private ItemAcceptPopupView Open(ItemAcceptPopupView.Context context, List<PresentGoodsStruct> goods)
    {
        (context.OnClose, context.OnRemoved) = (() => calls.Add("closed"), () => calls.Add("removed"));
        ViewService.Instance.StartStep(ItemAcceptPopupView.Open(goods, context));
        // The routine opens the view over several frames, so the view must be awaited here before
        // GetView can be relied on to return it.
        Driver.View(nameof(ItemAcceptPopupView));
        return ViewService.Instance.GetView<ItemAcceptPopupView>()!;
    }
}
