using Tivane.Art.Idols.Body;
using Tivane.Art.Scenery;

namespace Tivane.Art.Stories;

/// <summary>How the idols stand in stories: the way in which everybody knows them, and another for when they have something on their minds.</summary>
public static class StagePoses
{
    private static readonly Pose Eager = new("eager", new(18, -4), new(36, 154, Gesture.Fist, 6), new(-3, -3, 8), new(5, 4, 20))
    { Shoulders = -3, Hips = 5, Sway = -8, Lean = 1.5f, HeadTurn = 0.4f, HeadTilt = -5 };

    /// <summary>Both fists before her: she can't wait, whether for something good or bad.</summary>
    private static readonly Pose Restless = new("restless",
        new(30, -122, Gesture.Fist) { LowerLength = 0.66f }, new(30, -122, Gesture.Fist) { LowerLength = 0.66f }, new(-5, 4, -6), new(-4, 6, -6))
    { Shoulders = 2, Hips = -3, Sway = 4, HeadTurn = 0.4f, HeadTilt = -5 };

    private static readonly Pose Ponder = new("ponder", new(16, -104, Gesture.Relaxed, -24) { LowerLength = 0.86f }, new(12, -158, Gesture.Relaxed, 24) { LowerLength = 0.94f }, new(-3, -2, 8), new(3, 4, 18))
    { Shoulders = 3, Hips = -5, Sway = 7, HeadTurn = -0.5f, HeadTilt = 7 };

    private static readonly Pose Explain = new("explain", new(44, -40, Gesture.Relaxed, -30), new(30, 158, Gesture.Point, 4), new(-3, -3, 8), new(6, 5, 20))
    { Shoulders = -3, Hips = 6, Sway = -9, Lean = 1, HeadTurn = 0.5f, HeadTilt = -4 };

    /// <summary>Both hands on her hips: it should have begun by now.</summary>
    private static readonly Pose Impatient = new("impatient",
        new(44, -40, Gesture.Relaxed, -30), new(44, -40, Gesture.Relaxed, -30), new(8, 4, 20), new(-3, -3, 8))
    { Shoulders = 3, Hips = -5, Sway = 8, Lean = -1, HeadTurn = 0.5f, HeadTilt = -4 };

    private static readonly Pose AtEase = new("at ease", new(14, -6), new(15, -4), new(-3, -3, 8), new(4, 5, 18))
    { Shoulders = -3, Hips = 4, Sway = -6, HeadTurn = 0.45f, HeadTilt = 4 };

    private static readonly Pose[] Others = [Restless, Ponder, Explain, Poses.Proud, Eager, Poses.Gentle, Impatient, AtEase, Ponder];

    /// <summary>Some greet the player wherever they stand, with a hand held up. That doesn't go with every mood.</summary>
    public static bool IsGreeting(int idol) => Of(idol)[0] is { Left.IsRaised: true } or { Right.IsRaised: true };

    /// <summary>The two poses of an idol.</summary>
    public static Pose[] Of(int idol) => [TitleIdol.All.First(shown => shown.Id == idol).Pose, Others[idol - 1]];
}
