using System.Text;

namespace Tivane.Engine;

/// <summary>A texture that contains several sprites. Each sprite is found by its file name without extension.</summary>
public sealed class SpriteAtlas : Asset
{
    public const string Extension = ".spriteatlas";

    private readonly Assets assets;
    private readonly Dictionary<string, string> paths;

    private SpriteAtlas(Assets assets, Dictionary<string, string> paths) => (this.assets, this.paths) = (assets, paths);

    public required Texture Texture { get; init; }

    public int SpriteCount => paths.Count;

    /// <summary>Returns a sprite of the atlas, or null if the atlas has none of this name.</summary>
    public Sprite? GetSprite(string name) => paths.TryGetValue(name, out var path) ? assets.Find<Sprite>(path) : null;

    /// <summary>Returns the content of an atlas file. Its first line is the path of the texture; each further line is the path of a sprite.</summary>
    public static byte[] Write(string texture, IEnumerable<string> sprites) => Encoding.UTF8.GetBytes(string.Join('\n', [texture, .. sprites]));

    internal static SpriteAtlas Read(string path, byte[] bytes, Assets assets)
    {
        var lines = Encoding.UTF8.GetString(bytes).Split('\n');
        return new(assets,
            lines.Skip(1).ToDictionary(static line => System.IO.Path.GetFileNameWithoutExtension(line)))
            {
                Path = path,
                Texture = assets.Load<Texture>(lines[0]),
            };
    }
}
