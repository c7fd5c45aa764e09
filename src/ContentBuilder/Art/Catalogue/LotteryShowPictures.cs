/*
 * Lists the pictures for the scene in which cards are drawn, while the painting is left to the
 * callbacks that the entries carry. WritingDesk paints the large scenes, and those of light go
 * through Lit, which lays black under them. Small objects go through Thing, which moves the origin
 * to the middle of the picture and puts them into a shared atlas. Rim and Name add a frame for
 * each star count from 1 to 5 and a name for each idol.
 */
using SkiaSharp;
using Tivane.Art.Cards;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Interface;
using Tivane.Art.Pictures;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures that are only shown while cards are drawn in a lottery. Pictures of light have a black background, because the game adds their colours to
/// what lies below.
/// </summary>
internal static class LotteryShowPictures
{
    private const string Folder = "Tivane/View/Gacha/Effect/Image/";

    /// <summary>
    /// The seals are named by 0 to 5 stars but pass stars - 1 on, so seal_0 passes -1 and seal_5
    /// passes 4.
    /// </summary>
    public static IEnumerable<Picture> All =>
    [
        new(Folder + "night.png", 1280, 1680, static canvas => WritingDesk.NightSky(canvas, 1280, 1680)) { Scale = 1 },
        new(Folder + "desk.png", 1280, 720, static canvas => WritingDesk.Draw(canvas, isNight: true)) { Scale = 1.5f },
        new(Folder + "desk_day.png", 1280, 720, static canvas => WritingDesk.Draw(canvas, isNight: false)) { Scale = 1.5f },
        new(Folder + "lamp.png", 1280, 720, static canvas => Lit(canvas, WritingDesk.LampLight)) { Scale = 0.5f },
        new(Folder + "rift.png", 260, 960, static canvas => Lit(canvas, WritingDesk.Rift)) { Scale = 1 },
        new(Folder + "shimmer.png", 720, 720, static canvas => Lit(canvas, WritingDesk.Shimmer)) { Scale = 1 },
        Thing("letter", 240, 160, WritingDesk.Envelope, 24),
        Thing("postcard", 260, 176, WritingDesk.Postcard, 24),
        Thing("sheet", 64, 84, WritingDesk.Sheet, 4),
        Thing("star", 72, 72, static canvas =>
        {
            var painter = new Painter(canvas) { Line = 7 };
            using var star = Ornament.Star(31);
            // The wide white outline has to come first: the yellow star then covers its inner
            // part, and a white margin remains.
            painter.Outline(star, SKColors.White);
            painter.Line = 2.6f;
            painter.Shape(star, Theme.Yellow, 7);
            painter.Glow(-9, -11, 10, 7, SKColors.White.WithAlpha(215));
        }, 6),
        // The glow around a card. It is white, because the game tints it, and narrow, so that it doesn't reach neighbouring cards.
        new(Folder + "aura.png", 80, 80, static (canvas, box) =>
        {
            // The wide, weaker blur comes first and the narrow, opaque one over it, so the light
            // is strongest at the card's edge.
            foreach (var (blur, strength) in ((float, byte)[])[(13, 210), (5, 255)])
            {
                using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
                using var paint = new SKPaint { IsAntialias = true, MaskFilter = soft, Color = SKColors.White.WithAlpha(strength) };
                canvas.DrawRoundRect(box, 14, 14, paint);
            }
        })
        { Atlas = Atlases.LotteryShow, Reach = 34, Border = new(36) },
        Thing("cracks", 80, 80, WritingDesk.Cracks, 4),
        .. Enumerable.Range(0, 6).Select(static stars => Thing($"seal_{stars}", 72, 72, canvas => WritingDesk.Seal(canvas, stars - 1), 4)),
        .. Enumerable.Range(1, 5).Select(Rim),
        .. Cast.All.Select(Name),
    ];

    private static void Lit(SKCanvas canvas, Action<SKCanvas> draw)
    {
        canvas.Clear(SKColors.Black);
        draw(canvas);
    }

    /// <summary>
    /// The drawings are laid out around the origin: for the star of 72 by 72 units it moves to (36,
    /// 36).
    /// </summary>
    private static Picture Thing(string name, float width, float height, Action<SKCanvas> draw, float reach) => new($"{Folder}{name}.png", width, height, canvas =>
    {
        canvas.Translate(width / 2, height / 2);
        draw(canvas);
    })
    { Atlas = Atlases.LotteryShow, Reach = reach };

    /// <summary>Returns the frame of a card of 400 by 600 units. It can be stretched; its corners keep their size.</summary>
    private static Picture Rim(int stars)
    {
        const float size = 252, scale = 0.625f;
        return new($"{Folder}rim_{stars}.png", size, size, canvas =>
        {
            // Because of this scale, the frame gets its size in card units, 252 / 0.625 = 403.2.
            // The border of 120 on each side leaves 12 units of the picture to stretch.
            canvas.Scale(scale);
            // An enhanced card has the rarity after its plain form, so 1 to 5 stars become the
            // plain values 0, 2, 4, 6 and 8.
            new Frame(canvas, (Rarity)((stars - 1) * 2), new(size / scale, size / scale), 36).DrawRim();
        })
        { Atlas = Atlases.LotteryShow, Reach = 6, Border = new(120) };
    }

    private static Picture Name(Idol idol) => new($"{Folder}name_{idol.Id}.png", 480, 76, canvas =>
    {
        var key = Tone.Of(idol.Key);
        var text = new Lettering(canvas);
        // Both passes share one position. The second covers all but the rim of the first, which
        // leaves coloured letters, a white ring and a coloured ring around it.
        text.Draw(idol.Name, 240, 54, 50, SKColors.White, SKTextAlign.Center, Weight.ExtraBold, key.Line, 18, 1);
        text.Draw(idol.Name, 240, 54, 50, key.Base, SKTextAlign.Center, Weight.ExtraBold, SKColors.White, 9, 1);
    })
    { Atlas = Atlases.LotteryShow, Reach = 12 };
}
