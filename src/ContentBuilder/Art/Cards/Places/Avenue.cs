using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Cards.Places;

/// <summary>Card background: a path between old trees, either cherry trees in bloom or maples in autumn.</summary>
public sealed class Avenue(SKCanvas canvas, bool isAutumn) : Place(canvas)
{
    private readonly string[] fallen = isAutumn ? ["#F7A15C", "#F2784F", "#FFC765"] : ["#FFC6DA", "#F79CC4", "#FFFFFF"];
    private readonly string bark = isAutumn ? "#A9705A" : "#B98A90";

    public override void Draw()
    {
        if (isAutumn) Air("#FFE3A8", "#FFF0CF", "#FFE4C4");
        else Air("#83CDFB", "#CDEEFF", "#FFF3F8");
        painter.Glow(320, 470, 300, 330, SKColors.White);
        Sky.Fill(canvas, new(0, 640, 640, 960), isAutumn ? C("#F3C987") : C("#C9EBC0"), isAutumn ? C("#F7DDA8") : C("#E7F7D4"));
        using (var path = Curve.Closed("262,640! 378,640! 610,970! 30,970!")) painter.Fill(path, isAutumn ? C("#FFF1D8") : C("#FFF6EE"), isAutumn ? C("#F9E0BC") : C("#FBE3E6"));
        var random = new Random(isAutumn ? 3 : 4);
        for (var i = 0; i < 90; i++)
        {
            // Half of the leaves are in the air, half lie on the ground.
            var y = i % 2 == 0 ? random.Next(40, 700) : random.Next(690, 950);
            using var _ = painter.Space(SKMatrix.CreateRotationDegrees(random.Next(360)).PostConcat(SKMatrix.CreateScale(1, i % 2 == 0 ? 1 : 0.55f)).PostConcat(SKMatrix.CreateTranslation(random.Next(640), y)));
            using var leaf = isAutumn ? Ornament.Star(11 + i % 5, 5, 0.44f) : Curve.Closed("0,-11! 8,-3 4,8 -4,8 -8,-3");
            painter.Fill(leaf, C(fallen[i % 3]));
        }
        // The trees hide what falls behind them, so that no dark leaf lies alone on a light tuft.
        foreach (var (x, y, size) in ((float, float, float)[])[(214, 650, 0.42f), (426, 650, 0.42f), (122, 720, 0.72f), (518, 720, 0.72f), (-8, 850, 1.25f), (650, 850, 1.25f)]) Tree(x, y, size);
    }

    private void Tree(float x, float y, float size)
    {
        using var _ = painter.Space(SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, y)));
        using (var trunk = Curve.Closed("-34,10! -18,-60 -24,-190 -70,-330! -14,-250 6,-360! 22,-240 74,-320! 30,-180 20,-60 38,10! 0,20")) painter.Shape(trunk, Tone.Distant(bark), 9, 3);
        (isAutumn ? Foliage.Maple : Foliage.Cherry).Draw(painter, new(-210, -600, 210, -280), 46, (int)(x * 7 + y));
    }
}
