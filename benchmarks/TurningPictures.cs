/*
 * Presents the same turning pictures in two ways: as scene objects, and as quads drawn directly
 * into a batch. The constructor fills two parallel arrays: at each index, items holds the fixed
 * values and objects the transform of the matching scene object. Move turns the scene objects,
 * while DrawBare works from items alone.
 */
using System.Numerics;

namespace Tivane.Benchmarks;

/// <summary>5,000 pictures from one atlas, each rotating at its own speed.</summary>
public sealed class TurningPictures : IPictureScene
{
    private const int Count = 5000;

    private readonly Item[] items = new Item[Count];
    private readonly Transform[] objects = new Transform[Count];

    public TurningPictures(Scene scene)
    {
        var sprites = Game.Assets.Paths.Where(path => path.StartsWith("Tivane/Common/Image/Icon/")).Order().Take(8).Select(Game.Assets.Load<Sprite>).ToArray();
        // The fixed seed gives the same places, speeds and colours in each run, as long as the
        // order of the calls below stays the same.
        var random = new Random(1);
        var root = new SceneObject("Pictures", scene);
        for (var i = 0; i < Count; i++)
        {
            var item = items[i] = new(
                new(random.NextSingle() * 1280 - 640, random.NextSingle() * 720 - 360), random.NextSingle() * 360, random.NextSingle() * 2 - 1,
                0.5f + random.NextSingle(),
                new Color(random.NextSingle(), random.NextSingle(), random.NextSingle(), 0.4f + 0.6f * random.NextSingle()), sprites[i % sprites.Length]);
            var picture = new SceneObject("Picture", root);
            picture.Transform.Position = new(item.Place, 0);
            picture.Transform.Scale = new(item.Scale, item.Scale, 1);
            picture.Add<SpriteRenderer>(renderer => (renderer.Sprite, renderer.Color) = (item.Sprite, item.Color));
            objects[i] = picture.Transform;
        }
    }

    public string Name => "5,000 turning pictures";

    public void Move(int frame)
    {
        // Computed from the frame number, not accumulated: angle 90 and speed 0.5 give 95 degrees
        // in frame 10.
        for (var i = 0; i < Count; i++) objects[i].Angles = new(0, 0, items[i].Angle + frame * items[i].Speed);
    }

    public void DrawBare(Batch batch, int frame)
    {
        var pen = new BareQuad(batch, new(1280, 720));
        foreach (ref readonly var item in items.AsSpan())
        {
            // Must be the same angle as in Move, here converted to radians.
            var (sine, cosine) = MathF.SinCos((item.Angle + frame * item.Speed) * MathF.PI / 180);
            pen.Draw(item.Sprite, item.Sprite.Pivot, item.Place, item.Scale, sine, cosine, item.Color.Premultiplied());
        }
    }

    private readonly record struct Item(Vector2 Place, float Angle, float Speed, float Scale, Color Color, Sprite Sprite);
}
