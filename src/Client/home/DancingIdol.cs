using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>A small figure that dances. It stands on its object.</summary>
public sealed class DancingIdol : Renderer
{
    private Dance dance = null!;
    private Part[] parts = [];

    /// <summary>What the content builder made of her and her dance.</summary>
    [FromScene] public TextAsset? Moves { get; set; }

    /// <summary>How many seconds she is behind the others.</summary>
    [FromScene] public float Delay { get; set; }

    protected override void OnCreate() => dance = Dance.Read(Moves!.Bytes);

    protected override void OnEnable()
    {
        base.OnEnable();
        StartStep(LoadParts());
    }

    /// <summary>Unseen, she holds none of her pictures, which are large.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        parts = [];
    }

    protected override void Draw(Painter painter)
    {
        var time = Math.Max(0, Game.Time.Now - Delay) * dance.FramesPerSecond;
        var frame = (int)(time % dance.FrameCount);
        var (now, next) = (frame * parts.Length, (frame + 1) % dance.FrameCount * parts.Length);
        var share = (float)(time - Math.Floor(time));
        var shade = painter.Shade(Color);
        for (var i = 0; i < parts.Length; i++)
        {
            ref readonly var part = ref parts[i];
            var place = Matrix3x2.Lerp(dance.Places[now + i], dance.Places[next + i], share);
            var corners = painter.Batch.Quads(part.Sprite.Texture, 1, Material);
            var (from, to) = (part.Sprite.UvMin, part.Sprite.UvMax);
            corners[0] = Corner(painter, place, part.Min, new(from.X, to.Y), shade);
            corners[1] = Corner(painter, place, new(part.Max.X, part.Min.Y), to, shade);
            corners[2] = Corner(painter, place, part.Max, new(to.X, from.Y), shade);
            corners[3] = Corner(painter, place, new(part.Min.X, part.Max.Y), from, shade);
        }
    }

    /// <summary>Beside the running frames: a loading screen must not begin with a halt.</summary>
    private IEnumerator LoadParts()
    {
        var sprites = dance.Sprites;
        var loading = Game.Jobs.Run(() => Array.ConvertAll(sprites, static path => new Part(Game.Assets.Load<Sprite>(path))));
        yield return loading;
        parts = loading.Result;
    }

    private static Vertex Corner(Painter painter, in Matrix3x2 place, Vector2 corner, Vector2 uv, uint shade) =>
        new() { Position = Vector4.Transform(Vector2.Transform(corner, place), painter.ToClip), Uv = uv, Color = shade };

    /// <summary>A picture and the corners of its drawn part, seen from between the soles.</summary>
    private readonly struct Part(Sprite sprite)
    {
        public readonly Sprite Sprite = sprite;
        public readonly Vector2 Min = new Vector2(sprite.Trim.X, sprite.Trim.Y) - sprite.Pivot * sprite.Size;
        public readonly Vector2 Max = sprite.Size - new Vector2(sprite.Trim.Z, sprite.Trim.W) - sprite.Pivot * sprite.Size;
    }
}
