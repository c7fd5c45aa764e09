using System.Numerics;

namespace Tivane;

/// <summary>
/// Draws a small figure from the pictures of its body parts, in the pose that its animator's state prescribes. The soles are at the position of this
/// component's object. A child object that is named like a bone follows that bone, if it has children itself.
/// </summary>
public sealed class MiniCharacterFigure : Renderer, ILateUpdate
{
    /// <summary>Height above the floor at which a reflection has faded out: that of the shoes.</summary>
    private const float ReflectedHeight = 36;

    private readonly List<(SceneObject Object, FigureMotions.Bone Bone)> bones = [];

    [FromScene] private TextAsset motions = null!;
    [FromScene] private Animator animator = null!;
    [FromScene] private MiniCharacterFace face = null!;

    /// <summary>Pictures of the body parts. <see cref="FigureMotions.Layer"/> refers to them by their indexes.</summary>
    [FromScene] private List<Sprite> parts = [];

    /// <summary>Positions of the joints in <see cref="FigureMotions.Ties"/>, which every idol has at another place.</summary>
    [FromScene] private List<Vector2> ties = [];

    private FigureMotions table = null!;
    private Part[] pictures = [];
    private Matrix3x2[] joints = [];
    private bool isBehind;
    private int placedInFrame = -1;

    public void LateUpdate()
    {
        foreach (var (bone, (_, joint, at, angle)) in bones)
        {
            if (bone.Children.Count == 0) continue;
            UpdateJoints();
            var place = joint < 0 ? Matrix3x2.Identity : joints[joint];
            bone.Transform.LocalPosition = new(Vector2.Transform(at, place), 0);
            bone.Transform.Angles = new(0, 0, angle + MathF.Atan2(-place.M21, place.M22) * 180 / MathF.PI);
        }
    }

    protected override void OnCreate()
    {
        table = FigureMotions.Of(motions);
        joints = new Matrix3x2[table.JointCount];
        pictures = [.. parts.Select(static sprite => new Part(sprite))];
        foreach (var bone in table.Bones)
            if (Object.Find(bone.Name) is { } found) bones.Add((found, bone));
    }

    protected override void Draw(Painter painter) => Draw(painter, Color, Material, isReflection: false);

    /// <summary>Draws only the feet, which fade out upwards. A floor that reflected more would show the figure from below.</summary>
    internal void DrawReflection(Painter painter, Color color, Material? material) => Draw(painter, color, material, isReflection: true);

    private void Draw(Painter painter, Color color, Material? material, bool isReflection)
    {
        UpdateJoints();
        var (shade, eyes, mouth) = (painter.Shade(color), face.Eyes, face.Mouth);
        ref readonly var space = ref painter.ToClip;
        foreach (var (joint, picture, kind) in isBehind ? table.FromBehind : table.FromFront)
        {
            if (isReflection && kind != FigureMotions.LayerKind.Foot) continue;
            ref readonly var place = ref joints[joint];
            ref readonly var part = ref pictures[picture + kind switch
            {
                FigureMotions.LayerKind.Eyes => eyes,
                FigureMotions.LayerKind.Mouth => mouth,
                // A forearm that points up, and not towards the other arm, has the picture with the raised hand.
                FigureMotions.LayerKind.LeftHand => place is { M22: < 0, M12: < 0.3f } ? 1 : 0,
                FigureMotions.LayerKind.RightHand => place is { M22: < 0, M12: > -0.3f } ? 1 : 0,
                _ => 0,
            }];
            if (part.Size.X <= 0) continue;
            // The picture of a part may be skewed, but opposite edges stay parallel. So a corner and two edges are enough to calculate the other
            // corners.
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
            if (!isReflection) continue;
            var (across, height) = (part.Size.X * place.M12, part.Size.Y * place.M22);
            corners[0].Color = Faded(corner.Y);
            corners[1].Color = Faded(corner.Y + across);
            corners[2].Color = Faded(corner.Y + across + height);
            corners[3].Color = Faded(corner.Y + height);
        }

        uint Faded(float y) => painter.Shade(color.WithAlpha(color.A * Math.Clamp(1 - y / ReflectedHeight, 0, 1)));
    }

    /// <summary>
    /// Calculates the transforms of all joints, once per frame. If the animator is changing from one motion to another, both are blended.
    /// </summary>
    private void UpdateJoints()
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
        // As long as the figure has no animator controller, it shows the first pose of its first motion.
        if (isFirst) Blend(table.Motions[0], 0, 1);
        for (var i = 0; i < table.Ties.Length; i++)
        {
            var (joint, carrier) = table.Ties[i];
            ref var place = ref joints[joint];
            // Moves the joint so that it stays attached to its carrier, and keeps the joint's own rotation.
            place.Translation = Vector2.Transform(ties[i], joints[carrier]) - Vector2.TransformNormal(ties[i], place);
        }
    }

    /// <param name="motion">The motion whose pose is added.</param>
    /// <param name="position">The current position in the motion, from 0 to 1.</param>
    /// <param name="weight">The weight of the motion in the final pose, from 0 to 1.</param>
    private void Blend(FigureMotions.Motion motion, double position, float weight)
    {
        var count = motion.Looks.Length;
        var at = position * (motion.Loops ? count : count - 1);
        var frame = Math.Min((int)at, count - 1);
        var next = frame + 1 < count ? frame + 1 : motion.Loops ? 0 : frame;
        var look = motion.Looks[frame];
        // There is no pose between a front view and a back view, so these are not blended.
        var fraction = look.IsBehind == motion.Looks[next].IsBehind ? (float)(at - frame) : 0;
        // Nor are two motions blended while one shows the front and the other the back: the figure changes from one to the other halfway.
        if (weight < 1 && (look.IsBehind != 0) != isBehind) weight = MathF.Round(weight);
        for (var joint = 0; joint < joints.Length; joint++)
        {
            var place = Matrix3x2.Lerp(motion.Places[frame * joints.Length + joint], motion.Places[next * joints.Length + joint], fraction);
            joints[joint] = weight < 1 ? Matrix3x2.Lerp(joints[joint], place, weight) : place;
        }
        if (weight >= 0.5f) isBehind = look.IsBehind != 0;
        face.Follow(look.Face);
    }

    /// <summary>A picture of a body part, and the position and size of its visible area relative to the point between the figure's soles.</summary>
    private readonly struct Part(Sprite sprite)
    {
        public readonly Sprite Sprite = sprite;
        public readonly Vector2 Corner = new Vector2(sprite.Trim.X, sprite.Trim.Y) - sprite.Pivot * sprite.Size;
        public readonly Vector2 Size = sprite.Size - new Vector2(sprite.Trim.X + sprite.Trim.Z, sprite.Trim.Y + sprite.Trim.W);
    }
}
