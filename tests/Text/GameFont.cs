using Tivane.ContentBuilder;

namespace Tivane.Tests.Text;

/// <summary>The game's real font, built only once for all tests.</summary>
public static class GameFont
{
    private static readonly Lazy<Dictionary<string, byte[]>> files = new(() => FontBuilder.Job.Make().ToDictionary());

    public static string Characters => TextAsset.Read("", files.Value[FontBuilder.CharactersPath]).Text;

    public static byte[] Bytes => [.. files.Value[FontBuilder.FontPath]];

    /// <summary>Returns a new font each time, because its texture belongs to the window that has first drawn it.</summary>
    public static Font Load() => Font.Read(FontBuilder.FontPath, files.Value[FontBuilder.FontPath]);
}
