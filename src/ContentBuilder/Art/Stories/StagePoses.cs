using Tivane.Art.Idols.Body;
using Tivane.Art.Scenery;

namespace Tivane.Art.Stories;

/// <summary>
/// The poses of the idols in stories. Each idol has two: her usual pose, and another one for moments when she is worried or excited.
/// </summary>
public static class StagePoses
{
    private static readonly Pose Eager = new("eager", Poses.AtSide, new(36, 154, Gesture.Fist, 6), new(-3, -3, 8), new(5, 4, 20))
    { Shoulders = -3, Hips = 5, Sway = -8, Lean = 1.5f, HeadTurn = 0.4f, HeadTilt = -5 };

    /// <summary>Both fists clenched beside her skirt, toes turned in: the idol is excited or nervous.</summary>
    private static readonly Pose Restless = new("restless", new(27, 7, Gesture.Fist), new(27, 7, Gesture.Fist), new(-5, 4, -6), new(-4, 6, -6))
    { Shoulders = 2, Hips = -3, Sway = 4, HeadTurn = 0.4f, HeadTilt = -5 };

    private static readonly Pose Ponder = new("ponder", Poses.AtSide, new(50, -141, Gesture.Relaxed, -2) { IsOverHead = true, ShowsPalm = true }, new(-3, -2, 8), new(3, 4, 18))
    { Shoulders = 3, Hips = -5, Sway = 7, HeadTurn = -0.5f, HeadTilt = 7 };

    private static readonly Pose Explain = new("explain", Poses.OnHip, new(30, 158, Gesture.Point, 4), new(-3, -3, 8), new(6, 5, 20))
    { Shoulders = -3, Hips = 6, Sway = -9, Lean = 1, HeadTurn = 0.5f, HeadTilt = -4 };

    /// <summary>Both hands on her hips: the idol is impatient.</summary>
    private static readonly Pose Impatient = new("impatient", Poses.OnHip, Poses.OnHip, new(8, 4, 20), new(-3, -3, 8))
    { Shoulders = 3, Hips = -5, Sway = 8, Lean = -1, HeadTurn = 0.5f, HeadTilt = -4 };

    private static readonly Pose AtEase = new("at ease", Poses.AtSide, Poses.AtSide, new(-3, -3, 8), new(4, 5, 18))
    { Shoulders = -3, Hips = 4, Sway = -6, HeadTurn = 0.45f, HeadTilt = 4 };

    /// <summary>Id of the idol who cheers in stories, but not on the title screen: there, the others would hide her raised arm.</summary>
    private const int Kazane = 7;

    private static readonly Pose[] Others = [Restless, Ponder, Explain, Poses.Proud, Eager, Poses.Gentle, Impatient, AtEase, Ponder];

    /// <summary>Whether an idol raises a hand in her usual pose, to greet the player. Stories don't use such a pose for sad moods.</summary>
    public static bool IsGreeting(int idol) => Of(idol)[0] is { Left.IsRaised: true } or { Right.IsRaised: true };

    /// <summary>Returns the two poses of an idol: the usual one, and the other one.</summary>
    public static Pose[] Of(int idol) => [idol == Kazane ? Poses.Cheer : TitleIdol.All.First(shown => shown.Id == idol).Pose, Others[idol - 1]];
}
