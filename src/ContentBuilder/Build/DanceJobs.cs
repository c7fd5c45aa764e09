using System.Numerics;
using SkiaSharp;
using Tivane.Art.Catalogue;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Small;

namespace Tivane.ContentBuilder;

/// <summary>Works out beforehand where a dance puts the parts of each small figure.</summary>
public static class DanceJobs
{
    private const int FramesPerSecond = 30;

    /// <summary>How long the figures take to pass from one motion into the other.</summary>
    private const float Passage = 0.24f;

    private static readonly Motion First = Motions.Of("dance-1"), Second = Motions.Of("dance-2");

    public static IEnumerable<Job> All =>
    [
        .. DancerPictures.Ids.Select(id => Job($"Tivane/Live/Dancer/{id}.dance",
            Cast.Of(id), DancerPictures.Scale, part => DancerPictures.PathOf(id, part), First, Second)),
        .. Cast.All.Select(idol => Job($"Tivane/MiddleLoading/Runner/{idol.Id}.dance",
            idol.In(Outfit.Everyday), LoadingPictures.RunnerScale, part => LoadingPictures.PathOf(idol.Id, part), Motions.Of("skip"))),
    ];

    private static Job Job(string path, Idol idol, float scale, Func<SmallPart, string> pathOf, Motion first, Motion? second = null) =>
        new(path, $"{Fingerprint.OfCodeWith(typeof(Picture))} {Fingerprint.OfCodeWith(typeof(DanceJobs))} {Dance.Version}",
            () =>
            {
                var dance = new Dance(FramesPerSecond, [.. SmallParts.FromFront.Select(pathOf)], [.. Places(new(idol), scale, first, second)]);
                return [(path, dance.Write())];
            });

    private static IEnumerable<Matrix3x2> Places(SmallFigure figure, float scale, Motion first, Motion? second)
    {
        // From a figure's space, in which y counts down, to units above the soles.
        var toUnits = Matrix3x2.CreateTranslation(0, -SmallFigure.Bottom) * Matrix3x2.CreateScale(scale, -scale);
        Matrix3x2.Invert(toUnits, out var fromUnits);
        var dancer = new Dancer(figure);
        var length = first.Length + (second?.Length ?? 0);
        for (var frame = 0; frame < length * FramesPerSecond; frame++)
        {
            var time = frame / (float)FramesPerSecond;
            var pose = dancer.Pose(first, time);
            var next = second is null ? pose : dancer.Pose(second, time - first.Length);
            var share = Math.Clamp((time - first.Length) / Passage, 0, 1) - Math.Clamp((time - length) / Passage + 1, 0, 1);
            foreach (var part in SmallParts.FromFront)
                yield return fromUnits * Matrix3x2.Lerp(Place(figure, pose, part), Place(figure, next, part), share) * toUnits;
        }
    }

    private static Matrix3x2 Place(SmallFigure figure, SmallPose pose, SmallPart part)
    {
        var place = figure.Place(pose, part);
        return new(place.ScaleX, place.SkewY, place.SkewX, place.ScaleY, place.TransX, place.TransY);
    }
}
