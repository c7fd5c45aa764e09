/*
 * Makes one ".dance" file for each dressed stage idol and each runner of the loading screen. Each
 * job poses a small figure at a fixed frame rate and stores, for each frame, one matrix per part.
 * The part pictures' paths and the matrices both follow the order of SmallParts.FromFront, which
 * is what ties a matrix to its picture.
 */
using System.Numerics;
using Tivane.Art.Catalogue;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Small;

namespace Tivane.ContentBuilder;

/// <summary>Works out beforehand where a motion puts the parts of each small figure.</summary>
public static class DanceJobs
{
    private const int FramesPerSecond = 30;

    /// <summary>What idols do on stage, by the numbers that dance timelines and the live use.</summary>
    private static readonly (string Number, string Motion)[] onStage =
    [
        ("222010101", "idle"),
        ("222010201", "sway"), ("222010202", "reach"),
        ("222010211", "clap"), ("222010212", "climb"),
        ("222010301", "dance-1"), ("222010302", "dance-2"), ("222010303", "hop"), ("222010304", "whirl"),
        ("222030101", "whirl"),
        ("222020301", "cheer"), ("222020401", "wave"), ("222020501", "hop"),
    ];

    public static IEnumerable<Job> All =>
    [
        .. DancerPictures.Dressed.Select(dressed => Job($"{DancerPictures.FolderOf(dressed.Dress)}/Moves.dance",
            dressed.Idol, DancerPictures.Scale, part => DancerPictures.PathOf(dressed.Dress, part), onStage)),
        .. Cast.All.Select(idol => Job($"Tivane/MiddleLoading/Runner/{idol.Id}.dance",
            idol.In(Outfit.Everyday), LoadingPictures.RunnerScale, part => LoadingPictures.PathOf(idol.Id, part), [("", "skip")])),
    ];

    private static Job Job(string path, Idol idol, float scale, Func<SmallPart, string> pathOf, (string Number, string Motion)[] motions)
    {
        IEnumerable<(string, byte[])> Make()
        {
            var figure = new SmallFigure(idol);
            var dance = new Dance(FramesPerSecond, [.. SmallParts.FromFront.Select(pathOf)],
                [.. motions.Select(motion => new Dance.Motion(motion.Number, [.. Places(figure, scale, Motions.Of(motion.Motion))]))]);
            return [(path, dance.Write())];
        }
        // The fingerprint covers only code and format version, whereas Exact runs Make and hashes
        // the finished bytes. So a code change that leaves the bytes the same also leaves this
        // hash the same.
        return new(path, $"{Fingerprint.OfCodeWith(typeof(Picture))} {Fingerprint.OfCodeWith(typeof(DanceJobs))} {Dance.Version}", Make) { Exact = () => Fingerprint.Of(Make()) };
    }

    private static IEnumerable<Matrix3x2> Places(SmallFigure figure, float scale, Motion motion)
    {
        // From a figure's space, in which y counts down, to units above the soles.
        var toUnits = Matrix3x2.CreateTranslation(0, -SmallFigure.Bottom) * Matrix3x2.CreateScale(scale, -scale);
        // With a scale of 0.01, a point 10 above the soles gets y = 0.1. A scale of 0 would have
        // no inverse.
        Matrix3x2.Invert(toUnits, out var fromUnits);
        var dancer = new Dancer(figure);
        // The end time itself is left out: 0.5 seconds give frames 0 to 14.
        for (var frame = 0; frame < motion.Length * FramesPerSecond; frame++)
        {
            // Without the cast, integer division would give time 0 for the whole first second.
            var pose = dancer.Pose(motion, frame / (float)FramesPerSecond);
            // Row vectors apply the left matrix first: into figure space, through the part's
            // placement, then back to units.
            foreach (var part in SmallParts.FromFront) yield return fromUnits * Place(figure, pose, part) * toUnits;
        }
    }

    private static Matrix3x2 Place(SmallFigure figure, SmallPose pose, SmallPart part)
    {
        var place = figure.Place(pose, part);
        // Matrix3x2 takes its values row by row for row vectors, so SkewY comes before SkewX.
        return new(place.ScaleX, place.SkewY, place.SkewX, place.ScaleY, place.TransX, place.TransY);
    }
}
