/*
 * Builds a fixed example of the training screen in layers: landscape, roads, stones, a small
 * figure, the panel on the left and the header. Draw places the stones and roads by the constants
 * for the main road, and Lead and Stone each move the canvas to their spot, let SteppingStone
 * paint there and restore it. Which stones are open, which one is chosen and the colours of the
 * roads are written out by hand, so they must be changed together.
 */
using SkiaSharp;
using Tivane.Art.Cards;
using Tivane.Art.Interface;
using Tivane.Art.Interface.Icons;
using Tivane.Art.Scenery;

namespace Tivane.Art.Pictures;

/// <summary>Draws the screen on which cards are trained, for the help pages: the stones, and what the next one costs.</summary>
internal sealed class TrainingScreen(SKCanvas canvas)
{
    /// <summary>
    /// Height (y) of the main road, distance between two stones on it, and how far the side stones
    /// lie above or below it.
    /// </summary>
    private const float Road = 434, Step = 170, Rise = 105;

    private readonly Surface surface = new(canvas);
    private readonly Lettering text = new(canvas);

    public void Draw()
    {
        var meadow = WalkLandscape.All.First(static sight => sight.Name == "N");
        foreach (var layer in WalkLandscape.Layers)
        {
            canvas.Save();
            canvas.Translate(0, layer.Top);
            meadow.Draw(canvas, layer);
            canvas.Restore();
        }
        // Roads come before stones, so that the stones cover their ends.
        Lead(472, Road, 0, "White");
        Lead(472 + Step, Road, 0, "Yellow", isChosen: true);
        Lead(472 + Step * 2, Road, 0, "Black");
        Lead(472 + Step * 3, Road, 0, "Black");
        Lead(472 + Step * 2, Road, -1, "Black");
        Lead(472 + Step * 2, Road, 1, "Black");
        Stone(472, Road, "Parameter", true);
        Stone(472 + Step, Road, "Parameter", true);
        Stone(472 + Step * 2, Road, "Parameter", false, isChosen: true);
        Stone(472 + Step * 3, Road, "Enhance", false);
        Stone(472 + Step * 4, Road, "Parameter", false);
        Stone(472 + Step * 2.5f, Road - Rise, "Skill", false);
        Stone(472 + Step * 2.5f, Road + Rise, "Story", false);
        // The figure stands at Road - 6, because Stone also paints its stones 6 units higher.
        HomeScreen.Stand(canvas, 1, 472 + Step, Road - 6, 0.24f, "idle", 0);
        Panel();
        Bars.Header(canvas, PlayerStatus.Sample);
    }

    private void Lead(float x, float y, int layer, string color, bool isChosen = false)
    {
        // A side stone is half a step onwards and Rise up or down: √(85² + 105²) ≈ 135 units, at
        // about 51 degrees. A negative layer leads upwards, since y grows downwards.
        var length = layer == 0 ? Step : MathF.Sqrt(Step * Step / 4 + Rise * Rise);
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(MathF.Atan2(layer * Rise, layer == 0 ? Step : Step / 2) * 180 / MathF.PI);
        SteppingStone.DrawRoad(canvas, SKRect.Create(0, -14, length, 28), color);
        if (isChosen) SteppingStone.DrawRoadLight(canvas, SKRect.Create(0, -14, length, 28));
        canvas.Restore();
    }

    private void Stone(float x, float y, string kind, bool isOpen, bool isChosen = false)
    {
        canvas.Save();
        canvas.Translate(x, y - 6);
        // The light is a filled shape, so it must lie below the stone.
        if (isChosen) SteppingStone.DrawLight(canvas, kind);
        SteppingStone.Draw(canvas, kind, isOpen);
        SteppingStone.DrawSign(canvas, kind, isOpen);
        canvas.Restore();
    }

    private void Panel()
    {
        surface.Glass(SKRect.Create(16, 86, 376, 618), 36);
        canvas.Save();
        canvas.Translate(52, 104);
        canvas.Scale(98 / Card.Size(CardView.Small).Width);
        new Card(Scenes.Of(13), Rarity.N).Draw(canvas, CardView.Small);
        canvas.Restore();
        text.Draw("Hinori", 210, 132, 20, Theme.Ink, weight: Weight.ExtraBold);
        text.Draw("Total 1,480", 210, 186, 18, Theme.SoftInk, weight: Weight.ExtraBold);
        text.Draw("+62", 318, 186, 18, Theme.Red.Base, weight: Weight.ExtraBold);
        // The three values add up to the total above, 700 + 420 + 360 = 1,480, and should be
        // changed together with it.
        foreach (var (x, icon, value) in ((float, IconKind, string)[])[(52, IconKind.Rock, "700"), (166, IconKind.Pops, "420"), (280, IconKind.Ballade, "360")])
        {
            Icon.Draw(canvas, icon, x, 234, 0.56f);
            text.Draw(value, x + 18, 241, 20, Theme.Ink, weight: Weight.ExtraBold);
        }
        text.Draw("What it takes", 40, 410, 18, Theme.Ink, weight: Weight.ExtraBold);
        foreach (var (x, icon, value) in ((float, IconKind, string)[])[(150, IconKind.Book, "1"), (256, IconKind.Coin, "500")])
        {
            Icon.Draw(canvas, icon, x, 462, 1.2f);
            text.Draw(value, x, 514, 20, Theme.Ink, SKTextAlign.Center, weight: Weight.ExtraBold);
        }
        Button.Draw(canvas, SKRect.Create(40, 548, 330, 60), ButtonColor.Blue, ButtonState.Normal, "Open");
        Button.Draw(canvas, SKRect.Create(40, 624, 330, 60), ButtonColor.Yellow, ButtonState.Normal, "Open with Stars");
    }
}
