using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Small;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures of the parts from which the game assembles the small figures. The pivot of each part is the point between the figure's soles.
/// </summary>
public static class MiniCharacterPictures
{
    /// <summary>Scale from the units of a drawn figure to those of the screen, where a figure is about 300 units high.</summary>
    public const float Scale = 0.46f;

    /// <summary>The figures are drawn looking a little to the left. The client turns them round when they walk to the right.</summary>
    private const float HeadTurn = -0.35f;

    private static readonly SKRect Space = new(-460, -340, 460, 480);

    /// <summary>
    /// All idols in each of their dresses. The name of a dress is the idol's id and a number: 01 for the stage, 02 for every day, 03 for her rarest
    /// cards. 04 and 06 are the dresses 01 and 03 in pearl white, which she wears on enhanced cards.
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
        FigureOf(idol).DrawPart(new Painter(canvas), picture.Part, picture.Look, picture.IsHandUp);
    })
    { Atlas = $"{FolderOf(dress)}/Parts.atlas", Pivot = new(0.5f, (Space.Bottom - SmallFigure.Bottom) / Space.Height) };
}
