using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Head;
using Tivane.Art.Idols.Small;

namespace Tivane.Art.Catalogue;

/// <summary>The small figures of the stage in their parts, which a dance puts together. All are placed by the point between the soles.</summary>
public static class DancerPictures
{
    /// <summary>Units of the screen for one of a figure.</summary>
    public const float Scale = 0.5f;

    /// <summary>Those who dance on the stage.</summary>
    public static readonly int[] Ids = [6, 9, 1, 7, 4];

    private static readonly SKRect Space = new(-460, -340, 460, 480);

    public static string PathOf(int id, SmallPart part) => $"Tivane/Live/Dancer/{id}/{part}.png";

    internal static IEnumerable<Picture> All => from id in Ids from part in SmallParts.FromFront select Part(Cast.Of(id), part);

    private static Picture Part(Idol idol, SmallPart part) => new(PathOf(idol.Id, part), Space.Width * Scale, Space.Height * Scale, canvas =>
    {
        canvas.Scale(Scale);
        canvas.Translate(-Space.Left, -Space.Top);
        // Some of them sing with their eyes closed.
        var eyes = Array.IndexOf(Ids, idol.Id) % 2 == 0 ? EyeState.Open : EyeState.Smiling;
        new SmallFigure(idol).DrawPart(new Painter(canvas), part, new(Mood.Joyful, eyes, MouthState.Wide));
    })
    { Atlas = Atlases.Dancers, IsInWorld = true, Pivot = new(0.5f, (Space.Bottom - SmallFigure.Bottom) / Space.Height) };
}
