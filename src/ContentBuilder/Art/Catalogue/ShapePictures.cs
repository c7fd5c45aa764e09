using System.Numerics;
using SkiaSharp;
using Tivane.Art.Interface;

namespace Tivane.Art.Catalogue;

/// <summary>Plain white shapes for the game to tint, and a shadow that fits below any picture.</summary>
internal static class ShapePictures
{
    public static IEnumerable<Picture> All =>
    [
        Shape("square", 8, 2, (canvas, _) => canvas.Clear(SKColors.White)),
        Round("round_12", 12),
        Round("round_24", 24),
        // The edge for a round_24 that is 6 units smaller on each side.
        Shape("edge_24", 56, 25, (canvas, box) => new Surface(canvas).Edge(Surface.Inset(box, 5), 19, SKColors.White, 10)),
        Shape("circle", 96, 0, (canvas, box) => new Surface(canvas).Round(box, 48, SKColors.White)),
        Shape("ring", 112, 0, (canvas, box) => new Surface(canvas).Edge(Surface.Inset(box, 4), 52, SKColors.White, 8)),
        Shape("shadow", 72, 32, (canvas, box) => new Surface(canvas).Shadow(box, 24, 6, 9, 90)) with { Reach = 36 },
    ];

    private static Picture Round(string name, float radius) => Shape(name, radius * 2 + 8, radius + 1, (canvas, box) => new Surface(canvas).Round(box, radius, SKColors.White));

    private static Picture Shape(string name, float size, float border, Action<SKCanvas, SKRect> draw) =>
        new($"Tivane/Common/Image/Shape/{name}.png", size, size, draw) { Atlas = Atlases.Interface, Border = new Vector4(border) };
}
