using Tivane.ContentBuilder;

namespace Tivane.Tests.Text;

/// <summary>The font that players see, built once for all tests.</summary>
public static class GameFont
{
    private static readonly Lazy<Dictionary<string, byte[]>> files = new(() => FontBuilder.Job.Make().ToDictionary());

    public static string Characters => TextAsset.Read("", files.Value[FontBuilder.CharactersPath]).Text;

    public static byte[] Bytes => [.. files.Value[FontBuilder.FontPath]];

    /// <summary>A new one each time: a texture belongs to the window that has drawn it.</summary>
    public static Font Load() => Font.Read(FontBuilder.FontPath, files.Value[FontBuilder.FontPath]);
}
