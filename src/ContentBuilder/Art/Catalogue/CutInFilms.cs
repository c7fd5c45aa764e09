using SkiaSharp;
using Tivane.Art.Cards;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;
using Tivane.Art.Live;
using Tivane.Art.Scenery;
using Tivane.Art.Text;

namespace Tivane.Art.Catalogue;

/// <summary>
/// The films that the monitors of a stage show while a card's skill acts: a close-up of its idol on her colour. There is one for each row of the
/// server's card table, which both forms of the card share.
/// </summary>
internal static class CutInFilms
{
    private const float Seconds = 2;

    /// <summary>Id of a card that has no film on purpose, so that there is always a live in which the game has to cope with a missing film.</summary>
    private const string Unfilmed = "100802";

    public static IEnumerable<Film> All =>
        from card in ServerTable.Read("Card.txt")
        where card("CardId") != Unfilmed
        let scene = OwnedCardPictures.SceneOf(card("CardId"))
        where scene is not null
        select new Film([Path(card("CardId")), Path(card("EnhancedCardId"))], MoviePictures.Width, MoviePictures.Height, Seconds, (canvas, time) => Draw(canvas, scene, time));

    private static string Path(string card) => $"Movie/Skill/{card}.usm";

    private static void Draw(SKCanvas canvas, Scene scene, float time)
    {
        var idol = scene.Idol;
        var box = SKRect.Create(MoviePictures.Width, MoviePictures.Height);
        canvas.ClipRect(box);
        canvas.Clear(Oklch.From(Tone.Of(idol.Key).Line).Mix(Oklch.From(idol.Key), 0.3f));
        var (lights, painter) = (new Lights(canvas), new Painter(canvas));
        lights.Glow(box.MidX, box.MidY, 150, 130, idol.Key.WithAlpha(200));
        Sky.Discs(canvas, box, 34, idol.Id, Tone.Of(idol.Key).Light.WithAlpha(110));
        // The idol moves up quickly at the beginning, then sways her head once a second.
        var arrival = 1 - MathF.Pow(1 - Math.Min(1, time / 0.35f), 3);
        var nod = MathF.Sin(time * MathF.Tau);
        // This pose has lowered arms, because the film shows little more than the idol's face.
        new StandingFigure(idol, Poses.Shy with { HeadTurn = scene.Pose.HeadTurn, HeadTilt = scene.Pose.HeadTilt * 0.5f + 5 * nod })
            .DrawAt(canvas, box.MidX, box.MidY + 8 + 60 * (1 - arrival) + 3 * MathF.Abs(nod), 0.75f, Face(scene, time));
        Sparks(painter, idol, time);
        // The film begins with a half-transparent white flash, and fades out to the idol's colour.
        var veil = Math.Max(0.45f * (1 - time / 0.15f), (time - (Seconds - 0.15f)) / 0.15f);
        if (veil > 0) canvas.DrawColor((time < 1 ? SKColors.White : idol.Key).WithAlpha((byte)(200 * Math.Min(1, veil))), SKBlendMode.SrcOver);
    }

    /// <summary>Returns the idol's expression at a time: she sings, and smiles with closed eyes at the end.</summary>
    private static Expression Face(Scene scene, float time)
    {
        var mouth = ((int)(time * 6) % 3) switch { 0 => MouthState.Wide, 1 => MouthState.Open, _ => MouthState.Small };
        return new(scene.Expression.Mood, time > 1.45f ? EyeState.Smiling : EyeState.Open, time > 1.45f ? MouthState.Wide : mouth);
    }

    private static void Sparks(Painter painter, Idol idol, float time)
    {
        var random = new Random(idol.Id);
        for (var i = 0; i < 12; i++)
        {
            var (x, start, size) = (random.Next(MoviePictures.Width), random.NextSingle(), 4 + random.Next(8));
            if (MathF.Abs(x - MoviePictures.Width / 2f) < 60) continue;
            var way = (time / Seconds + start) % 1;
            using var _ = painter.Space(SKMatrix.CreateTranslation(x, MoviePictures.Height * (1.1f - 1.2f * way)));
            using var spark = Ornament.Sparkle(size * MathF.Sin(way * MathF.PI));
            painter.Fill(spark, i % 2 == 0 ? SKColors.White : Tone.Of(idol.Key).Light);
        }
    }
}
