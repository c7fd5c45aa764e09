using QIR.CORVANTE;
using Tivane.SampleServer;

namespace Tivane.Tests.Social;

/// <summary>The parcel at home, and the rows that leave it.</summary>
public sealed class PresentBoxTests : PlayedGame
{
    /// <summary>What the hoarder never opens, beside all that a new player finds.</summary>
    private const int Hoarded = 260;

    private static List<PresentIcon> Rows => ViewService.Instance.GetView<PresentBoxView>()!.Object.GetAllBelow<PresentIcon>();

    [Fact]
    public void Rows_leave_when_they_are_taken_and_a_tab_change_in_between_ends_nothing_for_good()
    {
        Open("trained");
        var all = Rows.Count;
        Take("Take");
        // He looks at the history before the row has gone.
        Driver.Wait(0.5);
        Driver.Tap("Tabs/History");
        Driver.Wait(1);
        Assert.Single(ViewService.Instance.GetView<PresentBoxView>()!.Object.GetAllBelow<PresentBoxHistoryIcon>());
        Driver.Tap("Tabs/Present");
        Driver.Wait(1);
        Assert.Equal(all - 1, Rows.Count);
        // The next one is taken while the last one still leaves.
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
    public void A_second_tap_on_the_parcel_takes_nothing_under_its_lid()
    {
        Server.Switches.Set("player trained");
        GoHome();
        Driver.Tap("Present");
        Until(static () => IsOpen<PresentBoxView>() && Rows.Count > 0);
        Driver.Wait(0.2);
        // The first row's button lies there.
        Driver.Tap("1013,452");
        Driver.Wait(1.5);
        Assert.False(IsOpen<ItemAcceptPopupView>());
        Driver.Tap("1013,452");
        Driver.View(nameof(ItemAcceptPopupView));
    }

    [Fact]
    public void A_card_without_room_stays_in_its_row_and_the_player_hears_why()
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
        // So do drinks, because he has no thirst.
        Assert.All(Rows, static row => Assert.True(row.IsCard || IsDrink(row)));
        var card = Assert.Single(Rows, static row => row.IsCard);
        // Alone it is told at once, and keeps its place.
        card.Object.GetBelow<StandardButton>()!.OnClick.Invoke();
        Driver.View(nameof(CommonConfirmView));
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(PresentBoxView));
        Driver.Wait(1);
        Assert.Contains(card, Rows);
    }

    [Fact]
    public void Drinks_that_wait_are_explained_when_there_is_nothing_else_to_take()
    {
        Open("trained");
        Take("All");
        Driver.Wait(2);
        Assert.False(IsOpen<CommonConfirmView>());
        Assert.All(Rows, static row => Assert.True(IsDrink(row)));
        Driver.Tap("All");
        Driver.View(nameof(CommonConfirmView));
        Driver.Expect("\"Saved for Later\"");
    }

    [Fact]
    public void What_moves_up_finds_its_row_while_the_next_present_is_being_taken()
    {
        Open("hoarder");
        Assert.Equal(ConstList.PRESENT_BOX_MAX, Rows.Count);
        var cards = Rows.Count(static row => row.IsCard);
        Take("AllButCards");
        // The last of the cards goes while all else still leaves.
        Rows.Find(static row => row.IsCard)!.Object.GetBelow<StandardButton>()!.OnClick.Invoke();
        Driver.View(nameof(ItemAcceptPopupView));
        Driver.Wait(2);
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(PresentBoxView));
        Driver.Wait(2);
        // Some have waited outside.
        Assert.Equal(cards - 1 + Hoarded + Server.Master.Of<FirstPresent>().Count - ConstList.PRESENT_BOX_MAX, Rows.Count(static row => !IsDrink(row)));
    }

    [Fact]
    public void What_was_taken_when_the_answer_was_lost_is_there_once()
    {
        Open("trained");
        var stars = Stars() + Rows.Where(static row => row.Present.PresentGoods.Id == "101").Sum(static row => row.Present.PresentGoods.Quantity);
        Server.Switches.Set("lose present/receive");
        Driver.Tap("All");
        StartAgain();
        Assert.Equal(stars, Stars());
        Driver.Open(nameof(PresentBoxView));
        Assert.All(Rows, static row => Assert.True(IsDrink(row)));
    }

    [Fact]
    public void A_run_of_leaving_rows_ends_once_when_the_last_gap_has_closed()
    {
        Open("trained");
        var manager = ViewService.Instance.GetView<PresentBoxView>()!.Object.GetBelow<VerticalElementsEjectManager>()!;
        var ends = 0;
        manager.Eject([], () => ends++);
        Assert.Equal(1, ends);
        var rows = Rows[0].Object.Parent!;
        var height = rows.Transform.Size.Y;
        // A gap that nobody has left closes all the same.
        manager.Eject([new("Gap", rows)], () => ends++);
        Driver.Wait(1);
        Assert.Equal((2, height), (ends, rows.Transform.Size.Y));
        var left = Rows.Count - 3;
        manager.Leave(Rows.ConvertAll(static row => row.Object)[..3], () => ends++);
        Driver.Wait(0.6);
        Assert.Equal((2, left), (ends, Rows.Count(row => row.Object.Parent == rows)));
        Driver.Wait(1);
        Assert.Equal((3, left), (ends, Rows.Count));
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
