/*
 * Builds small pictures whose drawing code works around the point 0,0. Around makes that possible
 * by moving the origin to the middle of the picture, and Air adds a Painter, the folder and the
 * atlas for particles. All takes balloons from the values of Feeling and objects from Thing.All,
 * while the particles are drawn in place.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Stories;

namespace Tivane.Art.Catalogue;

/// <summary>Pictures that appear for a moment in stories: speech balloons with feelings, objects, and particles such as rain and snow.</summary>
internal static class StorySigns
{
    /// <summary>
    /// File names come from the enum's names and the keys of Thing.All, so renaming one of these
    /// also renames its picture. A new Feeling gets a picture without a change here, but Balloon
    /// must be able to draw it.
    /// </summary>
    public static IEnumerable<Picture> All =>
    [
        .. Enum.GetValues<Feeling>().Select(static feeling => Around($"Tivane/View/Scenario/Image/Balloon/{feeling.ToString().ToLowerInvariant()}.png", 112, 124, canvas => Balloon.Draw(canvas, feeling)) with { Atlas = Atlases.Scenario }),
        .. Thing.All.Select(static thing => Around($"Tivane/Story/Thing/{thing.Key}.png", 300, 340, thing.Value) with { Atlas = "Tivane/Story/Thing/Things.atlas" }),
        Air("petal", 32, 32, static painter =>
        {
            // A cherry petal: pointed at its foot, with a notch at its tip.
            using var petal = Curve.Closed("0,-10! 3,-14 8,-9 10,0 7,8 1,14! -6,8 -9,0 -8,-9 -4,-13");
            painter.Fill(petal, new(0xFF, 0xDC, 0xE8), new(0xFF, 0x9F, 0xBF));
            painter.Glow(-3, -4, 6, 6, SKColors.White.WithAlpha(190));
        }),
        Air("rain", 6, 96, static painter => painter.Stroke("0,-46 0,46", 4, SKColors.White, null, static t => t)),
        Air("snow", 32, 32, static painter =>
        {
            painter.Glow(0, 0, 15, 15, SKColors.White);
            // The second, smaller glow adds to the first and makes the middle denser than the soft
            // border.
            painter.Glow(0, 0, 9, 9, SKColors.White);
        }),
    ];

    private static Picture Air(string name, float width, float height, Action<Painter> draw) =>
        Around($"Tivane/View/Scenario/Image/Air/{name}.png", width, height, canvas => draw(new(canvas))) with { Atlas = Atlases.Scenario };

    private static Picture Around(string path, float width, float height, Action<SKCanvas> draw) => new(path, width, height, canvas =>
    {
        canvas.Translate(width / 2, height / 2);
        draw(canvas);
    });
}
