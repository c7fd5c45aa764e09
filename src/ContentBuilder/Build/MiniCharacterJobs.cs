using System.Numerics;
using System.Text;
using SkiaSharp;
using Tivane.Art.Catalogue;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Small;
using Tivane.Engine;
using static System.FormattableString;

namespace Tivane.ContentBuilder;

/// <summary>
/// Builds the models of the small animated idol figures, one for each dress, and their animators. The positions of all joints are calculated here for
/// every frame of a motion, once for all models.
/// </summary>
public static class MiniCharacterJobs
{
    private const string ModelFolder = "Tivane/MiniCharacter/Model";
    private const int FramesPerSecond = 30;

    /// <summary>
    /// The motions that figures can play on each kind of screen, with the state names that the game and the server use for them. The first motion is
    /// the one that a figure plays by default.
    /// </summary>
    private static readonly (string Type, (string Number, string Motion)[] Motions)[] controllers =
    [
        (MiniCharacterHelper.HomeMotion,
        [
            (MiniCharacterHelper.waitAnimationName, "idle"), (MiniCharacterHelper.walkAnimationName, "walk"),
            // These motions play when the player taps a figure.
            ("221020101", "wave"), ("221020201", "giggle"), ("221020301", "startle"), ("221020401", "taste"),
            ("221020501", "sing"), ("221020601", "whirl"), ("221020701", "ponder"), ("221020801", "doze"),
        ]),
        (MiniCharacterHelper.LiveMotion,
        [
            (MiniCharacterHelper.resultWaitAnimationName, "idle"),
            // The dance in verses, before a chorus, and in choruses, one line for each. StageMaker and content/Songs/dance.steps refer to these
            // motions by their numbers. A new motion can have any free number.
            ("222010201", "sway"), ("222010202", "reach"), ("222010203", "giggle"),
            ("222010211", "clap"), ("222010212", "climb"),
            ("222010301", "dance-1"), ("222010302", "dance-2"), ("222010303", "hop"), ("222010304", "whirl"),
            // Shows an idol's skill during a song.
            ("222030101", "whirl"),
            // These motions play at the end of a song and on the result screen.
            (MiniCharacterHelper.resultRankSAnimationName, "jump"), (MiniCharacterHelper.resultRankAAnimationName, "whirl"),
            (MiniCharacterHelper.resultRankBAnimationName, "cheer"), (MiniCharacterHelper.resultRankCAnimationName, "wave"),
            ("222020501", "hop"),
        ]),
        (MiniCharacterHelper.TrainingBoardMotion,
        [
            (MiniCharacterHelper.waitAnimationName, "idle"), ("221010301", "dash"), (MiniCharacterHelper.resultRankSAnimationName, "jump"),
        ]),
    ];

    /// <summary>Hash of all code that makes these files. After any change of it, all of them are made again, which takes only a moment.</summary>
    private static readonly string code = ReachedCode.FingerprintOf(static () => All);

    public static IEnumerable<Job> All =>
    [
        Job($"{ModelFolder}/Figure.motions", static () => Motions().Write()),
        .. controllers.Select(static controller =>
            Job($"{ModelFolder}/{controller.Type}{AnimatorController.Extension}", () => Text(Controller(controller.Motions)))),
        .. MiniCharacterPictures.Dressed.SelectMany(static dressed => Model(dressed.Dress, dressed.Idol)),
    ];

    private static IEnumerable<Job> Model(string dress, Idol idol)
    {
        var folder = MiniCharacterPictures.FolderOf(dress);
        yield return Job($"{folder}/{dress}.prefab", () => Text(
            $"""
            <Use template="{ModelFolder}/Model.prefab" name="{dress}">
              <Set on="Figure"><MiniCharacterFigure parts="{string.Join(' ', SmallPicture.All.Select(static picture => picture.Name + ".png"))}" ties="{Ties(idol)}" /></Set>
            </Use>
            """));
        foreach (var (type, _) in controllers)
            yield return Job($"{folder}/Animation/{type}/CharacterController{AnimatorController.Extension}",
                () => Text($"<Animator like=\"{ModelFolder}/{type}{AnimatorController.Extension}\" />"));
    }

    /// <summary>Returns the points around which the idol's pigtails swing.</summary>
    private static string Ties(Idol idol)
    {
        var figure = MiniCharacterPictures.FigureOf(idol);
        return string.Join(", ", SmallParts.Tied.Select(joint => ToUnits(figure.Pivot(joint))).Select(static at => Invariant($"{at.X:0.##} {at.Y:0.##}")));
    }

    private static string Controller((string Number, string Motion)[] motions)
    {
        var text = new StringBuilder("<Animator>\n");
        foreach (var (number, name) in motions)
        {
            var motion = Art.Idols.Small.Motions.Of(name);
            text.Append(Invariant($"  <State name=\"{number}\" length=\"{motion.Length}\" loop=\"{(motion.Loops ? "true" : "false")}\" />\n"));
        }
        return text.Append("</Animator>").ToString();
    }

    private static FigureMotions Motions()
    {
        // Joint positions are calculated for the first idol's figure and used for all. Only the points where pigtails are attached differ, and each
        // model's own file contains those.
        var figure = MiniCharacterPictures.FigureOf(Cast.All[0]);
        var pictures = SmallPicture.All.Select(static picture => picture.Part).ToList();
        return new()
        {
            JointCount = Enum.GetValues<Joint>().Length,
            FromFront = [.. SmallParts.FromFront.Select(Layer)],
            FromBehind = [.. SmallParts.FromBehind.Select(Layer)],
            Ties = [.. SmallParts.Tied.Select(static joint => new FigureMotions.Tie((byte)joint, (byte)joint.Parent()!.Value))],
            Bones = [.. Bones(figure)],
            Motions = [.. controllers.SelectMany(static controller => controller.Motions).Distinct()
                .Select(motion => Work(figure, motion.Number, Art.Idols.Small.Motions.Of(motion.Motion)))],
        };

        FigureMotions.Layer Layer(SmallPart part) => new((byte)part.Joint(), (byte)pictures.IndexOf(part), part switch
        {
            SmallPart.ForearmLeft => FigureMotions.LayerKind.LeftHand,
            SmallPart.ForearmRight => FigureMotions.LayerKind.RightHand,
            SmallPart.Eyes => FigureMotions.LayerKind.Eyes,
            SmallPart.Mouth => FigureMotions.LayerKind.Mouth,
            _ when part.Joint() is Joint.AnkleLeft or Joint.AnkleRight => FigureMotions.LayerKind.Foot,
            _ => FigureMotions.LayerKind.Plain,
        });
    }

    /// <summary>Calculates for each frame of a motion the face, whether the figure turns its back, and the positions of all joints.</summary>
    private static FigureMotions.Motion Work(SmallFigure figure, string number, Motion motion)
    {
        var (dancer, steps) = (new Dancer(figure), (int)MathF.Round(motion.Length * FramesPerSecond));
        var (looks, places) = (new List<FigureMotions.Look>(), new List<Matrix3x2>());
        // A motion that loops continues with its first frame, so it needs no separate last one.
        for (var step = 0; step < (motion.Loops ? steps : steps + 1); step++)
        {
            var time = motion.Length * step / steps;
            var pose = dancer.Pose(motion, time);
            looks.Add(new((byte)(motion.Step(Channel.Mouth, time) * FigureMotions.FaceBase + motion.Step(Channel.Eyes, time)),
                pose.FromBehind ? (byte)1 : (byte)0));
            places.AddRange(Enum.GetValues<Joint>().Select(joint => ToUnits(figure.Place(pose, joint))));
        }
        return new(number, motion.Loops, [.. looks], [.. places]);
    }

    /// <summary>
    /// Returns the points where objects can be attached to a figure, each with the joint that it follows (see <see cref="AttachPoint"/>; Fix follows
    /// none). "Right hand" is the idol's own right, while joints are named from the viewer's side. Objects in a hand lie across the palm.
    /// </summary>
    private static IEnumerable<FigureMotions.Bone> Bones(SmallFigure figure)
    {
        var hand = new SKPoint(0, Art.Idols.Body.Build.Small.Forearm + 12);
        return
        [
            Bone(AttachPoint.Head, Joint.Neck, new(0, SmallFigure.Top - 30)),
            Bone(AttachPoint.RightHand, Joint.ElbowLeft, figure.Pivot(Joint.ElbowLeft) + hand, -90),
            Bone(AttachPoint.LeftHand, Joint.ElbowRight, figure.Pivot(Joint.ElbowRight) + hand, 90),
            Bone(AttachPoint.LegRight, Joint.AnkleLeft, figure.Pivot(Joint.AnkleLeft)),
            Bone(AttachPoint.LegLeft, Joint.AnkleRight, figure.Pivot(Joint.AnkleRight)),
            Bone(AttachPoint.Body, Joint.Chest, figure.Pivot(Joint.Chest) - new SKPoint(0, 24)),
            Bone(AttachPoint.Fix, null, new(0, SmallFigure.Top - 30)),
            Bone(AttachPoint.Invert, Joint.Neck, new(-150, SmallFigure.Top + 40)),
        ];

        static FigureMotions.Bone Bone(AttachPoint point, Joint? joint, SKPoint place, float angle = 0) =>
            new(point.ToString(), (int?)joint ?? -1, ToUnits(place), angle);
    }

    /// <summary>Converts a point of the drawing, where y points down, to the game's units, where y points up from the soles of the feet.</summary>
    private static Vector2 ToUnits(SKPoint place) => new Vector2(place.X, SmallFigure.Bottom - place.Y) * MiniCharacterPictures.Scale;

    private static Matrix3x2 ToUnits(SKMatrix place)
    {
        var toUnits = Matrix3x2.CreateTranslation(0, -SmallFigure.Bottom) * Matrix3x2.CreateScale(MiniCharacterPictures.Scale, -MiniCharacterPictures.Scale);
        Matrix3x2.Invert(toUnits, out var fromUnits);
        return fromUnits * new Matrix3x2(place.ScaleX, place.SkewY, place.SkewX, place.ScaleY, place.TransX, place.TransY) * toUnits;
    }

    private static byte[] Text(string text) => Encoding.UTF8.GetBytes(text);

    private static Job Job(string path, Func<byte[]> make) => new(path, code, () =>
    {
        var made = (path, make());
        return new Plan(Fingerprint.Of([made]), () => [made]);
    });
}
