using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>A small figure that dances. It stands on its object.</summary>
public sealed class DancingIdol : Renderer
{
    /// <summary>What she does where nobody leads her; her first motion unless it is named.</summary>
    [FromScene] private string motion = "";

    /// <summary>Another one whose reflection she is.</summary>
    [FromScene] private DancingIdol? original;

    private Dance? dance;
    private Part[] parts = [];
    private Dance.Moment? now;
    private Dance.Moment before;
    private float share = 1;

    /// <summary>What the content builder made of her and her dance.</summary>
    [FromScene] public TextAsset? Moves { get; set; }

    /// <summary>How many seconds she is behind the others.</summary>
    [FromScene] public float Delay { get; set; }

    /// <summary>What is known of her, once she has entered the stage.</summary>
    public Dance? Dance => dance;

    /// <summary>Leads her, from now on.</summary>
    /// <param name="moment">Where she is in her motion.</param>
    /// <param name="from">What she passes over from.</param>
    /// <param name="passed">The share of that passage that lies behind her.</param>
    public void Lead(in Dance.Moment moment, in Dance.Moment from, float passed) => (now, before, share) = (moment, from, passed);

    protected override void OnCreate()
    {
        if (Moves is not null) dance = Dance.Read(Moves.Bytes);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (dance is not null) StartStep(LoadParts(dance.Sprites));
    }

    /// <summary>Unseen, she holds none of her pictures, which are large.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        parts = [];
    }

    protected override void Draw(Painter painter)
    {
        var shown = original ?? this;
        if (shown.dance is null) return;
        var moment = shown.now ?? shown.Alone();
        var shade = painter.Shade(Color);
        for (var i = 0; i < shown.parts.Length; i++)
        {
            ref readonly var part = ref shown.parts[i];
            var place = moment.Place(i, shown.parts.Length);
            if (shown.share < 1) place = Matrix3x2.Lerp(shown.before.Place(i, shown.parts.Length), place, shown.share);
            var corners = painter.Batch.Quads(part.Sprite.Texture, 1, Material);
            var (from, to) = (part.Sprite.UvMin, part.Sprite.UvMax);
            corners[0] = Corner(painter, place, part.Min, new(from.X, to.Y), shade);
            corners[1] = Corner(painter, place, new(part.Max.X, part.Min.Y), to, shade);
            corners[2] = Corner(painter, place, part.Max, new(to.X, from.Y), shade);
            corners[3] = Corner(painter, place, new(part.Min.X, part.Max.Y), from, shade);
        }
    }

    /// <summary>Beside the running frames: a loading screen must not begin with a halt.</summary>
    private IEnumerator LoadParts(string[] sprites)
    {
        var loading = Game.Jobs.Run(() => Array.ConvertAll(sprites, static path => new Part(Game.Assets.Load<Sprite>(path))));
        yield return loading;
        parts = loading.Result;
    }

    private static Vertex Corner(Painter painter, in Matrix3x2 place, Vector2 corner, Vector2 uv, uint shade) =>
        new() { Position = Vector4.Transform(Vector2.Transform(corner, place), painter.ToClip), Uv = uv, Color = shade };

    private Dance.Moment Alone()
    {
        var alone = dance!.Find(motion) ?? dance.Motions[0];
        return new(alone, Math.Max(0, Game.Time.Now - Delay) * dance.FramesPerSecond * dance.Sprites.Length / alone.Places.Length);
    }

    /// <summary>A picture and the corners of its drawn part, seen from between the soles.</summary>
    private readonly struct Part(Sprite sprite)
    {
        public readonly Sprite Sprite = sprite;
        public readonly Vector2 Min = new Vector2(sprite.Trim.X, sprite.Trim.Y) - sprite.Pivot * sprite.Size;
        public readonly Vector2 Max = sprite.Size - new Vector2(sprite.Trim.Z, sprite.Trim.W) - sprite.Pivot * sprite.Size;
    }
}
