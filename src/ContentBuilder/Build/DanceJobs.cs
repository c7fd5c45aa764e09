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

    /// <summary>From a figure's space, in which y counts down, to units above the soles.</summary>
    private static readonly Matrix3x2 ToUnits = Matrix3x2.CreateTranslation(0, -SmallFigure.Bottom) * Matrix3x2.CreateScale(DancerPictures.Scale, -DancerPictures.Scale);

    private static readonly Matrix3x2 FromUnits = Matrix3x2.Invert(ToUnits, out var inverse) ? inverse : default;

    public static IEnumerable<Job> All => DancerPictures.Ids.Select(id => new Job($"Tivane/Live/Dancer/{id}.dance",
        $"{Fingerprint.OfCodeWith(typeof(DancerPictures))} {Fingerprint.OfCodeWith(typeof(DanceJobs))} {Dance.Version}", () => [($"Tivane/Live/Dancer/{id}.dance", Of(id).Write())]));

    private static Dance Of(int id)
    {
        var figure = new SmallFigure(Cast.Of(id));
        var dancer = new Dancer(figure);
        var length = First.Length + Second.Length;
        var places = new List<Matrix3x2>();
        for (var frame = 0; frame < length * FramesPerSecond; frame++)
        {
            var time = frame / (float)FramesPerSecond;
            var (first, second) = (dancer.Pose(First, time), dancer.Pose(Second, time - First.Length));
            var share = Math.Clamp((time - First.Length) / Passage, 0, 1) - Math.Clamp((time - length) / Passage + 1, 0, 1);
            places.AddRange(SmallParts.FromFront.Select(part => Matrix3x2.Lerp(Place(figure, first, part), Place(figure, second, part), share)));
        }
        return new(FramesPerSecond, [.. SmallParts.FromFront.Select(part => DancerPictures.PathOf(id, part))], [.. places]);
    }

    private static Matrix3x2 Place(SmallFigure figure, SmallPose pose, SmallPart part)
    {
        var place = figure.Place(pose, part);
        return FromUnits * new Matrix3x2(place.ScaleX, place.SkewY, place.SkewX, place.ScaleY, place.TransX, place.TransY) * ToUnits;
    }
}
