/*
 * Walks from the title to a running live at two screen sizes and checks the buttons of each screen
 * on the way. The screen is resized before the game reaches the title, so the layouts are tested
 * with the safe area in place. ExpectWithin collects the buttons of the open views and the global
 * menu, and compares their corners in pixels.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Views;

/// <summary>Checks the game's screens on devices with a camera and round corners, where buttons must lie within the safe area.</summary>
public sealed class SafeAreaTests : PlayedGame
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    public void All_buttons_on_the_way_to_a_live_lie_within_the_safe_area(int width, int height)
    {
        // The margins differ on all four sides, so mixed-up sides are noticed. At 1280 by 720 the
        // area runs from 60 to 1210 across and from 24 to 700 in height.
        var safe = new Rect(60, 24, width - 130, height - 44);
        Loop.Screen.Resize(width, height, safe);
        Server.Switches.Set("player trained");
        GoToTitle();
        ExpectWithin(safe);
        GoHome();
        ExpectWithin(safe);
        Driver.Tap("Footer/Menu/Row/Live");
        Driver.View(nameof(LiveSelectView));
        Driver.Wait(1);
        ExpectWithin(safe);
        Driver.Tap("Information/Start");
        Driver.View(nameof(LiveSelectSupporterView));
        ExpectWithin(safe);
        Driver.Tap("SupporterRow");
        Driver.View(nameof(LiveSelectDeckView));
        ExpectWithin(safe);
        Driver.Tap("Bottom/Start");
        Driver.View(nameof(LiveView), 60);
        Driver.Wait(8);
        ExpectWithin(safe);
    }

    private static void ExpectWithin(Rect safe)
    {
        var places = ViewService.Instance.GetViews<ViewService.ViewBase>().Select(static view => view.Object)
            .Concat([GlobalMenuService.Instance.Object]);
        var buttons = places.SelectMany(static place => place.GetAllBelow<StandardButton>()).ToArray();
        // Without buttons the loop would check nothing and the test would pass for the wrong
        // reason.
        Assert.NotEmpty(buttons);
        foreach (var button in buttons)
        {
            // A button in a list can be scrolled into view, so only the list itself has to lie within the safe area.
            var place = (Component?)button.Object.GetAbove<ScrollView>() ?? button.Object.GetAbove<RectMask>() ?? (Component)button;
            var (low, high) = (Corner(place, place.Transform.Rect.Min), Corner(place, place.Transform.Rect.Max));
            Assert.True(low.X >= safe.Min.X && low.Y >= safe.Min.Y && high.X <= safe.Max.X && high.Y <= safe.Max.Y,
                $"{button} lies at {low} to {high}, outside of {safe}.");
        }
    }

    private static System.Numerics.Vector2 Corner(Component button, System.Numerics.Vector2 place) =>
        Game.Display.ToScreen(button.Transform, place) * Game.Screen.PixelsPerUnit;
}
