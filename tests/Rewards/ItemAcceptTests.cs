using QIR.CORVANTE;

namespace Tivane.Tests.Rewards;

/// <summary>The pop-up in which every reward ends.</summary>
public sealed class ItemAcceptTests : PlayedGame
{
    private readonly List<string> calls = [];

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 1)]
    [InlineData(3, 3)]
    [InlineData(8, 3)]
    [InlineData(24, 3)]
    public void Shots(int count, int x)
    {
        GoHome();
        Open([.. Enumerable.Range(0, count).Select(i => new PresentGoodsStruct { Id = $"{i % 12 + 1}", Quantity = i * i * 7 + x })]);
        Driver.Wait(0.7);
        Driver.Shot($"/tmp/rw/{count}a.png");
        Driver.Wait(2);
        Driver.Shot($"/tmp/rw/{count}.png");
        Driver.Tap("Close");
        Driver.ExpectNone(nameof(ItemAcceptPopupView));
    }

    private void Open(List<PresentGoodsStruct> goods)
    {
        var context = new ItemAcceptPopupView.Context { OnClose = () => calls.Add("closed"), OnRemoved = () => calls.Add("removed") };
        var load = ViewService.Instance.StartStep(AcceptItem.Load(goods, static thing => PathHelper.ItemIconPath(thing.Id), context.AcceptItemList));
        Until(() => load.IsCompleted);
        ViewService.Instance.AddView(context);
        Driver.View(nameof(ItemAcceptPopupView));
    }
}
