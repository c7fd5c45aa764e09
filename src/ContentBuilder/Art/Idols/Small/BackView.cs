using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Costumes;

namespace Tivane.Art.Idols.Small;

/// <summary>Draws what is only visible of a small figure while it turns its back: how its top closes, its cape or train, and the heels of its shoes.</summary>
public sealed class BackView(Painter painter, BodySpace body, Costume costume)
{
    /// <summary>Draws the seams and fasteners on the back of the top. Without them, a top in a light colour would look like a bare back.</summary>
    public void DrawFasteners()
    {
        var cloth = costume.MainTone;
        switch (costume.Top)
        {
            case TopCut.Hoodie:
                using (var hood = body.Shape("-50,128! -56,170 -34,222 0,236 34,222 56,170 50,128! 0,146")) painter.Shape(hood, cloth, 7, 2);
                Seam("-30,150 -24,190 0,206 24,190 30,150", cloth.Line, 2.4f);
                break;
            case TopCut.Sweater:
                foreach (var y in (float[])[204, 222]) Seam($"-62,{y} 0,{y + 8} 62,{y}", costume.Accent, 6);
                break;
            case TopCut.Overalls:
                foreach (var side in (float[])[-1, 1]) Seam($"{side * 42},134 {side * 8},220 {side * -30},322", costume.BottomTone.Base, 10);
                Button(0, 234);
                break;
            case TopCut.Jacket or TopCut.Vest or TopCut.Admiral:
                Seam("-62,182 0,198 62,182", cloth.Line, 2.4f);
                Seam("0,198 0,330", cloth.Line, 2.4f);
                Seam("-30,272 0,276 30,272", costume.Accent, 10);
                Button(-28, 272);
                Button(28, 272);
                break;
            default:
                Seam("0,140 0,330", cloth.Line, 2.4f);
                foreach (var y in (float[])[166, 192, 218]) Button(0, y);
                // Some dresses have a bow at the waist, which is visible from all sides.
                if (costume.HasBow) break;
                using (painter.Space(SKMatrix.CreateScale(0.58f, 0.58f).PostConcat(body.Place(0, 262)))) Ornament.Bow(painter, costume.PopTone, 0.7f);
                break;
        }
    }

    /// <summary>Draws the cape or train, without the lining of a skirt, which is only visible from the front.</summary>
    public void DrawCape()
    {
        var isLined = costume.Skirt is not (SkirtCut.Train or SkirtCut.Tail or SkirtCut.Shorts);
        new Skirt(painter, body, isLined ? costume with { Skirt = SkirtCut.Midi } : costume).DrawBehind();
    }

    /// <summary>Draws a shoe from behind, below the ankle.</summary>
    public void DrawHeel(SKPoint ankle)
    {
        using var _ = painter.Space(SKMatrix.CreateScale(body.Build.Foot, body.Build.Foot).PostConcat(SKMatrix.CreateTranslation(ankle.X, ankle.Y)));
        painter.Canvas.ClipRect(new(-60, -5, 60, 90));
        using var stocking = Curve.Closed("-19,-8! -18,14 -16,30! 16,30! 18,14 19,-8!");
        painter.Shape(stocking, costume.Shoes == ShoeCut.Pumps ? Tone.Of(costume.Stockings) : costume.PopTone, 5);
        using var heel = Curve.Closed("-19,14! -23,34 -21,56 -15,63! 15,63! 21,56 23,34 19,14! 0,20");
        painter.Shape(heel, costume.PopTone, 6, 2.5f);
        painter.Stroke("-20,54 0,57 20,54", costume.Shoes == ShoeCut.Sneakers ? 8 : 2.6f, costume.White, null, _ => 1);
        painter.Stroke("0,20 0,50", 2.4f, costume.PopTone.Line, null, _ => 1);
    }

    private void Seam(string line, SKColor color, float width) => painter.Stroke(line, width, color, body.Map, _ => 1);

    private void Button(float x, float y)
    {
        var at = body.Map(new(x, y));
        using var button = Ornament.Oval(at.X, at.Y, 4, 4);
        painter.Shape(button, costume.Gold, 2);
    }
}
