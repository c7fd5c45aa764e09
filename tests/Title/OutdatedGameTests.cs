namespace Tivane.Tests.Title;

/// <summary>A game of a version for which the server has no content.</summary>
public sealed class OutdatedGameTests() : PlayedGame(version: "0.0.1")
{
    [Fact]
    public void A_game_without_content_on_the_server_opens_its_title_and_asks_the_player_to_update()
    {
        GoToTitle();
        Driver.Tap("TitleView/Touch");
        Driver.View(nameof(TitleTosView));
        Driver.Tap("Accept");
        Driver.Tap("Agree");
        Driver.View(nameof(UpdateRequiredPopupView));
        Driver.Wait(0.5);
        Driver.Tap("Decide");
        Driver.Expect("\"Get the New Version\"");
        Driver.ExpectNoError();
    }
}
