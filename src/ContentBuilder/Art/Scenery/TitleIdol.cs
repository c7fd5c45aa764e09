using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;

namespace Tivane.Art.Scenery;

/// <summary>One of the idols on the title screen.</summary>
/// <param name="Id">The idol's id in the cast.</param>
/// <param name="X">Position of her face from the left, on a screen of 1280 by 720.</param>
/// <param name="Y">Position of her face from the top, on a screen of 1280 by 720.</param>
public sealed record TitleIdol(int Id, float X, float Y, float Scale, Pose Pose, EyeState Eyes, MouthState Mouth)
{
    /// <summary>All idols of the title screen in drawing order, those at the back first.</summary>
    public static readonly IReadOnlyList<TitleIdol> All =
    [
        new(8, 246, 190, 0.56f, Poses.Gentle, EyeState.Smiling, MouthState.Closed),
        new(2, 464, 140, 0.56f, Poses.Gentle, EyeState.Open, MouthState.Closed),
        new(7, 848, 136, 0.56f, Poses.Proud with { Left = new(-6, -14) { Near = false }, HeadTurn = 0.3f }, EyeState.Open, MouthState.Open),
        new(6, 1056, 172, 0.56f, Poses.Shy, EyeState.Half, MouthState.Small),
        new(5, 104, 284, 0.64f, Poses.Proud, EyeState.Smiling, MouthState.Wide),
        new(9, 1176, 288, 0.64f, Poses.Proud with { Left = Poses.BehindBack, Right = Poses.BehindBack }, EyeState.Open, MouthState.Open),
        new(3, 352, 276, 0.62f, Poses.Proud, EyeState.Open, MouthState.Closed),
        new(4, 936, 280, 0.66f, Poses.Wave, EyeState.Open, MouthState.Open),
        new(1, 632, 226, 0.78f, Poses.Wave, EyeState.Open, MouthState.Wide),
    ];

    public StandingFigure Figure => new(Cast.Of(Id), Pose);
}
