using QIR.CORVANTE;

namespace Tivane.Tests.Social;

/// <summary>Letters on a board, and the two idols who are sent.</summary>
public sealed class OfferViewTests : PlayedGame
{
    public OfferViewTests() => Server.Switches.Set("player trained");

    private static OfferView Board => ViewService.Instance.GetView<OfferView>()!;

    private static bool CanDecide => Board.Object.GetAllBelow<StandardButton>().Find(static button => button.Name == "Decide")!.Interactable;

    [Fact]
    public void Only_two_of_those_who_were_asked_can_go()
    {
        Open();
        Driver.Tap("Letters/Offer");
        foreach (var (idol, numbers, canDecide) in ((string, string, bool)[])
        [
            ("Hinori", "Hinori 1", false), ("Rui", "Hinori 1, Rui 2", false), ("Kazane", "Hinori 1, Kazane 2", true), ("Hinori", "Kazane 1", false),
            ("Orine", "Orine 2, Kazane 1", true),
            ("Orine", "Kazane 1", false), ("Orine", "Orine 2, Kazane 1", true),
        ])
        {
            Driver.Tap(idol);
            Assert.Equal((numbers, canDecide), (Numbers(), CanDecide));
        }
        // Another letter is for others.
        Board.Object.GetAllBelow<OfferObject>()[1].Object.Get<StandardButton>()!.OnClick.Invoke();
        Assert.Equal(("Orine 2, Kazane 1", false), (Numbers(), CanDecide));
    }

    [Fact]
    public void A_letter_comes_when_its_time_has_run_out_and_leaves_the_choice_alone()
    {
        Open();
        Driver.Tap("Letters/Offer");
        Driver.Tap("Hinori");
        Server.Switches.Set("skip 7100");
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Driver.Open(nameof(OfferView));
        Driver.Wait(1);
        Assert.Equal(3, Letters());
        Driver.Tap("Letters/Offer");
        Driver.Tap("Hinori");
        Driver.Wait(100);
        Assert.Equal((4, "Hinori 1"), (Letters(), Numbers()));
    }

    [Fact]
    public void Who_has_answered_all_letters_isnt_asked_to_pick_one()
    {
        Open();
        Driver.ExpectText("Note/Words", LanguageService.Instance.Text("Offer003"));
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        foreach (var letter in Ask("offer/collect", new OfferList()).ListData.SkipLast(1))
        {
            Ask("offer/play", new OfferPlayStruct(letter.UserOfferId, letter.CharacterIdList[0], letter.CharacterIdList[1]));
            Ask("offer/finish", new OfferPlayFinishStruct(letter.UserOfferId));
        }
        Driver.Open(nameof(OfferView));
        Driver.ExpectText("Note/Words", LanguageService.Instance.Text("Offer010"));
    }

    [Fact]
    public void Who_closes_the_game_in_the_middle_finds_the_offer_again_and_it_pays_once()
    {
        Open();
        Send();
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
        Assert.Equal((2, "", music, true), (Letters(), Numbers(), BgmService.Instance.WantedPathName, BgmService.Instance.IsPlaying));
    }

    private static int Letters() => Board.Object.GetAllBelow<OfferObject>().Count;

    private static string Numbers() => string.Join(", ", Board.Object.GetAllBelow<OfferCharacterObject>()
        .Select(static portrait => (portrait.Name, Number: portrait.Object.GetAllBelow<StandardText>().Find(static text => text.Name == "Number")?.Text ?? ""))
        .Where(static portrait => portrait.Number.Length > 0).Select(static portrait => $"{portrait.Name} {portrait.Number}"));

    private void Open()
    {
        GoHome();
        Driver.Open(nameof(OfferView));
        Driver.Wait(1);
    }

    private void Send()
    {
        Driver.Tap("Letters/Offer");
        Driver.Tap("Kazane");
        Driver.Tap("Orine");
        Driver.Tap("Decide");
        Driver.View(nameof(OfferConfirmPopupView));
        Driver.Tap("Yes");
        Until(static () => IsOpen<ScenarioView>());
    }
}
