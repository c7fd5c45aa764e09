using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Small;

namespace Tivane.Art.Catalogue;

/// <summary>The small figures in their parts, which the game puts together. All are placed by the point between the soles.</summary>
public static class MiniCharacterPictures
{
    /// <summary>Units of the screen for one of a figure, who is about 300 tall.</summary>
    public const float Scale = 0.46f;

    /// <summary>They look a little to the left, where they also walk.</summary>
    private const float HeadTurn = -0.35f;

    private static readonly SKRect Space = new(-460, -340, 460, 480);

    /// <summary>
    /// Every idol in each of her dresses. A dress is named by the idol and 01 for the stage, 02 for every day, 03 for her rarest cards; 04 and 06
    /// are those of the stage and of the rarest cards in pearl, which enhanced cards wear.
    /// </summary>
    public static IEnumerable<(string Dress, Idol Idol)> Dressed =>
        from idol in Cast.All from outfit in Enum.GetValues<Outfit>() from isInPearl in (bool[])[false, true]
        where !isInPearl || outfit != Outfit.Everyday
        select ($"{idol.Id}{(int)outfit + (isInPearl ? 4 : 1):D2}", idol.In(outfit) with { IsInPearl = isInPearl });

    internal static IEnumerable<Picture> All => from dressed in Dressed from picture in SmallPicture.All select Part(dressed.Dress, dressed.Idol, picture);

    public static string FolderOf(string dress) => $"Tivane/MiniCharacter/Character/{dress}";

    public static SmallFigure FigureOf(Idol idol) => new(idol, HeadTurn);

    private static Picture Part(string dress, Idol idol, SmallPicture picture) => new($"{FolderOf(dress)}/{picture.Name}.png", Space.Width * Scale, Space.Height * Scale, canvas =>
    {
        canvas.Scale(Scale);
        canvas.Translate(-Space.Left, -Space.Top);
        FigureOf(idol).DrawPart(new Painter(canvas), picture.Part, picture.Look);
    })
    { Atlas = $"{FolderOf(dress)}/Parts.atlas", Pivot = new(0.5f, (Space.Bottom - SmallFigure.Bottom) / Space.Height) };
}
