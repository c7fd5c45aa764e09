using System.Text;

namespace Tivane.Engine;

/// <summary>Sprites that share a texture, by the names of their files without extension.</summary>
public sealed class SpriteAtlas : Asset
{
    public const string Extension = ".spriteatlas";

    private readonly Assets assets;
    private readonly Dictionary<string, string> paths;

    private SpriteAtlas(Assets assets, Dictionary<string, string> paths) => (this.assets, this.paths) = (assets, paths);

    public required Texture Texture { get; init; }

    public int SpriteCount => paths.Count;

    /// <summary>None where the atlas has no sprite of this name.</summary>
    public Sprite? GetSprite(string name) => paths.TryGetValue(name, out var path) ? assets.Find<Sprite>(path) : null;

    /// <summary>The file: the path of the texture and those of the sprites, each in its line.</summary>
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
