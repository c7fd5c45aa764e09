/*
 * Paints the separate pictures of a card lottery, among them a night sky, a bright or dark desk,
 * the lamp's light, a letter with its seal, and effects of light. Each public method stands alone
 * and paints one picture on the caller's canvas; only Draw is put together from private methods,
 * which share one painter and run in a fixed order. Letters, seals, postcards and sheets are
 * centred on 0,0, while the larger pictures start at their upper left corner. LampLight repeats
 * positions from Lamp, so the two have to change together.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;
using Tivane.Art.Live;
using Tivane.Art.Scenery;

namespace Tivane.Art.Pictures;

/// <summary>Draws the pictures for drawing cards in a lottery: a desk under the open sky, and the sealed letters that contain the cards.</summary>
public static class WritingDesk
{
    /// <summary>Height (y) of the desk's far edge in its picture. The lamp extends above it.</summary>
    private const float Edge = 250;

    /// <summary>
    /// Wax of each grade, with the grade as index. The last one, for the rainbow, still colours the
    /// outline, the dent and the star of that seal.
    /// </summary>
    private static readonly Tone[] Waxes = [Tone.Of("#EFE6DA"), Tone.Of("#B4CCF4"), Theme.Gold, Tone.Of("#FF8FAF"), Tone.Of("#C59CFF")];

    /// <summary>
    /// The first and last colours are equal, so the gradient closes around the seal without a seam.
    /// </summary>
    private static readonly SKColor[] Rainbow = [new(0xFF, 0x8F, 0xB4), new(0xFF, 0xD8, 0x73), new(0x86, 0xE8, 0xCC), new(0x7F, 0xC8, 0xFF), new(0xC9, 0xA6, 0xFF), new(0xFF, 0x8F, 0xB4)];

    /// <summary>Draws the night sky, with a glow at the horizon and only stars at the top.</summary>
    public static void NightSky(SKCanvas canvas, float width, float height)
    {
        var painter = new Painter(canvas);
        using (var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, height), [new(0x15, 0x0E, 0x42), new(0x22, 0x16, 0x60), new(0x31, 0x22, 0x82), new(0x4D, 0x38, 0xAE), new(0x86, 0x5C, 0xCE), new(0xE0, 0x8E, 0xC8), new(0xFF, 0xC4, 0xB4)], [0, 0.3f, 0.52f, 0.64f, 0.72f, 0.79f, 0.86f], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = shader }) canvas.DrawRect(0, 0, width, height, paint);
        var lights = new Lights(canvas);
        // The Milky Way, from the lower left to the upper right.
        for (var i = 0; i < 14; i++)
        {
            var way = i / 13f;
            lights.Glow(width * (0.1f + 0.85f * way), height * (0.66f - 0.6f * way), 230 + i % 3 * 60, 120 + i % 4 * 40, i % 2 == 0 ? new(0x7C, 0x6C, 0xF0, 70) : new(0xE0, 0x86, 0xE8, 52));
        }
        // The fixed seed gives the same sky at each run. The stars draw from one sequence, so an
        // added or removed call changes the stars after it.
        var random = new Random(11);
        for (var i = 0; i < 760; i++)
        {
            // The power below 1 moves stars down, for example from 0.5 to 0.57, so they become
            // denser towards the horizon.
            var (x, up) = (random.NextSingle() * width, MathF.Pow(random.NextSingle(), 0.8f));
            var y = up * height * 0.72f;
            // The fourth power makes large stars rare: 0.5 gives a size of 1.25, and only values
            // near 1 come close to 3.5.
            var size = 1.1f + 2.4f * MathF.Pow(random.NextSingle(), 4);
            // Stars fade to 65 % towards the horizon. The alpha stays between 71 and 254, so it
            // fits into a byte.
            painter.Glow(x, y, size, size, (i % 5 == 0 ? new SKColor(0xFF, 0xEC, 0xC0) : i % 5 == 1 ? new(0xD6, 0xE4, 0xFF) : SKColors.White).WithAlpha((byte)(random.Next(110, 255) * (1 - up * 0.35f))));
        }
        Sky.Glints(painter, new(0, 0, width, height * 0.6f), 46, 8, SKColors.White, new(0xFF, 0xF0, 0xC4), new(0xD9, 0xD0, 0xFF));
        SKColor haze = new(0xE9, 0xB4, 0xE4);
        // Each row of five mixes one channel from red, green, blue, alpha and a constant. White
        // becomes 0.70, 0.50, 0.92, a violet; alpha stays as it is.
        using var moonlit = SKColorFilter.CreateColorMatrix([0.58f, 0.1f, 0, 0, 0.02f, 0.06f, 0.40f, 0.04f, 0, 0, 0.06f, 0.1f, 0.70f, 0, 0.06f, 0, 0, 0, 1, 0]);
        using var layer = new SKPaint { ColorFilter = moonlit };
        canvas.SaveLayer(layer);
        foreach (var (x, y, size, seed) in ((float, float, float, int)[])[(0.08f, 400, 420, 4), (0.9f, 390, 460, 9), (0.34f, 350, 380, 6), (0.66f, 360, 420, 12)]) Sky.Cloud(painter, width * x, height - y, size, seed, haze);
        canvas.Restore();
    }

    /// <summary>Draws the desk, 1280 by 720 units. It fills the lower part of the picture; its middle is free for the letters.</summary>
    /// <param name="isNight">Whether the desk and the things on it are dark, as before the lamp is switched on.</param>
    public static void Draw(SKCanvas canvas, bool isNight)
    {
        // White becomes 0.70, 0.60, 0.97. Alpha is kept, so the dark desk covers exactly the same
        // area as the bright one.
        using var dusk = SKColorFilter.CreateColorMatrix([0.62f, 0.06f, 0.04f, 0, -0.02f, 0.05f, 0.50f, 0.08f, 0, -0.03f, 0.08f, 0.12f, 0.72f, 0, 0.05f, 0, 0, 0, 1, 0]);
        using var layer = new SKPaint { ColorFilter = isNight ? dusk : null };
        canvas.SaveLayer(layer);
        var painter = new Painter(canvas) { Line = 2.6f };
        // The table comes first, since everything stands on it. Books must precede Ink, whose
        // feather crosses them, and Ink must precede Flowers, which overlap the feather.
        Table(painter);
        Books(painter);
        Lamp(painter);
        Ink(painter);
        Bundle(painter);
        Flowers(painter);
        canvas.Restore();
    }

    /// <summary>Draws the light of the lamp. The game puts this picture over that of the desk and adds its colours.</summary>
    public static void LampLight(SKCanvas canvas)
    {
        var lights = new Lights(canvas);
        lights.Glow(318, 172, 90, 66, new(0xFF, 0xF4, 0xD0));
        lights.Glow(330, 190, 230, 190, new(0xFF, 0xC4, 0x6A, 210));
        using var build = new SKPathBuilder();
        // The light starts at the shade's lower edge and widens down to the desk. The blur hides
        // the polygon's edges, and the gradient is fully transparent 640 units from the bulb.
        build.AddPoly([new(276, 172), new(372, 186), new(960, 640), new(150, 690)], true);
        using var cone = build.Detach();
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 34);
        using var shader = SKShader.CreateRadialGradient(new(324, 180), 640, [new(0xFF, 0xD6, 0x8A, 150), new(0xFF, 0xB8, 0x66, 60), new(0xFF, 0xA8, 0x60, 0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Screen, MaskFilter = soft, Shader = shader };
        canvas.DrawPath(cone, paint);
        lights.Glow(560, 520, 430, 150, new(0xFF, 0xB4, 0x60, 56));
    }

    /// <summary>Draws the back of a letter, 240 by 160 units, centred on 0,0. Its seal belongs at 0,14.</summary>
    public static void Envelope(SKCanvas canvas)
    {
        var surface = new Surface(canvas);
        var painter = new Painter(canvas) { Line = 2.4f };
        var box = SKRect.Create(-120, -80, 240, 160);
        surface.Shadow(box, 12, 8, 9, 110);
        using (var build = new SKPathBuilder())
        {
            build.AddRoundRect(box, 12, 12);
            using var sheet = build.Detach();
            painter.Shape(sheet, Tone.Of("#FFF9F0"), 6);
            // The folds reach beyond the sheet's sides. Inside cuts them there, so only their
            // inner edges show.
            using (painter.Inside(sheet))
            {
                // Side folds, lower flap and upper flap are laid over each other in this order, as
                // in a folded letter. The upper flap ends at 0,32, where the seal covers its tip.
                foreach (var side in (float[])[-1, 1])
                {
                    using var fold = Curve.Closed("-122,-78! -14,16! -122,84!", p => new(p.X * side, p.Y));
                    painter.Shape(fold, Tone.Of("#FFF3E4"), 0);
                }
                using (var lower = Curve.Closed("-122,84! -18,4! 18,4! 122,84!")) painter.Shape(lower, Tone.Of("#FFF7EC"), 0);
                using (var flap = Curve.Closed("-122,-82! 122,-82! 20,24! 0,32 -20,24!")) painter.Shape(flap, Tone.Of("#FFEBD9"), 7);
                using var trim = Curve.Closed("-106,-82! 106,-82! 15,12! 0,18 -15,12!");
                using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2, Color = new(0xF2, 0xB8, 0xC8) };
                canvas.DrawPath(trim, line);
            }
        }
        foreach (var x in (float[])[-98, 98])
            using (painter.Space(SKMatrix.CreateTranslation(x, 58))) using (var star = Ornament.Star(8)) painter.Fill(star, new(0xF6, 0xC6, 0xD2));
    }

    /// <summary>Draws a seal of dripping wax into which a star is pressed, 68 units wide, centred on 0,0.</summary>
    /// <param name="grade">
    /// The rarity of the card in the letter: 0 is paper, then silver, gold, rose gold and rainbow (4). −1 while the rarity is still a secret.
    /// </param>
    public static void Seal(SKCanvas canvas, int grade)
    {
        var painter = new Painter(canvas) { Line = 2.4f };
        // A negative grade has its own wax, which gives nothing away about the card. Grades above
        // 4 throw an IndexOutOfRangeException.
        var wax = grade < 0 ? Tone.Of("#9A8CC4") : Waxes[grade];
        using var blob = Curve.Closed("-4,-30 9,-33 20,-26 31,-21 30,-7 34,5 28,14 26,22 27,32 21,36 15,31 12,25 1,29 -6,27 -10,33 -17,33 -20,24 -29,20 -28,8 -34,-3 -27,-12 -25,-24 -14,-25");
        painter.Shape(blob, wax, 6);
        if (grade == 4)
        {
            using var colours = SKShader.CreateSweepGradient(new(0, 0), Rainbow);
            using var paint = new SKPaint { IsAntialias = true, Shader = colours };
            // The rainbow fills the whole blob and covers the shading that Shape has painted, so a
            // crescent adds some shade again.
            canvas.DrawPath(blob, paint);
            painter.Crescent(blob, -4.5f, -4, wax.Shade.WithAlpha(150));
        }
        // The dent that the stamp leaves is dark on the side towards the light, and bright opposite.
        using (var dent = Curve.Closed("0,-22 15,-16 22,-1 16,15 0,21 -16,15 -21,-1 -15,-17"))
        {
            painter.Fill(dent, wax.Shade.WithAlpha(110));
            painter.Crescent(dent, 2.5f, 3, wax.Line.WithAlpha(120));
            painter.Crescent(dent, -1.8f, -2.2f, wax.Light);
        }
        using var star = Ornament.Star(17);
        painter.Line = 1.6f;
        painter.Outline(star, wax.Line.WithAlpha(170));
        // The second colour is the wax mixed with 45 % white, except while the grade is secret:
        // then it is the plain wax, and the highlight is weaker too.
        painter.Fill(star, wax.Light, grade < 0 ? wax.Base : Oklch.From(wax.Base).Mix(Oklch.From(SKColors.White), 0.45f));
        painter.Glow(-13, -16, 9, 6, SKColors.White.WithAlpha(grade < 0 ? (byte)120 : (byte)230));
    }

    /// <summary>Draws light that breaks through a seal. The game adds its colours to the seal.</summary>
    public static void Cracks(SKCanvas canvas)
    {
        var painter = new Painter(canvas);
        // All five cracks start in the middle and end 33 to 35 units away, at the rim of the seal.
        foreach (var way in (string[])["0,0! 8,-9! 5,-18! 14,-32!", "0,0! 12,4! 18,-2! 33,6!", "0,0! 4,12! -3,18! 2,34!", "0,0! -10,5! -17,2! -31,12!", "0,0! -7,-9! -16,-10! -25,-24!"])
        {
            // The function gives the share of the width along the way: 1 at the middle of the
            // seal, 0.4 at the end, so 9 units shrink to 3.6.
            painter.Stroke(way, 9, new(0xFF, 0xE0, 0xA0, 130), null, static t => 1 - 0.6f * t);
            painter.Stroke(way, 4, SKColors.White, null, static t => 1 - 0.6f * t);
        }
    }

    /// <summary>Draws a bright tear in the night sky, 260 by 960 units. The game adds its colours to the sky.</summary>
    public static void Rift(SKCanvas canvas)
    {
        var lights = new Lights(canvas);
        for (var i = 0; i < 9; i++) lights.Glow(130, 60 + i * 105, 124, 130, new(0xFF, 0xC8, 0xE8, 70));
        var painter = new Painter(canvas);
        const string way = "138,0! 112,120! 152,210! 104,330! 160,452! 108,560! 150,690! 118,800! 142,960!";
        // Three strokes on the same way, from wide and pale to narrow and white. The sine makes
        // them widest halfway; its argument stays between 0.04π and 0.96π, so the power gets no
        // negative number and the ends keep about 19 % of the width.
        foreach (var (width, colour) in ((float, SKColor)[])[(46, new(0xFF, 0xB8, 0xE0, 120)), (24, new(0xFF, 0xE6, 0xC0, 210)), (10, SKColors.White)])
            painter.Stroke(way, width, colour, null, static t => MathF.Pow(MathF.Sin(MathF.PI * (0.04f + 0.92f * t)), 0.8f));
    }

    /// <summary>
    /// Draws discs of light and stars around a glow, 720 by 720 units. The game tints them and adds their colours to what lies below.
    /// </summary>
    public static void Shimmer(SKCanvas canvas)
    {
        // The order counts: discs and glints fade into black, which adds nothing when the game
        // adds the colours, and the glow comes after the fade, which would otherwise darken it.
        // The corners beyond 356 units are fully black.
        Sky.Discs(canvas, new(0, 0, 720, 720), 52, 6, SKColors.White);
        Sky.Glints(new Painter(canvas), new(60, 60, 660, 660), 60, 12, SKColors.White);
        // Everything fades out towards a circle, because the game turns this picture.
        using (var edge = SKShader.CreateRadialGradient(new(360, 360), 356, [SKColors.Black.WithAlpha(0), SKColors.Black.WithAlpha(60), SKColors.Black], [0, 0.5f, 1], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = edge }) canvas.DrawRect(0, 0, 720, 720, paint);
        new Lights(canvas).Glow(360, 360, 240, 240, SKColors.White.WithAlpha(210));
    }

    /// <summary>
    /// Draws a postcard with a sunny landscape, 260 by 176 units, centred on 0,0. It replaces the letter when cards are drawn with friend points.
    /// </summary>
    public static void Postcard(SKCanvas canvas)
    {
        var (surface, painter, box) = (new Surface(canvas), new Painter(canvas) { Line = 2.4f }, SKRect.Create(-130, -88, 260, 176));
        surface.Shadow(box, 10, 8, 9, 110);
        surface.Round(box, 10, new(0xFF, 0xFB, 0xF4));
        var window = Surface.Inset(box, 11);
        canvas.Save();
        // The window leaves a pale margin of 11 units. The hill reaches beyond it and is cut off
        // by the clip.
        canvas.ClipRect(window);
        Sky.Fill(canvas, window, new(0x7C, 0xCB, 0xFB), new(0xC6, 0xEC, 0xFF), new(0xFF, 0xF4, 0xE0));
        Sky.Rainbow(canvas, 20, 96, 112, 7, 190);
        Sky.Cloud(painter, -64, 40, 130, 3);
        Sky.Cloud(painter, 70, 52, 150, 9);
        using (var hill = Curve.Closed("-140,60! -60,36 30,62 140,40! 140,100! -140,100!")) painter.Fill(hill, new(0x9C, 0xE0, 0xA0));
        canvas.Restore();
        using var at = painter.Space(SKMatrix.CreateTranslation(84, -44));
        using (var heart = Ornament.Heart(23)) painter.Shape(heart, Theme.Red, 5);
        painter.Glow(-8, -9, 7, 5, SKColors.White.WithAlpha(220));
    }

    /// <summary>Draws a sheet of paper with some lines of writing, 60 by 80 units, centred on 0,0.</summary>
    public static void Sheet(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 1.6f };
        using var sheet = Curve.Closed("-28,-38! 0,-35 28,-39! 30,0 27,38! 0,35 -29,39! -27,0");
        painter.Shape(sheet, Tone.Of("#FFFBF4"), 4);
        // The lines are 11 units apart. Their right ends alternate between 18 and 13, and the last
        // one stops at −2, like the end of a paragraph.
        for (var i = 0; i < 5; i++) painter.Stroke($"-19,{-22 + i * 11} {(i == 4 ? -2 : 18 - i % 2 * 5)},{-23 + i * 11}", 2.6f, new(0xC9, 0xBC, 0xE8), null, static _ => 1);
    }

    private static void Table(Painter painter)
    {
        var wood = Tone.Of("#F0BE94");
        // The outline reaches beyond the 1280 by 720 units at the sides and the bottom, so only
        // the far edge, slightly curved, is visible.
        using var top = Curve.Closed($"-40,{Edge + 26}! 120,{Edge + 4} 640,{Edge - 6} 1160,{Edge + 4} 1320,{Edge + 26}! 1320,740! -40,740!");
        painter.Shape(top, wood, 0);
        using (painter.Inside(top))
        {
            painter.Glow(640, 480, 720, 260, new(0xFF, 0xD9, 0xB0, 200));
            // Joints between the boards: 92 units apart at the far edge and 176 at y 740, so they
            // spread towards the viewer. The middle one, at x 640, is upright.
            for (var i = -6; i <= 6; i++) painter.Stroke($"{640 + i * 92},{Edge - 10} {640 + i * 176},740", 3, wood.Shade.WithAlpha(150), null, static _ => 1);
            for (var i = 0; i < 26; i++)
            {
                // Remainders scatter the grain without a random generator, so it is the same at
                // each run. For i = 6, x is 1266 % 1240 + 20 = 46 and y is 290 + 582 % 420 = 452.
                var (x, y) = (i * 211 % 1240 + 20f, Edge + 40 + i * 97 % 420);
                painter.Stroke($"{x},{y} {x + 30},{y + 5} {x + 74 + i % 4 * 16},{y + 1}", 2.4f, wood.Shade.WithAlpha(110));
            }
            painter.Stroke($"-40,{Edge + 34} 120,{Edge + 12} 640,{Edge + 2} 1160,{Edge + 12} 1320,{Edge + 34}", 5, SKColors.White.WithAlpha(120), null, static _ => 1);
        }
        using var mat = Curve.Closed("424,322! 640,316 856,322! 940,600! 640,612 340,600!");
        painter.Glow(640, 612, 330, 24, new(0x8A, 0x50, 0x48, 90));
        painter.Shape(mat, Tone.Of("#A8E3D6"), 8);
        using (painter.Inside(mat))
        {
            using var stitch = Curve.Closed("438,332! 640,327 842,332! 922,588! 640,599 358,588!");
            // The round caps add 1.5 units at both ends of a dash, so 13 and 9 look like 16 and 6.
            using var dash = SKPathEffect.CreateDash([13, 9], 0);
            using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3, StrokeCap = SKStrokeCap.Round, Color = SKColors.White.WithAlpha(220), PathEffect = dash };
            painter.Canvas.DrawPath(stitch, line);
        }
    }

    private static void Lamp(Painter painter)
    {
        var (metal, shade) = (Theme.Gold, Tone.Of("#FF9DB6"));
        painter.Glow(196, 394, 110, 26, new(0x7A, 0x44, 0x60, 110));
        using (var foot = Curve.Closed("118,374 196,348 274,374 262,396 196,408 130,396")) painter.Shape(foot, metal, 8, 2);
        // The lower arm is finished before the upper one, and the joint at 168,170 later covers
        // the place where they meet.
        foreach (var (way, width) in ((string, float)[])[("196,372 150,240 168,170", 15), ("168,170 214,84 292,98", 13)])
        {
            painter.Stroke(way, width + 4, metal.Line, null, static _ => 1);
            painter.Stroke(way, width, metal.Base, null, static _ => 1);
            painter.Stroke(way, width * 0.3f, metal.Light, null, static _ => 1);
        }
        using (var bulb = Curve.Closed("300,160 324,196 352,176")) painter.Shape(bulb, Tone.Of("#FFF3C8"), 4);
        using var cone = Curve.Closed("276,80! 312,74 330,92! 392,172! 352,200 262,196 244,174!");
        painter.Shape(cone, shade, 12, 3);
        using (painter.Inside(cone)) painter.Stroke("250,178 300,192 386,166", 6, SKColors.White.WithAlpha(220), null, static _ => 1);
        foreach (var (x, y) in ((float, float)[])[(290, 130), (332, 146)])
            using (painter.Space(SKMatrix.CreateTranslation(x, y))) using (var star = Ornament.Star(9)) painter.Fill(star, SKColors.White.WithAlpha(220));
        using (var joint = Ornament.Star(13, 8, 0.9f)) using (painter.Space(SKMatrix.CreateTranslation(168, 170))) painter.Shape(joint, metal, 4);
    }

    private static void Ink(Painter painter)
    {
        painter.Glow(1030, 472, 84, 20, new(0x7A, 0x44, 0x60, 110));
        // The shaft starts at y 404, within the neck painted later, so it seems to stand in the
        // ink.
        painter.Stroke("1040,404 1078,290 1150,176", 6, new(0x8C, 0x78, 0xB8), null, static _ => 1);
        using (var feather = Curve.Closed("1062,332! 1064,262 1104,178 1172,132 1190,128! 1186,196 1142,268 1088,312!")) painter.Shape(feather, Tone.Of("#FFFFFF"), 12, 3, new(0xD9, 0xCA, 0xFF));
        painter.Stroke("1068,324 1112,236 1178,142", 3, new(0xB9, 0xA6, 0xE6), null, static _ => 1);
        using (var glass = Curve.Closed("976,420 996,404! 1066,404! 1086,420 1092,466 1030,478 970,466")) painter.Shape(glass, Tone.Of("#8F7BF0"), 12, 4);
        using (var neck = Curve.Closed("1000,388! 1062,388! 1066,408 1030,414 996,408")) painter.Shape(neck, Theme.Gold, 5);
        painter.Glow(992, 430, 9, 17, SKColors.White.WithAlpha(170));
    }

    private static void Books(Painter painter)
    {
        painter.Glow(1010, 312, 150, 18, new(0x7A, 0x44, 0x60, 90));
        // y is the lower edge of a book, and the stack grows upwards: each book is 24 units high
        // and the next one sits 26 higher.
        foreach (var (y, x, width, colour) in ((float, float, float, string)[])[(296, 912, 186, "#8CCBF7"), (270, 928, 168, "#FFD779"), (244, 916, 158, "#FF9DB2")])
        {
            using var book = Curve.Closed($"{x},{y - 24}! {x + width},{y - 24}! {x + width + 5},{y - 12} {x + width},{y}! {x},{y}! {x - 5},{y - 12}");
            painter.Shape(book, Tone.Of(colour), 5);
            painter.Stroke($"{x + 20},{y - 20} {x + 20},{y - 4}", 5, SKColors.White.WithAlpha(200), null, static _ => 1);
        }
    }

    private static void Bundle(Painter painter)
    {
        painter.Glow(176, 596, 130, 26, new(0x7A, 0x44, 0x60, 100));
        // Each letter lies 13 units higher and is turned 2.4 degrees less than the one below, from
        // −12 to −4.8 degrees.
        for (var i = 0; i < 4; i++)
            using (painter.Space(SKMatrix.CreateRotationDegrees(-12 + i * 2.4f).PostConcat(SKMatrix.CreateTranslation(176 + i * 2, 584 - i * 13))))
            {
                using var letter = Curve.Closed("-104,-46! 104,-46! 116,44! -116,44!");
                painter.Shape(letter, Tone.Of(i % 2 == 0 ? "#FFF6EA" : "#FFE4EA"), 6);
            }
        // The ribbon belongs to the top letter: i = 3 also gives 182,545 and nearly the same
        // angle. A different number of letters needs new values here.
        using (painter.Space(SKMatrix.CreateRotationDegrees(-5).PostConcat(SKMatrix.CreateTranslation(182, 545))))
        {
            painter.Stroke("0,-46 2,46", 11, Theme.Red.Base, null, static _ => 1);
            painter.Stroke("-106,0 110,2", 11, Theme.Red.Base, null, static _ => 1);
            using var bow = painter.Space(SKMatrix.CreateScale(0.72f, 0.72f));
            Ornament.Bow(painter, Theme.Red, 0.6f);
        }
    }

    private static void Flowers(Painter painter)
    {
        painter.Glow(1186, 398, 74, 18, new(0x7A, 0x44, 0x60, 100));
        foreach (var (way, x, y) in ((string, float, float)[])[("1180,330 1160,280 1150,252", 1150, 246), ("1186,330 1196,270 1204,236", 1206, 226), ("1192,334 1226,290 1244,276", 1246, 272)])
        {
            painter.Stroke(way, 6, new(0x6C, 0xC0, 0x84), null, static _ => 1);
            // Scaling comes first, so the flower shrinks around its own middle and not away from
            // its stem. The space ends with each pass, before the next flower.
            using var _ = painter.Space(SKMatrix.CreateScale(0.86f, 0.86f).PostConcat(SKMatrix.CreateTranslation(x, y)));
            Ornament.Flower(painter, Tone.Of("#FFC2D6"), Theme.Yellow);
        }
        // The pot comes last, since it hides the lower ends of the stems below its rim at y 324.
        using var pot = Curve.Closed("1136,324! 1238,324! 1226,394 1188,404 1148,394");
        painter.Shape(pot, Tone.Of("#FFFFFF"), 9, 3);
        using (painter.Space(SKMatrix.CreateTranslation(1186, 360))) using (var heart = Ornament.Heart(13)) painter.Fill(heart, Theme.Red.Base);
    }
}
