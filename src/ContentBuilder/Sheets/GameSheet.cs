using SkiaSharp;

namespace Tivane.ContentBuilder;

/// <summary>
/// The picture in the project's README, combined from four screenshots that <c>runs/game.run</c> saves. Without these files, the sheet is left out.
/// </summary>
internal static class GameSheet
{
    private const int Width = 448, Height = 252, Gap = 8, Round = 12;

    private static readonly string[] pictures = [.. new[] { "home", "stage", "story", "card" }.Select(static name => $"artifacts/game/{name}.png")];

    public static IEnumerable<Sheet> All => pictures.All(File.Exists) ? [new("game", 2 * Width + Gap, 2 * Height + Gap, Draw)] : [];

    private static void Draw(SKCanvas canvas)
    {
        for (var i = 0; i < pictures.Length; i++)
        {
            using var picture = SKImage.FromEncodedData(pictures[i]);
            var place = SKRect.Create(i % 2 * (Width + Gap), i / 2 * (Height + Gap), Width, Height);
            canvas.Save();
            canvas.ClipRoundRect(new(place, Round), antialias: true);
            canvas.DrawImage(picture, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            canvas.Restore();
        }
    }
}
