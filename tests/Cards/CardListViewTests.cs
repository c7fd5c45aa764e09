using QIR.CORVANTE;

namespace Tivane.Tests.Cards;

/// <summary>The card list of a player who has as many cards as there is room for.</summary>
public sealed class CardListViewTests : PlayedGame
{
    [Fact]
    public void Filter_order_and_rooms_follow_what_is_chosen()
    {
        Server.Switches.Set("player collector");
        Driver.Open("IdolMenuCardListView");
        Until(() => Manager.IsComplete);
        Assert.Equal(200, Shown.Count);
        Driver.Expect("\"200/200\"");

        Driver.Tap("Filter");
        Driver.Tap("Rarity7");
        Driver.Tap("Attribute1");
        Driver.Tap("Close");
        Driver.ExpectNone("IdolMenuFilterView");
        Driver.Expect("\"Filtered\"");
        Assert.NotEmpty(Shown);
        Assert.All(Shown, static card => Assert.Equal(("7", AttributeType.Rock), (card.RarityId, card.Attribute)));

        Driver.Tap("Sort");
        Driver.Tap("Level");
        Driver.Tap("Close");
        Driver.ExpectNone("IdolMenuSortView");
        Driver.Tap("Order");
        Assert.Equal(Shown.OrderByDescending(static card => card.Level), Shown);
        // The cells stand as the cards do.
        Assert.Equal(Shown, ViewService.Instance.GetView<IdolMenuCardListView>()!.Object.GetAllBelow<IdolMenuCardData>().Select(static cell => cell.CardData));

        Driver.Tap("Waiting");
        Until(() => Manager.IsComplete && Shown.Count == 300);
        Driver.Expect("\"300/300\"");
        Driver.Expect("\"Filter\"");
    }

    private static IdolMenuCardManager Manager => ViewService.Instance.GetView<IdolMenuCardListView>()!.Object.GetBelow<IdolMenuCardManager>()!;

    private static List<UserCardBaseStruct> Shown => Manager.UserCardList;
}
