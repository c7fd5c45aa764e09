using QIR.CORVANTE;
using Tivane.Desktop;

namespace Tivane.Tests.Rewards;

/// <summary>The pop-up in which every reward ends.</summary>
public sealed class ItemAcceptTests : PlayedGame
{
    private readonly List<string> calls = [];

    [Theory]
    [InlineData(0, "Few")]
    [InlineData(2, "Few")]
    [InlineData(3, "Items")]
    [InlineData(24, "Items")]
    public void Everything_lands_in_its_order_with_picture_and_number(int count, string place)
    {
        GoHome();
        var goods = Enumerable.Range(1, count).Select(static number => new PresentGoodsStruct { Id = $"{number}", Quantity = number * 500 }).ToList();
        var view = Open(new(), goods);
        var cells = view.Object.GetAllBelow<ItemAcceptObject>();
        Assert.All(cells, static cell => Assert.Equal(0, cell.Object.GetBelow<CanvasGroup>()!.Alpha));
        Driver.Wait(2.5);
        Assert.Equal(goods.Select(static thing => $"×{thing.Quantity:#,0}"), cells.Select(static cell => cell.Object.GetBelow<StandardText>()!.Text));
        Assert.All(cells, cell => Assert.Equal((place, 1), (cell.Object.Parent!.Name, cell.Object.GetBelow<CanvasGroup>()!.Alpha)));
        // Items end with 16: whatever has no picture still has its number.
        Assert.Equal(Math.Min(16, count),
            cells.Count(static cell => cell.Object.GetAllBelow<Image>().Any(static image => image is { Name: "Picture", Enabled: true, Sprite: not null })));
        Entries.Clear();
    }

    [Theory]
    [InlineData(2)]
    [InlineData(30)]
    public void Each_thing_has_its_name_and_a_touch_tells_what_it_is_for(int count)
    {
        GoHome();
        var master = new SampleServer.Master(Path.Combine(ProgramFolders.Content, "../../content/Server"));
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
    public void A_picture_that_is_late_or_never_comes_changes_no_place_and_lets_no_touch_through(string fault, bool isSeen)
    {
        GoHome();
        Server.Switches.Set($"{fault} AssetBundle/Android/Tivane-Card-Small");
        ViewService.Instance.StartStep(ItemAcceptPopupView.Open(
            [new() { Type = PresentType.Card, Id = "100702", Icon = "100702" }, new() { Type = PresentType.Coin, Icon = "105" }]));
        Until(static () => !InputService.Instance.IsLocked);
        Driver.Wait(1.5);
        var pictures = ViewService.Instance.GetView<ItemAcceptPopupView>()!.Object.GetAllBelow<ItemAcceptObject>()
            .Select(static cell => cell.Object.GetAllBelow<Image>(includeInactive: true).First(static image => image.Name == "Picture").Sprite?.Path);
        Assert.Equal([isSeen ? PathHelper.SmallCardIconPath("100702") : null, PathHelper.ItemIconPath("105")], pictures);
        Assert.False(ErrorService.Instance.IsShow);
        Entries.Clear();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Its_caller_hears_once_of_the_end_however_hastily_it_is_closed(bool isByKey)
    {
        GoHome();
        var view = Open(new() { TitleTextParameters = [3], BodyTextId = "Math002", BodyTextParameters = [1234] }, []);
        Assert.Equal((LanguageService.Instance.Text("ItemAccept001"), "1,234"),
            (view.Object.GetBelow<CommonPopup>()!.TitleText.Text, view.Object.GetAllBelow<StandardText>().First(static text => text.Name == "Words").Text));
        Driver.Wait(0.5);
        for (var i = 0; i < 2; i++)
            if (isByKey) Driver.Press(KeyCode.Escape);
            else Driver.Tap("640,147");
        Driver.ExpectNone(nameof(ItemAcceptPopupView));
        Assert.Equal(["closed", "removed"], calls);
    }

    [Fact]
    public void There_is_a_picture_of_all_that_can_be_owned()
    {
        var paths = Art.Catalogue.Picture.All.Select(static picture => picture.Path).ToHashSet();
        var items = new SampleServer.Master(Path.Combine(ProgramFolders.Content, "../../content/Server")).Of<SampleServer.Item>();
        Assert.All(items, item => Assert.Contains(PathHelper.ItemIconPath(item.ItemId), paths));
    }

    private ItemAcceptPopupView Open(ItemAcceptPopupView.Context context, List<PresentGoodsStruct> goods)
    {
        (context.OnClose, context.OnRemoved) = (() => calls.Add("closed"), () => calls.Add("removed"));
        ViewService.Instance.StartStep(ItemAcceptPopupView.Open(goods, context));
        Driver.View(nameof(ItemAcceptPopupView));
        return ViewService.Instance.GetView<ItemAcceptPopupView>()!;
    }
}
