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

    private static readonly SKRect Space = new(-460, -340, 460, 480);

    /// <summary>Every idol in each of her dresses. A dress is named by the idol and 01 for the stage, 02 for every day.</summary>
    public static IEnumerable<(string Dress, Idol Idol)> Dressed =>
        from idol in Cast.All from outfit in Enum.GetValues<Outfit>() select ($"{idol.Id}{(outfit == Outfit.Stage ? "01" : "02")}", idol.In(outfit));

    internal static IEnumerable<Picture> All => from dressed in Dressed from part in SmallParts.FromFront select Part(dressed.Dress, dressed.Idol, part);

    public static string PathOf(string dress, SmallPart part) => $"{FolderOf(dress)}/{part}.png";

    /// <summary>All that is needed of her when she dances in this dress.</summary>
    public static string FolderOf(string dress) => $"Tivane/Dancer/{dress}";

    private static Picture Part(string dress, Idol idol, SmallPart part) => new(PathOf(dress, part), Space.Width * Scale, Space.Height * Scale, canvas =>
    {
        canvas.Scale(Scale);
        canvas.Translate(-Space.Left, -Space.Top);
        // Some of them sing with their eyes closed.
        var eyes = idol.Id % 3 == 0 ? EyeState.Smiling : EyeState.Open;
        new SmallFigure(idol).DrawPart(new Painter(canvas), part, new(Mood.Joyful, eyes, MouthState.Wide));
    })
    { Atlas = $"{FolderOf(dress)}/Parts.atlas", IsInWorld = true, Scale = 1, Pivot = new(0.5f, (Space.Bottom - SmallFigure.Bottom) / Space.Height) };
}
