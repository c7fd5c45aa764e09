/*
 * Walks twice from the home screen through the views listed in ways, and compares the resources
 * and the picture memory after both rounds. LookAround follows one way at a time, tapping a button
 * and waiting for its view, and then presses the back key until HomeView is the only view left.
 * Both measurements are thus taken in the same state, at home, and whatever the second round adds
 * is a leak.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Home;

/// <summary>Tests that nothing stays in memory when screens have been opened and closed again.</summary>
public sealed class ScreenLeakTests : PlayedGame
{
    /// <summary>Paths from the home screen to other views. Each consists of buttons to tap, each followed by the view that it opens.</summary>
    private static readonly string[][] ways =
    [
        ["Menu/Row/Gacha", nameof(GachaSelectView), "Rates", nameof(GachaRatePopupView)],
        ["Menu/Row/Story", nameof(ScenarioSelectView), "Main", nameof(MainScenarioSelectView)],
        ["Menu/Row/Story", nameof(ScenarioSelectView), "Side", nameof(SideScenarioSelectView)],
        ["Menu/Row/Live", nameof(LiveSelectView), "Information/Start", nameof(LiveSelectSupporterView), "SupporterRow", nameof(LiveSelectDeckView)],
        ["Menu/Row/Idols", nameof(IdolMenuView), "Units", nameof(IdolMenuDeckEditView)],
        ["Menu/Row/Idols", nameof(IdolMenuView), "Training", nameof(IdolMenuTrainingView), "458,222", nameof(IdolMenuTrainingBoardView)],
        ["Menu/Row/Idols", nameof(IdolMenuView), "Cards", nameof(IdolMenuCardListView), "458,222", nameof(IdolMenuCardDetailView)],
        ["Menu/Row/Idols", nameof(IdolMenuView), "Favorite", nameof(IdolMenuFavoriteView)],
        ["Menu/Row/Shop", nameof(ShopGoldExchangeView)],
        ["Room/Shelf", nameof(BookSelectView), "IdolFile", nameof(BookIdolFileView)],
        ["Room/Shelf", nameof(BookSelectView), "StillAlbum", nameof(BookStillAlbumView)],
        ["Room/Board", nameof(MissionView)],
        ["Room/NotePC", nameof(NotePCView), "Jukebox", nameof(JukeboxView)],
        ["Room/NotePC", nameof(NotePCView), "Radio", nameof(RadioView)],
        ["Room/NotePC", nameof(NotePCView), "Feed", nameof(SNSView)],
        ["Room/LetterBox", nameof(OfferView)],
        ["Room/Present", nameof(PresentBoxView)],
        ["Corner/Beginner", nameof(BeginnerMissionView)],
        ["Corner/News", nameof(WebView)],
        ["StonePurse", nameof(ShopView)],
        ["Bar/Menu", nameof(HeaderMenuPopupView), "Entries/Profile", nameof(ProfileView)],
        ["Bar/Menu", nameof(HeaderMenuPopupView), "Entries/Friends", nameof(FriendView)],
        ["Bar/Menu", nameof(HeaderMenuPopupView), "Entries/Items", nameof(ItemListPopupView)],
        ["Bar/Menu", nameof(HeaderMenuPopupView), "Entries/Options", nameof(OptionPopupView)],
    ];

    [Fact]
    public void Visiting_all_screens_from_home_leaves_no_objects_sounds_or_pictures_in_memory()
    {
        Server.Switches.Set("player trained");
        GoHome();
        // The first round through all screens loads everything that stays in memory, and removes the marks of everything new.
        LookAround();
        // Both values are taken at the same moment, before the second round. Equality is demanded,
        // so a single object left behind by one screen is enough to fail.
        var (before, pixels) = (CountResources(), PixelMemory.Total);
        LookAround();
        Assert.Equal(before, CountResources());
        Assert.Equal(pixels, PixelMemory.Total);
    }

    private void LookAround()
    {
        foreach (var way in ways)
        {
            // Steps by two, because a button at i is followed by its view at i + 1. A way
            // therefore needs an even length, and its first button must be on the home screen.
            for (var i = 0; i < way.Length; i += 2)
            {
                Driver.Tap(way[i]);
                Driver.View(way[i + 1]);
                Driver.Wait(0.5);
            }
            // The pattern matches a list with exactly one element, a HomeView. A pop-up or another
            // screen above it keeps the loop going, so ways of different depth need no count of
            // their own.
            while (ViewService.Instance.GetViews<ViewService.ViewBase>() is not [HomeView])
            {
                Driver.Press(KeyCode.Escape);
                // Gives the screen time to close before the views are counted again, so that the
                // next press doesn't come too early.
                Driver.Wait(1.5);
            }
            Driver.View(nameof(HomeView));
            // Lets the home screen settle before the next way taps it, or before the resources are
            // counted after the last way.
            Driver.Wait(1);
        }
    }
}
