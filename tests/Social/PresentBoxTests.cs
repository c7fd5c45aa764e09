using QIR.CORVANTE;
using Tivane.SampleServer;

namespace Tivane.Tests.Social;

/// <summary>Tests the present box, and how the rows of received presents disappear from its list.</summary>
public sealed class PresentBoxTests : PlayedGame
{
    /// <summary>Number of presents that the prepared player "hoarder" has in addition to those of every new player.</summary>
    private const int Hoarded = 260;

    private static List<PresentIcon> Rows => ViewService.Instance.GetView<PresentBoxView>()!.Object.GetAllBelow<PresentIcon>();

    [Fact]
    public void Rows_of_received_presents_disappear_even_if_the_tab_is_changed_meanwhile()
    {
        Open("trained");
        var all = Rows.Count;
        Take("Take");
        // The player opens the history before the row of the received present has disappeared.
        Driver.Wait(0.5);
        Driver.Tap("Tabs/History");
        Driver.Wait(1);
        Assert.Single(ViewService.Instance.GetView<PresentBoxView>()!.Object.GetAllBelow<PresentBoxHistoryIcon>());
        Driver.Tap("Tabs/Present");
        Driver.Wait(1);
        Assert.Equal(all - 1, Rows.Count);
        // The next present is taken while the row of the last one is still disappearing.
        Take("Take");
        Take("Take");
        Driver.Wait(2);
        Assert.Equal(all - 3, Rows.Count);
        while (Rows.Count > 0)
        {
            Take("Take");
            Driver.Wait(2);
        }
        Driver.Expect("NoPresent");
        Assert.All(["All", "AllButCards"],
            static name => Assert.False(ViewService.Instance.GetView<PresentBoxView>()!.Object.GetAllBelow<StandardButton>()
                .Find(button => button.Name == name)!.Interactable));
    }

    [Fact]
    public void A_double_tap_on_the_present_box_does_not_take_the_first_present_in_it()
    {
        Server.Switches.Set("player trained");
        GoHome();
        Driver.Tap("Present");
        Until(static () => IsOpen<PresentBoxView>() && Rows.Count > 0);
        Driver.Wait(0.2);
        // Taps the position at which the present box has the button of its first row.
        Driver.Tap("1013,452");
        Driver.Wait(1.5);
        Assert.False(IsOpen<ItemAcceptPopupView>());
        Driver.Tap("1013,452");
        Driver.View(nameof(ItemAcceptPopupView));
    }

    [Fact]
    public void A_card_without_space_in_the_card_list_stays_in_the_present_box_and_this_is_explained()
    {
        Open("collector");
        Driver.Tap("All");
        Driver.View(nameof(ItemAcceptPopupView));
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(CommonConfirmView));
        Driver.Expect("\"Saved for Later\"");
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(PresentBoxView));
        Driver.Wait(2);
        // Lemonade stays in the present box too, because the player's stamina is full.
        Assert.All(Rows, static row => Assert.True(row.IsCard || IsDrink(row)));
        var card = Assert.Single(Rows, static row => row.IsCard);
        // If only this card is taken, the explanation is shown at once, and the card keeps its row.
        card.Object.GetBelow<StandardButton>()!.OnClick.Invoke();
        Driver.View(nameof(CommonConfirmView));
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(PresentBoxView));
        Driver.Wait(1);
        Assert.Contains(card, Rows);
    }

    [Fact]
    public void Lemonade_that_stays_in_the_present_box_is_explained_whether_or_not_there_is_anything_else_to_take()
    {
        Open("trained");
        Driver.Tap("All");
        Driver.View(nameof(ItemAcceptPopupView));
        Driver.Expect($"\"{LanguageService.Instance.Text("PresentBox020")}\"");
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(PresentBoxView));
        Driver.Wait(2);
        Assert.False(IsOpen<CommonConfirmView>());
        Assert.All(Rows, static row => Assert.True(IsDrink(row)));
        Driver.Tap("All");
        Driver.View(nameof(CommonConfirmView));
        Driver.Expect("\"Saved for Later\"");
    }

    [Fact]
    public void Presents_that_move_up_get_their_rows_while_another_present_is_being_taken()
    {
        Open("hoarder");
        Assert.Equal(ConstList.PRESENT_BOX_MAX, Rows.Count);
        var cards = Rows.Count(static row => row.IsCard);
        Take("AllButCards");
        // Takes a card while the rows of all other presents are still disappearing.
        Rows.Find(static row => row.IsCard)!.Object.GetBelow<StandardButton>()!.OnClick.Invoke();
        Driver.View(nameof(ItemAcceptPopupView));
        Driver.Wait(2);
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(PresentBoxView));
        Driver.Wait(2);
        // The present box shows only a limited number of presents. Those beyond the limit have now moved up.
        Assert.Equal(cards - 1 + Hoarded + Server.Master.Of<FirstPresent>().Count - ConstList.PRESENT_BOX_MAX, Rows.Count(static row => !IsDrink(row)));
    }

    [Theory, InlineData("lose"), InlineData("slow 30")]
    public void Presents_are_received_exactly_once_if_the_reply_is_lost_or_late(string fault)
    {
        Open("trained");
        var stars = Stars() + Rows.Where(static row => row.Present.PresentGoods.Id == "101").Sum(static row => row.Present.PresentGoods.Quantity);
        Server.Switches.Set(fault + " present/receive");
        Driver.Tap("All");
        RestartAfterError();
        Assert.Equal(stars, Stars());
        Driver.Open(nameof(PresentBoxView));
        Assert.All(Rows, static row => Assert.True(IsDrink(row)));
    }

    [Fact]
    public void The_callback_for_removed_rows_runs_once_when_their_last_gap_has_closed()
    {
        Open("trained");
        var manager = ViewService.Instance.GetView<PresentBoxView>()!.Object.GetBelow<VerticalElementsEjectManager>()!;
        var ends = 0;
        manager.Eject([], () => ends++);
        Assert.Equal(1, ends);
        var rows = Rows[0].Object.Parent!;
        var height = rows.Transform.Size.Y;
        // A placeholder must close its gap even if no row has left the list there.
        manager.Eject([new("Gap", rows)], () => ends++);
        Driver.Wait(1);
        Assert.Equal(new { ends = 2, Height = height }, new { ends, Height = rows.Transform.Size.Y });
        var left = Rows.Count - 3;
        manager.StampAndRemove(Rows.ConvertAll(static row => row.Object)[..3], () => ends++);
        Driver.Wait(0.6);
        Assert.Equal(new { ends = 2, Rows = left }, new { ends, Rows = Rows.Count(row => row.Object.Parent == rows) });
        Driver.Wait(1);
        Assert.Equal(new { ends = 3, Rows = left }, new { ends, Rows = Rows.Count });
    }

    private static bool IsDrink(PresentIcon row) => row.Present.PresentGoods.Id is "5" or "6";

    private static int Stars() => UserService.Instance.StructCache.Get<UserMoneyStruct>()!.FreeStone;

    private void Open(string player)
    {
        Server.Switches.Set("player " + player);
        GoHome();
        Driver.Open(nameof(PresentBoxView));
        Driver.Wait(1.5);
    }

    private void Take(string button)
    {
        Driver.Tap(button);
        Driver.View(nameof(ItemAcceptPopupView));
        Driver.Press(KeyCode.Escape);
        Until(static () => !IsOpen<ItemAcceptPopupView>());
    }
}
