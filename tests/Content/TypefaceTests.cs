/*
 * Draws the same words twice, each time in a builder process of its own, and compares how many
 * pixels they cover. The second process gets a fontconfig file that rejects the designed typeface,
 * so it has to fall back to another one. Both runs write into a temporary folder, which Dispose
 * deletes.
 */
using System.Diagnostics;
using SkiaSharp;
using Tivane.Art.Interface;
using Tivane.ContentBuilder;

namespace Tivane.Tests.Content;

public sealed class TypefaceTests : IDisposable
{
    /// <summary>
    /// Passed to the builder as an argument and also expected as the name of the picture it writes,
    /// so it must stay valid as a file name.
    /// </summary>
    private const string Words = "built-live-word";

    private readonly string folder = Directory.CreateTempSubdirectory("tivane-typefaces-").FullName;

    [Fact]
    public void Words_in_pictures_stay_readable_if_their_usual_typeface_is_not_installed()
    {
        // Only on Linux can a test hide a font from another process.
        if (!OperatingSystem.IsLinux()) return;
        var (usual, other) = (Draw("usual", ""), Draw("other", $"<pattern><patelt name=\"family\"><string>{Typefaces.Designed}</string></patelt></pattern>"));
        // Equal counts would mean that hiding the typeface changed nothing, so the range below
        // would prove nothing. If the usual words cover 10000 pixels, the others may cover 8000 to
        // 12000.
        Assert.NotEqual(usual, other);
        Assert.InRange((double)other / usual, 0.8, 1.2);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Draws the words in another process from which a font is hidden, and returns the number of pixels that they cover.</summary>
    private int Draw(string name, string hidden)
    {
        var (fonts, sheets) = (Path.Combine(folder, name + ".conf"), Path.Combine(folder, name));
        File.WriteAllText(fonts, $"""
            <?xml version="1.0"?><!DOCTYPE fontconfig SYSTEM "fonts.dtd">
            <fontconfig>
              <dir>/usr/share/fonts</dir><dir prefix="xdg">fonts</dir><cachedir prefix="xdg">fontconfig</cachedir>
              <selectfont><rejectfont>{hidden}</rejectfont></selectfont>
            </fontconfig>
            """);
        using var builder = Process.Start(new ProcessStartInfo("dotnet", [typeof(Builder).Assembly.Location, "sheets", sheets, Words])
        {
            Environment = { ["FONTCONFIG_FILE"] = fonts }, RedirectStandardOutput = true,
        })!;
        // Reading to the end must come before waiting: a builder that fills the redirected pipe
        // would otherwise block, and the wait would never end.
        builder.StandardOutput.ReadToEnd();
        builder.WaitForExit();
        Assert.Equal(0, builder.ExitCode);
        using var sheet = SKBitmap.Decode(Path.Combine(sheets, Words + ".png"));
        // The corner pixel serves as the background colour, so the softened edges of letters count
        // as covered too.
        var ground = sheet.GetPixel(0, 0);
        return sheet.Pixels.Count(pixel => pixel != ground);
    }
}
