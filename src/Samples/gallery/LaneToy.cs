using System.Globalization;

namespace Tivane;

/// <summary>
/// Small rhythm game. Notes move along lanes, and the player touches a lane when a note reaches its target. While nobody plays, the game hits all
/// notes itself.
/// </summary>
public sealed class LaneToy : Component, IUpdate, IPointerDown
{
    /// <summary>Seconds between two entries of <see cref="pattern"/>.</summary>
    private const double Beat = 0.25;

    /// <summary>Seconds after the last touch until the game plays by itself again.</summary>
    private const double IdleSeconds = 6;

    private const int PerfectPoints = 1200;

    /// <summary>
    /// Largest distance along the lanes at which a touch counts, in units. Farther away, the lanes run between the idols, and a touch may be meant
    /// for them.
    /// </summary>
    private const float FarthestTouch = 1250;

    [FromScene] private Camera? eye;

    /// <summary>The lanes, from left to right.</summary>
    [FromScene] private List<Lane> lanes = [];

    /// <summary>Width of each lane, in units.</summary>
    [FromScene] private float laneWidth = 200;

    /// <summary>
    /// The notes of each beat, repeated endlessly: an entry contains the numbers of lanes, or a dash for a rest. A number after = ends a long note
    /// that began with the lane's previous note.
    /// </summary>
    [FromScene] private List<string> pattern = [];

    /// <summary>Pictures of the ratings, from the best to the worst. Each is worth half the points of the one before.</summary>
    [FromScene] private List<Sprite> praises = [];

    [FromScene] private ComboNumber? combo;
    [FromScene] private IShowsText? score;

    /// <summary>Tells the player what to do. Hidden after the first touch.</summary>
    [FromScene] private SceneObject? hint;

    private int points;
    private int beat;
    private double nextBeat;
    private double lastTouch = double.NegativeInfinity;

    private bool PlaysItself => Game.Time.Now - lastTouch > IdleSeconds;

    public void Update()
    {
        for (; nextBeat < Game.Time.Now + Lane.FlightSeconds; nextBeat += Beat)
            Send(pattern[beat++ % pattern.Count]);
        foreach (var lane in lanes)
        {
            if (Game.Input.WentDown(lane.Key)) Touch(lane);
            if ((PlaysItself || lane.IsHeld) && lane.SecondsToNext <= 0) Hit(lane, 0);
            else if (lane.LoseNote()) combo!.Count = 0;
        }
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        // Calculates the point at which the touch meets the floor.
        var (from, direction) = eye!.RayThrough(pointer.Position);
        var place = from - direction * (from.Y / direction.Y);
        var lane = place.X / laneWidth + lanes.Count / 2f;
        if (direction.Y < 0 && place.Z < FarthestTouch && lane >= 0 && lane < lanes.Count) Touch(lanes[(int)lane]);
    }

    /// <summary>
    /// Sets the time of the first note so that it starts in the middle of its lane. Otherwise the lanes would be empty for some seconds.
    /// </summary>
    protected override void OnStart() => nextBeat = Game.Time.Now + Lane.FlightSeconds / 2;

    private void Send(string signs)
    {
        for (var i = 0; i < signs.Length; i++)
            if (char.IsAsciiDigit(signs[i])) lanes[signs[i] - '1'].Send(nextBeat, endsLongNote: i > 0 && signs[i - 1] == '=');
    }

    private void Touch(Lane lane)
    {
        lastTouch = Game.Time.Now;
        hint!.Active = false;
        lane.Touch();
        if (lane.SecondsToNext is { } left) Hit(lane, Math.Min((int)(MathF.Abs(left) / 0.05f), praises.Count - 1));
    }

    private void Hit(Lane lane, int rank)
    {
        lane.Hit(praises[rank]);
        combo!.Count++;
        points += PerfectPoints >> rank;
        score!.Text = points.ToString("N0", CultureInfo.InvariantCulture);
    }
}
