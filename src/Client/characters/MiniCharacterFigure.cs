using System.Numerics;

namespace Tivane;

/// <summary>
/// Draws a small figure out of her parts, as her animator's states want it. It stands on its object. Objects below it that are called like a
/// bone go with her as soon as something hangs on them.
/// </summary>
public sealed class MiniCharacterFigure : Renderer, ILateUpdate
{
    private readonly List<(SceneObject Object, FigureMotions.Bone Bone)> bones = [];

    [FromScene] private TextAsset motions = null!;
    [FromScene] private Animator animator = null!;
    [FromScene] private MiniCharacterFace face = null!;

    /// <summary>In the order of which the motions speak.</summary>
    [FromScene] private List<Sprite> parts = [];

    /// <summary>Where she has her own joints.</summary>
    [FromScene] private List<Vector2> ties = [];

    private FigureMotions table = null!;
    private Part[] pictures = [];
    private Matrix3x2[] places = [];
    private bool isBehind;
    private int placedInFrame = -1;

    public void LateUpdate()
    {
        foreach (var (bone, (_, joint, at, angle)) in bones)
        {
            if (bone.Children.Count == 0) continue;
            Place();
            var place = joint < 0 ? Matrix3x2.Identity : places[joint];
            bone.Transform.LocalPosition = new(Vector2.Transform(at, place), 0);
            bone.Transform.Angles = new(0, 0, angle + MathF.Atan2(-place.M21, place.M22) * 180 / MathF.PI);
        }
    }

    protected override void OnCreate()
    {
        table = FigureMotions.Of(motions);
        places = new Matrix3x2[table.JointCount];
        pictures = [.. parts.Select(static sprite => new Part(sprite))];
        foreach (var bone in table.Bones)
            if (Object.Find(bone.Name) is { } found) bones.Add((found, bone));
    }

    protected override void Draw(Painter painter) => Draw(painter, Color, Material);

    /// <summary>The same at another place, such as a mirror.</summary>
    internal void Draw(Painter painter, Color color, Material? material)
    {
        Place();
        var (shade, eyes, mouth) = (painter.Shade(color), face.Eyes, face.Mouth);
        ref readonly var space = ref painter.ToClip;
        foreach (var (joint, picture, kind) in isBehind ? table.FromBehind : table.FromFront)
        {
            ref readonly var part =
                ref pictures[picture + kind switch { FigureMotions.LayerKind.Eyes => eyes, FigureMotions.LayerKind.Mouth => mouth, _ => 0 }];
            if (part.Size.X <= 0) continue;
            // A part stays a parallelogram, so that two of its edges are enough.
            ref readonly var place = ref places[joint];
            var corner = Vector2.Transform(part.Corner, place);
            var origin = corner.X * space.X + corner.Y * space.Y + space.W;
            var right = part.Size.X * (place.M11 * space.X + place.M12 * space.Y);
            var up = part.Size.Y * (place.M21 * space.X + place.M22 * space.Y);
            var (from, to) = (part.Sprite.UvMin, part.Sprite.UvMax);
            var corners = painter.Batch.Quads(part.Sprite.Texture, 1, material);
            corners[0] = new() { Position = origin, Uv = new(from.X, to.Y), Color = shade };
            corners[1] = new() { Position = origin + right, Uv = to, Color = shade };
            corners[2] = new() { Position = origin + right + up, Uv = new(to.X, from.Y), Color = shade };
            corners[3] = new() { Position = origin + up, Uv = from, Color = shade };
        }
    }

    /// <summary>Lays out the joints for this frame; the motions that she passes over from still have their shares.</summary>
    private void Place()
    {
        if (placedInFrame == Game.Time.Frame) return;
        placedInFrame = Game.Time.Frame;
        var isFirst = true;
        foreach (ref readonly var state in animator.Shown())
        {
            if (table.Find(state.State.Name) is not { } motion) continue;
            Blend(motion, state.State.Length > 0 ? state.TimeInClip / state.State.Length : 0, isFirst ? 1 : state.Share);
            isFirst = false;
        }
        // Until she has a controller, she stands as her first motion begins.
        if (isFirst) Blend(table.Motions[0], 0, 1);
        for (var i = 0; i < table.Ties.Length; i++)
        {
            var (joint, carrier) = table.Ties[i];
            ref var place = ref places[joint];
            place.Translation = Vector2.Transform(ties[i], places[carrier]) - Vector2.TransformNormal(ties[i], place);
        }
    }

    /// <param name="motion">What she does.</param>
    /// <param name="passed">The share of the motion that lies behind her.</param>
    /// <param name="share">How much of it is to be seen.</param>
    private void Blend(FigureMotions.Motion motion, double passed, float share)
    {
        var count = motion.Looks.Length;
        var at = passed * (motion.Loops ? count : count - 1);
        var frame = Math.Min((int)at, count - 1);
        var next = frame + 1 < count ? frame + 1 : motion.Loops ? 0 : frame;
        var look = motion.Looks[frame];
        // From her face to her back there is nothing in between.
        var rest = look.IsBehind == motion.Looks[next].IsBehind ? (float)(at - frame) : 0;
        for (var joint = 0; joint < places.Length; joint++)
        {
            var place = Matrix3x2.Lerp(motion.Places[frame * places.Length + joint], motion.Places[next * places.Length + joint], rest);
            places[joint] = share < 1 ? Matrix3x2.Lerp(places[joint], place, share) : place;
        }
        if (share >= 0.5f) isBehind = look.IsBehind != 0;
        face.Follow(look.Face);
    }

    /// <summary>A picture and its drawn part, seen from between the soles.</summary>
    private readonly struct Part(Sprite sprite)
    {
        public readonly Sprite Sprite = sprite;
        public readonly Vector2 Corner = new Vector2(sprite.Trim.X, sprite.Trim.Y) - sprite.Pivot * sprite.Size;
        public readonly Vector2 Size = sprite.Size - new Vector2(sprite.Trim.X + sprite.Trim.Z, sprite.Trim.Y + sprite.Trim.W);
    }
}
