/*
 * Plays through the game's unit, favourite and card-trading screens and compares what they show
 * with the user data in the cache and, at some points, with the server's own answers. A test
 * steers the game with Driver and sets faults with Server.Switches just before the request they
 * are meant to hit. OpenDeck brings a unit on screen, PageInPlace finds its page, and Change fills
 * or empties one of its slots with the help of Cell. Card lists fill up over time, so their cells
 * may be read only once IsComplete is true.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Cards;

/// <summary>Tests the screens for units, for the favourite card and for trading in cards, with a player whose card list is full.</summary>
public sealed class DeckTests : PlayedGame
{
    /// <summary>
    /// Goes between a pop-up's name and a button's name, so that a tap on "Decide" means the button
    /// of that pop-up and not one of the same name in a view behind it.
    /// </summary>
    private const string Buttons = "/Popup/Fit/Frame/Buttons/";

    /// <summary>
    /// xUnit creates a new instance for each test case, so each row of a theory also starts by
    /// setting this player.
    /// </summary>
    public DeckTests() => Server.Switches.Set("player collector");

    /// <summary>
    /// Looked up anew on each access, because a restart or a change of view replaces the object.
    /// The edit view must be open.
    /// </summary>
    private static IdolMenuDeckManager Editor => ViewService.Instance.GetView<IdolMenuDeckEditView>()!.Object.GetBelow<IdolMenuDeckManager>()!;

    [Fact]
    public void A_unit_goes_on_stage_as_the_player_has_composed_it_even_after_a_restart()
    {
        OpenDeck(2);
        Driver.Tap("Rename");
        Driver.View(nameof(TextEditPopupView));
        Driver.Tap("Field");
        // The name is still "Unit 2", which has six characters, so eight presses empty the field.
        for (var i = 0; i < 8; i++) Driver.Press(KeyCode.Backspace);
        Driver.Type("Moonlit Six and More");
        Driver.Tap(nameof(TextEditPopupView) + Buttons + "Decide");
        // Of the 20 characters typed, the name keeps only the first 11.
        Driver.Expect("\"Moonlit Six\"");
        Driver.Tap("Recommend");
        Driver.View(nameof(RecommendedFormationPopupView));
        Driver.Tap(nameof(RecommendedFormationPopupView) + Buttons + "Decide");
        Driver.View(nameof(IdolMenuDeckEditView));
        var best = Cards(2);
        // Counting characters instead of cards also catches two different cards of the same
        // character, which would give 5.
        Assert.Equal(6, Cache<UserCardList>().ListData.Where(card => best.Contains(card.UserCardId)).DistinctBy(static card => card.CharacterId).Count());

        // A card that is already in the unit swaps places with the card in the chosen slot.
        Change(2, best[4]);
        (best[1], best[4]) = (best[4], best[1]);
        // Slot 2 is index 1, so a unit of a, b, c, d, e, f must now read a, e, c, d, b, f.
        Assert.Equal(best, Cards(2));
        Until(() => Figures().All(static figure => figure is not null));
        Driver.Tap("Main");
        Driver.Expect("\"Main Unit\"");
        Driver.Open(nameof(IdolMenuView));
        Driver.Tap("Favorite");
        Cell<IdolMenuFavoriteView>("9").OnSubmit();
        Driver.View(nameof(IdolMenuFavoritePopupView));
        Driver.Tap("\"Yes\"");
        Driver.View(nameof(IdolMenuView));

        // Makes the next change of the main unit fail. Unit 2 must therefore still be the main
        // unit after the restart, although unit 3 was tapped last.
        Server.Switches.Set("drop deck/maindeckchange");
        OpenDeck(3);
        Driver.Tap("Main");
        RestartAfterError();
        Driver.Open(nameof(IdolMenuDeckEditView));
        Assert.Equal(new { UserCardId = "9", MainDeckIndex = 2 }, new { User.UserCardId, User.MainDeckIndex });
        Assert.Equal(best, Cards(2));
        // Asks the server which unit it would use. The cache alone would not prove that the choice
        // was stored there.
        var next = CallServer("deck/collectdeckselectdeck", new DeckSelectDisplayStruct()).DeckIndex;
        Assert.Equal(2, next);
        var live = CallServer("live/livestartstructnew", new LiveStartStruct("6100000014", new(next), new(), isAuto: false, LiveBoostType.None));
        // The slots of the started live are compared by dress, so the card ids in the unit are
        // first translated into dress ids.
        var dresses = Cache<UserCardList>().ListData.ToDictionary(static card => card.UserCardId, static card => card.DressId);
        Assert.Equal(best.Select(id => dresses[id]), live.LiveUserDeck!.LiveUserDeckSlotList!.ListData.Select(static slot => slot.DressId));
    }

    [Fact]
    public void The_last_card_of_a_unit_cannot_be_removed()
    {
        OpenDeck(2);
        Change(3, "7");
        Driver.Expect("\"Unit 2\"");
        // "0" stands for an empty slot. Slot 3 is index 2.
        Assert.Equal(["0", "0", "7", "0", "0", "0"], Cards(2));
        // Clears the requests recorded so far. Otherwise the edit that put card 7 into the unit
        // would be found below.
        TakeRequests();
        Change(3, null);
        Driver.Expect("\"A unit needs at least one idol.\"");
        Driver.Tap("\"OK\"");
        Driver.View(nameof(IdolMenuCardChangeView));
        Assert.DoesNotContain("deck/edit", TakeRequests("/api/"));
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(IdolMenuDeckEditView));
    }

    [Fact]
    public void A_card_chosen_for_a_unit_stays_marked_when_the_list_is_sorted_or_filtered()
    {
        OpenDeck(2);
        // Opens the card list for the first slot. Change is no use here, as it would also confirm
        // the choice and close the list.
        PageInPlace().Object.GetAllBelow<IdolMenuCardData>()[0].Get<StandardButton>()!.OnSubmit();
        Cell<IdolMenuCardChangeView>("7").OnSubmit();
        var cards = ViewService.Instance.GetView<IdolMenuCardChangeView>()!.Object.GetBelow<IdolMenuCardManager>()!;
        Driver.Tap("Order");
        Assert.Equal(["7"], Marked());
        cards.OnFilterDone(new() { ["1"] = IdolMenuFilterView.FilterType.CharacterId });
        // Card 7 does not pass this filter, so no visible cell is marked. The choice itself must
        // survive until the filter is lifted.
        Assert.Empty(Marked());
        cards.OnFilterDone([]);
        Assert.Equal(["7"], Marked());
        Cell<IdolMenuCardChangeView>(null).OnSubmit();
        Driver.Tap("Order");
        // One marked cell without a card, which is the cell that empties the slot. This differs
        // from an empty result, where nothing is marked.
        Assert.Equal([null], Marked());

        IEnumerable<string?> Marked()
        {
            // Sorting and filtering rebuild the list, so its cells are read only after it is
            // complete again.
            Until(() => cards.IsComplete);
            return cards.Object.GetAllBelow<IdolMenuCardData>().Where(static cell => cell.IsSelect).Select(static cell => cell.CardData?.UserCardId);
        }
    }

    [Fact]
    public void A_long_press_on_an_empty_slot_does_nothing()
    {
        OpenDeck(3);
        Assert.Null(PageInPlace().Object.GetAllBelow<IdolMenuCardData>()[1].CardData);
        Driver.Hold("370,270", 1.3);
        // Leaves time for a view that opens late, which the next check would otherwise miss.
        Driver.Wait(1);
        Driver.ExpectNone(nameof(IdolMenuCardChangeView));
        Driver.View(nameof(IdolMenuDeckEditView));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void The_details_of_a_card_in_a_unit_lead_back_to_this_unit_but_its_training_to_the_list_of_cards_to_train(int deck)
    {
        OpenDeck(deck);
        // The second slot of unit 3 is empty at first, and a long press needs a card there.
        if (deck != 1) Change(2, "7");
        // Holds the card in the unit's second slot.
        Driver.Hold("370,270", 1);
        Driver.View(nameof(IdolMenuCardDetailView));
        Driver.ExpectNone("Next");
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(IdolMenuDeckEditView));
        Driver.Expect($"\"Unit {deck}\"");
        var card = PageInPlace().Object.GetAllBelow<IdolMenuCardData>()[1].CardData!;
        Driver.Hold("370,270", 1);
        Driver.View(nameof(IdolMenuCardDetailView));
        Driver.Tap("Training");
        Driver.View(nameof(IdolMenuTrainingBoardView));
        Driver.Tap("3001/Stone");
        Driver.Tap("OpenWithStars");
        Driver.View(nameof(IdolMenuTrainingPopupView));
        Driver.Tap("Yes");
        // Finds the card by its id in the current list, since training may put a new object in the
        // cache.
        Until(() => Cache<UserCardList>().ListData.Find(now => now.UserCardId == card.UserCardId) is { Level: 1 });
        Driver.View(nameof(IdolMenuTrainingBoardView));
        Driver.Tap("Ways/Back");
        Driver.View(nameof(IdolMenuTrainingView));
    }

    [Fact]
    public void The_visible_unit_and_the_displayed_name_match_even_if_several_fingers_turn_the_pages()
    {
        Driver.Open(nameof(IdolMenuDeckEditView));
        for (var turn = 0; turn < 12; turn++)
        {
            // One finger already rests on the pages when another one taps the button for the next page.
            Driver.Rest("Pager");
            Driver.Tap("Next");
            var pager = Editor.Object.GetBelow<IdolMenuDeckScroll>()!;
            pager.ScrollNext();
            // Waits 0, 0.1, 0.2 or 0.3 seconds, so that the turn back starts at different moments
            // of the turn forward.
            Driver.Wait(0.1 * (turn % 4));
            pager.ScrollPrev();
            Driver.Lift();
        }
        Driver.Wait(1);
        var page = PageInPlace();
        Driver.Expect($"\"{page.UserDeckStruct.DeckName}\"");
        // Compares slot by slot: a figure must stand where the slot has a card, and none where it
        // is empty.
        Assert.Equal(page.UserDeckStruct.UserDeckSlotList.ListData.Select(static slot => APIHelper.IsSettingId(slot.UserCardId)),
            Figures().Select(static figure => figure is not null));
    }

    [Theory]
    [InlineData("normal")]
    [InlineData("lose card/sell")]
    [InlineData("slow 30 card/sell")]
    [InlineData("drop card/sell")]
    public void Cards_of_the_waiting_room_are_traded_in_for_medals_exactly_once_or_not_at_all(string fault)
    {
        Driver.Open(nameof(IdolMenuCardListView));
        Driver.Tap("Waiting");
        Driver.Expect("\"300/300\"");
        Driver.Tap("Withdraw");
        Driver.View(nameof(IdolMenuWithdrawalPopupView));
        var popup = ViewService.Instance.GetView<IdolMenuWithdrawalPopupView>()!.Object;
        Until(() => popup.GetBelow<IdolMenuCardManager>()!.IsComplete);
        var cells = popup.GetAllBelow<IdolMenuCardData>();
        // Submits 21 cells, but only 20 can be chosen. The last one must change neither the medals
        // nor the number of cards sold.
        foreach (var cell in cells.Take(21)) cell.Get<StandardButton>()!.OnSubmit();
        var cards = cells.Take(20).Select(static cell => cell.CardData!).ToList();
        int[] worth = [1, 2, 3, 5, 10, 20, 50, 100, 150, 300];
        // Rarity ids count from 1, so a card of rarity "4" is worth the entry at index 3, which is
        // 5 medals.
        var medals = cards.Sum(card => worth[int.Parse(card.RarityId) - 1]);
        var before = Medals();
        Driver.Expect($"\"+{medals}\"");
        Driver.Tap(nameof(IdolMenuWithdrawalPopupView) + Buttons + "Decide");
        Driver.View(nameof(IdolMenuWithdrawalConfirmPopupView));
        // Set only now, so that the fault hits the sale and none of the steps before it.
        Server.Switches.Set(fault);
        Driver.Tap(nameof(IdolMenuWithdrawalConfirmPopupView) + Buttons + "Decide");
        if (fault == "normal")
        {
            Driver.View(nameof(IdolMenuWithdrawalResultPopupView));
            Driver.Expect($"\"{LanguageService.Instance.Text("IdolMenuWithdrawalResultPopup002", before + medals)}\"");
            Driver.Tap("\"OK\"");
            Driver.View(nameof(IdolMenuCardListView));
            Driver.Expect("\"280/300\"");
        }
        else
        {
            RestartAfterError();
            Driver.Open("IdolMenuCardListView IsDisplayWaitCardList=true");
        }
        // With "lose" and "slow" the server carries out the sale and only its reply fails to
        // arrive in time. With "drop" the sale never happens.
        var isGone = !fault.StartsWith("drop");
        Assert.Equal(before + (isGone ? medals : 0), Medals());
        // Either all 20 cards are gone or all 20 are still there. Any number in between means a
        // sale done by halves.
        Assert.Equal(isGone ? 0 : 20, Cache<WaitingCardList>().ListData.Count(card => cards.Exists(sold => sold.UserCardId == card.UserCardId)));

        int Medals() => CallServer("user/usermoney", new UserMoneyStruct()).Medal;
    }

    private static T Cache<T>() where T : BaseStruct => UserService.Instance.StructCache.Get<T>()!;

    private static UserStruct User => Cache<UserStruct>();

    private static string[] Cards(int deck) =>
        [.. Cache<UserDeckList>().ListData.Single(found => found.DeckIndex == deck).UserDeckSlotList.ListData.Select(static slot => slot.UserCardId)];

    /// <summary>
    /// An entry is null while the figure has not loaded, and stays null for an empty slot.
    /// </summary>
    private static IEnumerable<SceneObject?> Figures() => Editor.Object.GetAllBelow<MiniCharacter>().Select(static figure => figure.Character);

    /// <summary>
    /// The pages lie side by side, and the visible one is nearest to the middle of the screen,
    /// where X is 0.
    /// </summary>
    private static IdolMenuDeckSlot PageInPlace() =>
        Editor.Object.GetAllBelow<IdolMenuDeckSlot>().MinBy(static page => MathF.Abs(page.Transform.WorldPosition.X))!;

    /// <summary>
    /// With null for the card, this finds the cell that has no card. Single fails if the card is
    /// missing or listed twice.
    /// </summary>
    private StandardButton Cell<T>(string? card) where T : TivaneViewBase
    {
        Driver.View(typeof(T).Name);
        var cards = ViewService.Instance.GetView<T>()!.Object.GetBelow<IdolMenuCardManager>()!;
        Until(() => cards.IsComplete);
        return cards.Object.GetAllBelow<IdolMenuCardData>().Single(cell => cell.CardData?.UserCardId == card).Get<StandardButton>()!;
    }

    /// <summary>
    /// Works only while the unit has its default name, so a renamed unit can't be opened with it.
    /// </summary>
    private void OpenDeck(int deck)
    {
        Driver.Open($"{nameof(IdolMenuDeckEditView)} SelectDeckIndex={deck}");
        Driver.Expect($"\"Unit {deck}\"");
    }

    /// <param name="slot">Slot in the visible unit, counted from 1.</param>
    /// <param name="card">Id of the card for this slot; null removes the card there.</param>
    private void Change(int slot, string? card)
    {
        PageInPlace().Object.GetAllBelow<IdolMenuCardData>()[slot - 1].Get<StandardButton>()!.OnSubmit();
        Cell<IdolMenuCardChangeView>(card).OnSubmit();
        Driver.Tap("Decide");
        // Removing a card may be refused, which leaves the card list open, so the caller checks
        // what follows in that case.
        if (card is not null) Driver.View(nameof(IdolMenuDeckEditView));
    }
}
