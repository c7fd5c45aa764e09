using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Live;
using Tivane.Art.Scenery;
using Tivane.Art.Text;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Two looping films for every song, for the monitors of the stage. In the calm one, for the verses, the song's symbol floats and pulses slowly. In
/// the lively one, for the chorus, neon symbols fly towards the viewer, one on every beat.
/// </summary>
internal static class SongFilms
{
    /// <summary>Length of a film in beats: two bars.</summary>
    private const int Beats = 8;

    /// <summary>The beat of a film at which its still picture is taken. Between two beats, the flash has nearly faded out.</summary>
    private const float StillBeat = 3.5f;

    /// <summary>Symbol and colours of the films, by the song's id. All other songs have <see cref="usual"/>.</summary>
    private static readonly Dictionary<string, Look> looks = new()
    {
        ["610000001"] = new(Plane, ["#62C0FF", "#FFC85C", "#FF7FA8"], "#141050", "#3B2F9A"),
        ["610000002"] = new(static size => Ornament.Heart(size * 0.9f), ["#FF8FB8", "#FFC98A", "#8FE6D4"], "#3A0F4C", "#8A2F7C"),
        ["610000003"] = new(Crescent, ["#FFE9A0", "#8FD8FF", "#C9B8FF"], "#08143A", "#274C9A"),
        ["610000004"] = new(Crown, ["#FFD25C", "#FF6F8E", "#FFB070"], "#43082E", "#A81F58"),
        ["610000005"] = new(Window, ["#FFC98A", "#62E6C4", "#B48CFF"], "#1B1B5E", "#5B44A6"),
        ["610000006"] = new(Snowflake, ["#E6F4FF", "#A9DCFF", "#C9B8FF"], "#12245E", "#4C6FC4"),
    };

    private static readonly Look usual = new(static size => Ornament.Star(size), ["#FF7FA8", "#FFC85C", "#62E6C4"], "#120E3C", "#3A1E7A");

    private enum Mood { Calm, Lively }

    /// <summary>
    /// Still pictures of the films, for players who have switched off films on the monitors. They are in the folder of the song's stage.
    /// </summary>
    public static IEnumerable<Picture> Stills =>
        from song in ServerTable.Read("Music.txt")
        from mood in Enum.GetValues<Mood>()
        select new Picture($"Tivane/Stage/{song("Stage")}/{Name(song("MusicId"), mood)}.png", MoviePictures.Width, MoviePictures.Height, canvas => Draw(canvas, song("MusicId"), mood, StillBeat)) { Scale = 1 };

    /// <param name="music">The song's id.</param>
    /// <param name="tempo">Beats per minute.</param>
    public static IEnumerable<Film> Of(string music, double tempo) =>
        from mood in Enum.GetValues<Mood>()
        select new Film([$"Movie/Live/{Name(music, mood)}.usm"], MoviePictures.Width, MoviePictures.Height, (float)(Beats * 60 / tempo), (canvas, time) => Draw(canvas, music, mood, (float)(time * tempo / 60)));

    private static string Name(string music, Mood mood) => $"{music}_{mood.ToString().ToLowerInvariant()}";

    private static void Draw(SKCanvas canvas, string music, Mood mood, float beat)
    {
        var look = looks.GetValueOrDefault(music, usual);
        canvas.ClipRect(SKRect.Create(MoviePictures.Width, MoviePictures.Height));
        Sky.Fill(canvas, SKRect.Create(MoviePictures.Width, MoviePictures.Height), look.Dark, look.Light, look.Dark);
        canvas.Translate(MoviePictures.Width / 2f, MoviePictures.Height / 2f);
        if (mood == Mood.Calm) Breathe(canvas, look, beat);
        else Rush(canvas, look, beat);
    }

    private static void Breathe(SKCanvas canvas, Look look, float beat)
    {
        var lights = new Lights(canvas);
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
        var breath = (1 + MathF.Cos(beat * MathF.Tau / 4)) / 2;
        lights.Glow(0, 0, 120 + 16 * breath, 96 + 14 * breath, look.Light.WithAlpha((byte)(140 + 110 * breath)));
        // Small symbols rise slowly. Each crosses the picture exactly once in a loop, so that the film repeats without a jump.
        var random = new Random(5);
        for (var i = 0; i < 9; i++)
        {
            var (x, way, size) = (-112 + i * 28 + random.Next(12), (beat / Beats + random.NextSingle()) % 1, 7 + random.Next(8));
            using var small = look.Sign(size);
            small.Transform(SKMatrix.CreateRotationDegrees(14 * MathF.Sin(way * MathF.Tau + i)).PostConcat(SKMatrix.CreateTranslation(x, 112 - way * 224)));
            line.Color = look.Colors[i % look.Colors.Length].WithAlpha((byte)(200 * MathF.Sin(way * MathF.PI)));
            canvas.DrawPath(small, line);
        }
        using var sign = look.Sign(46 + 4 * breath);
        sign.Transform(SKMatrix.CreateRotationDegrees(7 * MathF.Sin(beat * MathF.Tau / Beats)));
        lights.Tube(sign, look.Colors[0], 4.5f);
    }

    private static void Rush(SKCanvas canvas, Look look, float beat)
    {
        var lights = new Lights(canvas);
        // A glow that flashes on every beat and fades out until the next one.
        var flash = 1 - beat % 1;
        lights.Glow(0, 0, 90 + 40 * flash, 70 + 30 * flash, look.Colors[0].WithAlpha((byte)(80 + 130 * flash * flash)));
        for (var i = 0; i < Beats; i++)
        {
            // The symbol grows faster and faster, from a point in the distance until it is larger than the picture.
            var way = (beat + i) / Beats % 1;
            var size = 5 * MathF.Pow(42, way);
            using var sign = look.Sign(size);
            sign.Transform(SKMatrix.CreateRotationDegrees((i % 2 == 0 ? 1 : -1) * (1 - way) * 40));
            lights.Tube(sign, look.Colors[i % look.Colors.Length].WithAlpha((byte)(255 * Math.Min(1, way * 5))), 1.2f + size * 0.04f);
        }
    }

    private static SKPath Plane(float size) => Scaled("-1,-0.1! 1,-0.75! 0.35,0.8! -0.05,0.25! 1,-0.75! -0.3,0.15!", size);

    private static SKPath Crown(float size) => Scaled("-0.8,0.6! -1,-0.5! -0.5,-0.1! 0,-0.85! 0.5,-0.1! 1,-0.5! 0.8,0.6!", size);

    private static SKPath Crescent(float size)
    {
        using var moon = new SKPathBuilder();
        moon.AddCircle(0, 0, size);
        using var bite = new SKPathBuilder();
        bite.AddCircle(size * 0.45f, -size * 0.2f, size * 0.8f);
        using SKPath whole = moon.Detach(), part = bite.Detach();
        return whole.Op(part, SKPathOp.Difference);
    }

    private static SKPath Window(float size)
    {
        using var build = new SKPathBuilder();
        build.AddRoundRect(new SKRect(-size, -size * 0.8f, size, size * 0.8f), size * 0.35f, size * 0.35f);
        // The upper part has two panes that can be opened.
        build.MoveTo(0, -size * 0.8f);
        build.LineTo(0, -size * 0.3f);
        build.MoveTo(-size, -size * 0.3f);
        build.LineTo(size, -size * 0.3f);
        return build.Detach();
    }

    private static SKPath Snowflake(float size)
    {
        using var build = new SKPathBuilder();
        for (var i = 0; i < 6; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 6);
            SKPoint At(float along, float aside) => new((cosine * along - sine * aside) * size, (sine * along + cosine * aside) * size);
            build.MoveTo(0, 0);
            build.LineTo(At(1, 0));
            build.MoveTo(At(0.85f, 0.28f));
            build.LineTo(At(0.58f, 0));
            build.LineTo(At(0.85f, -0.28f));
        }
        return build.Detach();
    }

    private static SKPath Scaled(string shape, float size)
    {
        var path = Curve.Closed(shape);
        path.Transform(SKMatrix.CreateScale(size, size));
        return path;
    }

    /// <param name="Sign">Returns the outline of the symbol in a given size, centred on 0,0.</param>
    /// <param name="Names">The colours of the neon lines.</param>
    /// <param name="Deep">Background colour at the upper and lower edge.</param>
    /// <param name="Near">Background colour in the middle.</param>
    private sealed record Look(Func<float, SKPath> Sign, string[] Names, string Deep, string Near)
    {
        public SKColor[] Colors { get; } = [.. Names.Select(SKColor.Parse)];
        public SKColor Dark { get; } = SKColor.Parse(Deep);
        public SKColor Light { get; } = SKColor.Parse(Near);
    }
}
