/*
 * Plays the offer screen like a player, by taps and keys against the sample server, and compares
 * letters, numbers on the portraits and the button "Decide" with what is expected. Tests start
 * with Open, which ends on the loaded screen; Send continues from there to the start of the story.
 * Letters, Numbers and CanDecide read the state from the screen itself, so they need the offer
 * screen to be open.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Social;

/// <summary>Tests the screen with offers: letters that ask for two idols, whom the player chooses.</summary>
public sealed class OfferViewTests : PlayedGame
{
    /// <summary>
    /// xUnit creates a new instance for each test, so the switch is set before Open goes to the
    /// home screen.
    /// </summary>
    public OfferViewTests() => Server.Switches.Set("player trained");

    /// <summary>
    /// Looked up at each use, because the tests close the screen, open it again and even restart
    /// the game.
    /// </summary>
    private static OfferView Board => ViewService.Instance.GetView<OfferView>()!;

    private static bool CanDecide => Board.Object.GetAllBelow<StandardButton>().Find(static button => button.Name == "Decide")!.Interactable;

    [Fact]
    public void An_offer_can_be_accepted_only_with_two_of_the_idols_that_it_asks_for()
    {
        Open();
        Driver.Tap("Letters/Offer");
        // The taps build on each other. Kazane takes number 2 from Rui because two idols are
        // already chosen, and the second tap on Hinori removes her, so that Kazane moves up to 1.
        // The button also needs a fitting pair: Hinori and Rui are two idols, but not two that
        // this letter asks for.
        foreach (var (idol, numbers, canDecide) in ((string, string, bool)[])
        [
            ("Hinori", "Hinori 1", false), ("Rui", "Hinori 1, Rui 2", false), ("Kazane", "Hinori 1, Kazane 2", true), ("Hinori", "Kazane 1", false),
            ("Orika", "Orika 2, Kazane 1", true),
            ("Orika", "Kazane 1", false), ("Orika", "Orika 2, Kazane 1", true),
        ])
        {
            Driver.Tap(idol);
            Assert.Equal((numbers, canDecide), (Numbers(), CanDecide));
        }
        // Chooses the second letter, which asks for other idols than the first one.
        Board.Object.GetAllBelow<OfferObject>()[1].Object.Get<StandardButton>()!.OnClick.Invoke();
        // The choice survives the change of the letter, and only the button reacts.
        Assert.Equal(("Orika 2, Kazane 1", false), (Numbers(), CanDecide));
    }

    [Fact]
    public void A_new_offer_appears_when_its_waiting_time_is_over_and_keeps_the_chosen_idol()
    {
        Open();
        Driver.Tap("Letters/Offer");
        Driver.Tap("Hinori");
        // The skip ends shortly before the new offer is due: the reopened screen still has three
        // letters, and the fourth arrives during the long wait below, while the screen is open.
        Server.Switches.Set("skip 7100");
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Driver.Open(nameof(OfferView));
        Driver.Wait(1);
        Assert.Equal(3, Letters());
        Driver.Tap("Letters/Offer");
        // A second tap would remove a chosen idol, so the result "Hinori 1" also shows that the
        // choice made before leaving the screen was dropped.
        Driver.Tap("Hinori");
        Driver.Wait(100);
        Assert.Equal(4, Letters());
        Assert.Equal("Hinori 1", Numbers());
    }

    [Fact]
    public void The_offer_screen_without_offers_says_so_instead_of_asking_the_player_to_choose()
    {
        Open();
        Driver.ExpectText("Note/Words", LanguageService.Instance.Text("Offer003"));
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        // Plays and finishes all offers but the last directly on the server, without their
        // stories. The first two idols of each letter's own list make a valid pair.
        foreach (var letter in CallServer("offer/collect", new OfferList()).ListData.SkipLast(1))
        {
            CallServer("offer/play", new OfferPlayStruct(letter.UserOfferId, letter.CharacterIdList[0], letter.CharacterIdList[1]));
            CallServer("offer/finish", new OfferPlayFinishStruct(letter.UserOfferId));
        }
        Driver.Open(nameof(OfferView));
        Driver.ExpectText("Note/Words", LanguageService.Instance.Text("Offer010"));
    }

    [Fact]
    public void An_offer_interrupted_by_closing_the_game_can_be_accepted_again_and_pays_once()
    {
        Open();
        Send();
        // Send returns as soon as the story is open, so the game closes between accepting the
        // offer and finishing it.
        Restart(() => Loop.Scenes.Load("Tivane/Bootstrap.scene", SceneMode.Replace));
        GoHome();
        Driver.Open(nameof(OfferView));
        Driver.Wait(1);
        Assert.Equal(3, Letters());
        var music = BgmService.Instance.WantedPathName;
        Send();
        Driver.Wait(2);
        Driver.Tap("\"Skip\"");
        Driver.Tap("\"Yes\"");
        Driver.Wait(1);
        Driver.Tap("640,360");
        Driver.View(nameof(ItemAcceptPopupView));
        Driver.Press(KeyCode.Escape);
        Until(static () => !IsOpen<ItemAcceptPopupView>());
        Driver.View(nameof(OfferView));
        Driver.Wait(1);
        // One letter fewer than before shows that the offer is now used up. The music must be that
        // of the offer screen again, not that of the story.
        Assert.Equal(new { Letters = 2, Numbers = "", WantedPathName = music, IsPlaying = true },
            new { Letters = Letters(), Numbers = Numbers(), BgmService.Instance.WantedPathName, BgmService.Instance.IsPlaying });
    }

    private static int Letters() => Board.Object.GetAllBelow<OfferObject>().Count;

    /// <summary>
    /// Lists the portraits in their order on the screen, not in the order of choice, hence "Orika
    /// 2, Kazane 1". Without a choice the result is empty.
    /// </summary>
    private static string Numbers() => string.Join(", ", Board.Object.GetAllBelow<OfferCharacterObject>()
        .Select(static portrait => (portrait.Name, Number: portrait.Object.GetAllBelow<StandardText>().Find(static text => text.Name == "Number")?.Text ?? ""))
        .Where(static portrait => portrait.Number.Length > 0).Select(static portrait => $"{portrait.Name} {portrait.Number}"));

    private void Open()
    {
        GoHome();
        Driver.Open(nameof(OfferView));
        Driver.Wait(1);
    }

    /// <summary>
    /// Needs the open offer screen without chosen idols, because a tap on a chosen one would remove
    /// it.
    /// </summary>
    private void Send()
    {
        Driver.Tap("Letters/Offer");
        Driver.Tap("Kazane");
        Driver.Tap("Orika");
        Driver.Tap("Decide");
        Driver.View(nameof(OfferConfirmPopupView));
        Driver.Tap("Yes");
        Until(static () => IsOpen<ScenarioView>());
    }
}
