/*
 * Plays the card list and its popups through Driver, which taps, holds and looks for things on the
 * screen, while Server.Switches choose the sample player and the faults of the server. A test sets
 * the player first, opens the view, and waits until the card manager is complete before it touches
 * cells. It then compares the screen with Manager.UserCardList. Tests of faults switch them on
 * only once the views they need are open, so that nothing else fails.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Cards;

/// <summary>Tests the card list and the waiting room for further cards, some of them with a player whose card list is full.</summary>
public sealed class CardListViewTests : PlayedGame
{
    [Fact]
    public void The_card_list_follows_the_chosen_filter_and_order_and_can_show_the_waiting_room()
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
        // Needed because the check of all cards below would also pass on an empty list.
        Assert.NotEmpty(Shown);
        Assert.All(Shown, static card => Assert.Equal(("7", AttributeType.Rock), (card.RarityId, card.Attribute)));

        Driver.Tap("Sort");
        Driver.Tap("Level");
        Driver.Tap("Close");
        Driver.ExpectNone("IdolMenuSortView");
        Driver.Tap("Order");
        // OrderByDescending keeps the order of equal levels, so this compares the list with itself
        // and fails only where a level rises.
        Assert.Equal(Shown.OrderByDescending(static card => card.Level), Shown);
        // The cells on the screen have the same order as the cards.
        Assert.Equal(Shown, ViewService.Instance.GetView<IdolMenuCardListView>()!.Object.GetAllBelow<IdolMenuCardData>().Select(static cell => cell.CardData));

        Driver.Tap("Waiting");
        // The count is awaited too, because IsComplete alone does not tell which room the cells
        // belong to.
        Until(() => Manager.IsComplete && Shown.Count == 300);
        Driver.Expect("\"300/300\"");
        // The label is no longer "Filtered" and all 300 cards are shown, so the filter of the card
        // list does not carry over to the waiting room.
        Driver.Expect("\"Filter\"");
    }

    [Fact]
    public void A_slow_press_on_a_card_of_the_list_opens_its_details()
    {
        Driver.Open("IdolMenuCardListView");
        Driver.Hold("Cards/Card", 1.2);
        Driver.View(nameof(IdolMenuCardDetailView));
    }

    [Fact]
    public void On_a_slow_connection_the_card_list_can_be_left_while_its_pictures_still_load()
    {
        Server.Switches.Set("player collector");
        // The home view is loaded before the connection becomes slow, so that the time measured
        // later is not spent on loading it for the first time.
        GoHome();
        Server.Switches.Set("slow 1 AssetBundle/");
        Driver.Open("IdolMenuCardListView");
        Driver.Wait(1.5);
        // Takes away the requests made so far, so that the count at the end covers only those made
        // from the moment of leaving.
        TakeRequests();
        Driver.Tap("Ways/Home");
        var left = Loop.Time.Now;
        Until(static () => ViewService.Instance.GetView<HomeView>() is { HasArrived: true });
        Assert.InRange(Loop.Time.Now - left, 0, 3);
        // Downloads of card pictures that had already begun may end. All others must have been removed from the queue.
        Driver.Wait(10);
        Assert.InRange(TakeRequests().Count(static path => path.Contains("Tivane-Card")), 0, 8);
    }

    [Fact]
    public void A_card_locked_in_its_details_is_locked_in_the_list_which_keeps_its_scroll_position()
    {
        Server.Switches.Set("player collector");
        Driver.Open("IdolMenuCardListView");
        Driver.Tap("Order");
        Until(() => Manager.IsComplete);
        var scroll = Manager.Get<ScrollView>()!;
        scroll.VerticalPosition = 0.5f;
        Driver.Wait(0.2);
        // The position is read back after a wait, once the list has settled, and serves as the
        // value to return to. A card from the middle is used, because a list that jumped back to
        // its start would go unnoticed with the first card.
        var (place, card, next) = (scroll.VerticalPosition, Shown[100], Shown[101]);
        Assert.False(card.IsLocked);
        // The cell is submitted directly, so the test needn't know where on the screen it lies.
        Manager.Object.GetAllBelow<IdolMenuCardData>().Single(cell => cell.CardData == card).Get<StandardButton>()!.OnSubmit();
        Driver.View(nameof(IdolMenuCardDetailView));
        Driver.Tap("Lock");
        // After many quick changes of the card, the name, the picture and a single figure must belong to the last one.
        for (var i = 0; i < 51; i++) Driver.Tap("Next");
        // 51 steps forward and 50 back end one card further on, at the card kept in next.
        for (var i = 0; i < 50; i++) Driver.Tap("Prev");
        Driver.Wait(1);
        var detail = ViewService.Instance.GetView<IdolMenuCardDetailView>()!.Object;
        Assert.Equal(LanguageService.Instance.Text(next.CardName), detail.GetAllBelow<StandardText>().Single(static text => text.Name == "Name").Text);
        Assert.EndsWith($"{next.CardId}/card_01.png", detail.GetBelow<CommonCharacterCard>()!.Get<Image>()!.Sprite!.Path);
        // More than one child would mean that figures of cards passed on the way were left behind.
        Assert.Single(detail.GetBelow<MiniCharacter>()!.Object.Children);
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(IdolMenuCardListView));
        Assert.Equal(place, Manager.Get<ScrollView>()!.VerticalPosition, 0.01f);
        // The cards are compared by ID, as the list may hold a new object for the card after the
        // change.
        Assert.Equal((card.UserCardId, true), (Shown[100].UserCardId, Shown[100].IsLocked));
        Driver.Expect("\"Descending\"");
    }

    [Fact]
    public void A_card_picture_that_failed_to_load_is_requested_again_when_the_card_is_shown_again()
    {
        Server.Switches.Set("player trained");
        Driver.Open("IdolMenuCardListView");
        // Set only after the list has opened, and only for the large pictures that the details
        // use.
        Server.Switches.Set("status 500 AssetBundle/Android/Tivane-Card-Large");
        Manager.Object.GetBelow<IdolMenuCardData>()!.Get<StandardButton>()!.OnSubmit();
        Driver.View(nameof(IdolMenuCardDetailView));
        var picture = ViewService.Instance.GetView<IdolMenuCardDetailView>()!.Object.GetBelow<CommonCharacterCard>()!.Get<Image>()!;
        Driver.Tap("Next");
        Driver.Wait(1);
        Assert.Null(picture.Sprite);
        // Without a picture, a tap must not open the enlarged view.
        Driver.Tap("Card");
        Assert.Equal(IdolMenuCardScale.DisplayType.None, ViewService.Instance.GetView<IdolMenuCardDetailView>()!.Object.GetBelow<IdolMenuCardScale>()!.Display);
        Server.Switches.Set("normal");
        // The picture of this first card failed when the details opened. It can appear now only if
        // the failure was not remembered as final.
        Driver.Tap("Prev");
        Until(() => picture.Sprite is not null);
        // A picture that arrives after the player has moved on to another card must not be shown.
        var shown = picture.Sprite;
        // The picture of the next card has not loaded yet either, so Next requests it, and the
        // delay lets it arrive after Prev has gone back.
        Server.Switches.Set("slow 0.5 Card-Large");
        Driver.Tap("Next");
        Driver.Tap("Prev");
        Driver.Wait(1);
        Assert.Same(shown, picture.Sprite);
    }

    [Fact]
    public void Several_cards_can_be_moved_at_once_but_not_the_favourite_or_those_of_the_first_unit()
    {
        Server.Switches.Set("player rich Profile.FavouriteCard=20");
        Driver.Open("IdolMenuCardListView");
        Driver.Tap("Move");
        Driver.View(nameof(IdolMenuMoveCardPopupView));
        var picker = ViewService.Instance.GetView<IdolMenuMoveCardPopupView>()!.Object;
        Until(() => picker.GetBelow<IdolMenuCardManager>()!.IsComplete);
        // The full path is needed because the card list behind the popup has an Order button as
        // well. The tap turns the order round, so the IDs below run downwards.
        Driver.Tap("IdolMenuMoveCardPopupView/Popup/Fit/Frame/Content/FilterSort/Order");
        var cells = picker.GetAllBelow<IdolMenuCardData>();
        // The favourite card and the cards of the first unit can't be chosen.
        Assert.Equal(["20", "6", "5", "4", "3", "2", "1"],
            cells.Where(static cell => !cell.Get<StandardButton>()!.Interactable).Select(static cell => cell.CardData!.UserCardId));
        var free = FreeCells(picker);
        // 21 cards are tapped but 20 is the limit, so the last tap must change nothing.
        foreach (var cell in free.Take(21)) cell.Get<StandardButton>()!.OnSubmit();
        Driver.Expect("\"20/20 picked\"");
        var ids = free.Take(20).Select(static cell => cell.CardData!.UserCardId).ToList();
        Driver.Tap("IdolMenuMoveCardPopupView/Popup/Fit/Frame/Buttons/Decide");
        Driver.View(nameof(IdolMenuMoveCardConfirmPopupView));
        Driver.Tap("IdolMenuMoveCardConfirmPopupView/Popup/Fit/Frame/Buttons/Decide");
        Driver.Expect("\"Cards moved: 20\"");
        Driver.Tap("\"OK\"");
        Driver.ExpectNone("IdolMenuMoveCardPopupView");
        Assert.DoesNotContain(Shown, card => ids.Contains(card.UserCardId));
        Driver.Tap("Waiting");
        Until(() => Shown.Count == 20);
        // The cards were picked from the highest ID down, and the waiting room shows them the
        // other way round.
        Assert.Equal(Enumerable.Reverse(ids), Shown.Select(static card => card.UserCardId));
    }

    [Fact]
    public void A_slow_press_picks_a_card_where_cards_have_no_long_press()
    {
        Server.Switches.Set("player collector");
        Driver.Open("IdolMenuCardListView IsDisplayWaitCardList=true");
        Driver.Tap("Withdraw");
        Driver.View(nameof(IdolMenuWithdrawalPopupView));
        Driver.Wait(1);
        // A press of the same length opens the details in the card list. In this popup it must
        // count as a tap and pick the card at this point of the screen.
        Driver.Hold("300,440", 1.2);
        Driver.Expect("\"1/20 picked\"");
    }

    [Fact]
    public void Sorting_or_filtering_clears_the_picked_cards()
    {
        Server.Switches.Set("player collector");
        Driver.Open("IdolMenuCardListView IsDisplayWaitCardList=true");
        Driver.Tap("Withdraw");
        Driver.View(nameof(IdolMenuWithdrawalPopupView));
        var popup = ViewService.Instance.GetView<IdolMenuWithdrawalPopupView>()!.Object;
        var list = popup.GetBelow<IdolMenuCardManager>()!;
        Pick();
        Driver.Tap("IdolMenuWithdrawalPopupView/Popup/Fit/Frame/Content/FilterSort/Order");
        ExpectCleared();
        Pick();
        // Filter is tapped by its full path, and so is Close in the filter view, because several
        // open views have buttons with these names.
        Driver.Tap("IdolMenuWithdrawalPopupView/Popup/Fit/Frame/Content/FilterSort/Filter");
        Driver.Tap("Rarity7");
        Driver.Tap("IdolMenuFilterView/Popup/Fit/Frame/Buttons/Close");
        Driver.ExpectNone(nameof(IdolMenuFilterView));
        ExpectCleared();
        Pick();

        // The cells are fetched anew at each call and only when the list is complete, since
        // sorting and filtering can change which cells there are.
        List<IdolMenuCardData> Cells()
        {
            Until(() => list.IsComplete);
            return [.. list.Object.GetAllBelow<IdolMenuCardData>()];
        }

        void Pick()
        {
            foreach (var cell in Cells()[..2]) cell.Get<StandardButton>()!.OnSubmit();
            Driver.Expect("\"2/20 picked\"");
        }

        void ExpectCleared()
        {
            // The marks on the cells, the counter and the Decide button must all be reset. If one
            // were forgotten, the player could confirm cards that no longer look picked.
            Assert.DoesNotContain(Cells(), static cell => cell.IsSelect);
            Driver.ExpectNone("\"2/20 picked\"");
            Assert.False(popup.Find("Popup/Fit/Frame/Buttons/Decide")!.Get<StandardButton>()!.Interactable);
        }
    }

    [Fact]
    public void A_player_who_moves_too_many_cards_is_told_how_many_still_fit_into_the_card_list()
    {
        Server.Switches.Set("player trained");
        // The player starts with 36 cards. With 166 more there are 202: 200 fill the card list and
        // 2 go to the waiting room.
        Server.Switches.Set("give 100103 166");
        Driver.Open("IdolMenuCardListView IsDisplayWaitCardList=true");
        Driver.Expect("\"2/300\"");
        Driver.Tap("Move");
        // The list is full, so the message names 0 free places as soon as Move is tapped, before
        // any card can be picked. After OK, the card list is shown.
        Driver.Expect($"\"{LanguageService.Instance.Text("IdolMenuCardList025", 0)}\"");
        Driver.Tap("\"OK\"");
        Driver.Expect("\"200/200\"");
        // The first round moves one card out of the full list, which leaves 199 there and 3 in the
        // waiting room. The second round picks two cards to move back, but only one fits.
        foreach (var (room, count) in ((string, int)[])[("200/200", 1), ("3/300", 2)])
        {
            Driver.Expect($"\"{room}\"");
            Driver.Tap("Move");
            Driver.View(nameof(IdolMenuMoveCardPopupView));
            var cells = ViewService.Instance.GetView<IdolMenuMoveCardPopupView>()!.Object.GetBelow<IdolMenuCardManager>()!;
            Until(() => cells.IsComplete);
            foreach (var cell in FreeCells(cells.Object).Take(count)) cell.Get<StandardButton>()!.OnSubmit();
            Driver.Tap("IdolMenuMoveCardPopupView/Popup/Fit/Frame/Buttons/Decide");
            // Too many cards are picked in this round, so the message takes the place of the
            // confirmation.
            if (count == 2) break;
            Driver.View(nameof(IdolMenuMoveCardConfirmPopupView));
            Driver.Tap("IdolMenuMoveCardConfirmPopupView/Popup/Fit/Frame/Buttons/Decide");
            Driver.Tap("\"OK\"");
            Driver.Tap("Waiting");
        }
        Driver.Expect($"\"{LanguageService.Instance.Text("IdolMenuCardList025", 1)}\"");
    }

    /// <summary>
    /// With "lose" the server carries out the move although the player sees no success. With the
    /// other two faults it moves nothing.
    /// </summary>
    [Theory]
    [InlineData("lose", true)]
    [InlineData("drop", false)]
    [InlineData("refuse 400", false)]
    public void Cards_moved_while_the_connection_fails_are_either_all_moved_or_all_not(string fault, bool isMoved)
    {
        Server.Switches.Set("player trained");
        Driver.Open("IdolMenuCardListView");
        Driver.Tap("Move");
        Driver.View(nameof(IdolMenuMoveCardPopupView));
        var cells = ViewService.Instance.GetView<IdolMenuMoveCardPopupView>()!.Object.GetBelow<IdolMenuCardManager>()!;
        Until(() => cells.IsComplete);
        foreach (var cell in FreeCells(cells.Object).Take(3)) cell.Get<StandardButton>()!.OnSubmit();
        Driver.Tap("IdolMenuMoveCardPopupView/Popup/Fit/Frame/Buttons/Decide");
        Driver.View(nameof(IdolMenuMoveCardConfirmPopupView));
        // The fault applies to the request that moves cards and is set just before it, so the
        // picking works as usual.
        Server.Switches.Set(fault + " card/movetowaiting");
        Driver.Tap("IdolMenuMoveCardConfirmPopupView/Popup/Fit/Frame/Buttons/Decide");
        Driver.Wait(1);
        Driver.ExpectNone("\"Cards moved: 3\"");
        RestartAfterError();
        Driver.Open("IdolMenuCardListView");
        // The counts are read after a restart, so they show what the server has kept. Of 36 cards,
        // 33 remain if the three were moved.
        Driver.Expect($"\"{(isMoved ? 33 : 36)}/200\"");
        Driver.Tap("Waiting");
        Driver.Expect($"\"{(isMoved ? 3 : 0)}/300\"");
    }

    /// <summary>
    /// Looked up at each use, since the view may have been opened anew in between. The card list
    /// view must be open. Popups have a manager of their own, which the tests fetch from the popup.
    /// </summary>
    private static IdolMenuCardManager Manager => ViewService.Instance.GetView<IdolMenuCardListView>()!.Object.GetBelow<IdolMenuCardManager>()!;

    private static List<UserCardBaseStruct> Shown => Manager.UserCardList;

    /// <summary>Returns the cells of the cards that can be picked.</summary>
    private static List<IdolMenuCardData> FreeCells(SceneObject list) =>
        list.GetAllBelow<IdolMenuCardData>().FindAll(static cell => cell.Get<StandardButton>()!.Interactable);
}
