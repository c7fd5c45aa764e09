/*
 * Builds two camera pictures in memory, one of them with a QR code, and times the search in both
 * and the conversion of one into a texture. Crowd makes the background, and Measure runs each
 * action once untimed and then prints the median and the longest of the timed runs. The texture is
 * handed from one run to the next through a captured variable.
 */
using System.Diagnostics;

namespace Tivane.Benchmarks;

/// <summary>
/// Measures the reading of QR codes from the camera: the search for a code in a picture, and the creation of the texture that shows the picture.
/// </summary>
public static class CodeTimes
{
    private const int Width = 1280, Height = 720, Rounds = 40;

    public static void Print()
    {
        Console.WriteLine($"{$"Camera picture of {Width}x{Height}",-40}{"median",10}{"longest",12}");
        var (crowd, code) = (Crowd(), Crowd());
        var drawn = QRCodeHelper.Write("Tivane_SP_0123456789abcdef0123456789abcdef_0123456789abcdef0123456789abcdef", 360, 360);
        // Copies the code row by row, at 4 bytes a pixel, to column 100 and rows 180 to 539 of the
        // 720.
        for (var row = 0; row < 360; row++) drawn.AsSpan(row * 360 * 4, 360 * 4).CopyTo(code.Pixels.AsSpan(((row + 180) * Width + 100) * 4));
        // Without this check, a failed search would be timed as if it were a successful one.
        if (QRCodeHelper.Read(code) is null) throw new InvalidOperationException("The code is not found.");
        Measure("search in a picture with a code", () => QRCodeHelper.Read(code));
        Measure("search in a picture without a code", () => QRCodeHelper.Read(crowd));
        Texture? texture = null;
        Measure("creation of the texture", () => texture = crowd.ToTexture(texture));
        Console.WriteLine();
    }

    /// <summary>Returns a picture with many edges, which make the search for a code slow.</summary>
    private static DevicePicture Crowd()
    {
        // The fixed seed gives both calls the same rectangles, so the two pictures differ only by
        // the code.
        var chance = new Random(1);
        var pixels = new byte[Width * Height * 4];
        Array.Fill(pixels, (byte)255);
        for (var i = 0; i < 3000; i++)
        {
            // The margin of 40 keeps rectangles inside: left is at most 1239 and width at most 39,
            // which ends at 1278 of 1280.
            var (left, top, shade) = (chance.Next(Width - 40), chance.Next(Height - 40), (byte)chance.Next(256));
            var (width, height) = (chance.Next(4, 40), chance.Next(4, 40));
            for (var y = top; y < top + height; y++)
                for (var x = left; x < left + width; x++) pixels.AsSpan((y * Width + x) * 4, 3).Fill(shade);
        }
        return new(Width, Height, pixels);
    }

    private static void Measure(string what, Action action)
    {
        action();
        var times = new double[Rounds];
        for (var i = 0; i < Rounds; i++)
        {
            var start = Stopwatch.GetTimestamp();
            action();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        Console.WriteLine($"{what,-40}{times[Rounds / 2],7:0.0} ms{times[^1],9:0.0} ms");
    }
}
