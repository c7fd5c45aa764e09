using System.Globalization;

namespace Tivane;

/// <summary>Notes fly along lanes and burst when their lane is touched in time. While nobody plays they burst by themselves.</summary>
public sealed class LaneToy : Component, IUpdate, IPointerDown
{
    /// <summary>Between two signs of the pattern.</summary>
    private const double Beat = 0.25;

    /// <summary>So long after the last touch it plays by itself again.</summary>
    private const double Patience = 6;

    private const int PerfectPoints = 1200;

    /// <summary>Beyond it the lanes lie between the idols, who are not to be touched by accident.</summary>
    private const float Reach = 1250;

    [FromScene] private Camera? eye;

    /// <summary>From left to right.</summary>
    [FromScene] private List<Lane> lanes = [];

    /// <summary>How many units wide each of them is.</summary>
    [FromScene] private float laneWidth = 200;

    /// <summary>What comes at each beat, for ever: the numbers of lanes, or a dash for a rest. After = the lane's last note ends as a long one.</summary>
    [FromScene] private List<string> pattern = [];

    /// <summary>What touches earn, from the best down, each for being twice as far off.</summary>
    [FromScene] private List<Sprite> praises = [];

    [FromScene] private ComboNumber? combo;
    [FromScene] private IShowsText? score;

    /// <summary>Tells what to do, until somebody has done it.</summary>
    [FromScene] private SceneObject? hint;

    private int points;
    private int beat;
    private double nextBeat;
    private double lastTouch = double.NegativeInfinity;

    private bool PlaysItself => Game.Time.Now - lastTouch > Patience;

    public void Update()
    {
        for (; nextBeat < Game.Time.Now + Lane.Flight; nextBeat += Beat)
            Send(pattern[beat++ % pattern.Count]);
        foreach (var lane in lanes)
        {
            if (Game.Input.WentDown(lane.Key)) Touch(lane);
            if ((PlaysItself || lane.IsHeld) && lane.Next <= 0) Hit(lane, 0);
            else if (lane.LoseNote()) combo!.Count = 0;
        }
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        // Where the finger meets the floor.
        var (from, direction) = eye!.RayThrough(pointer.Position);
        var place = from - direction * (from.Y / direction.Y);
        var lane = place.X / laneWidth + lanes.Count / 2f;
        if (direction.Y < 0 && place.Z < Reach && lane >= 0 && lane < lanes.Count) Touch(lanes[(int)lane]);
    }

    /// <summary>The first notes are half way already: nobody likes to look at empty lanes.</summary>
    protected override void OnStart() => nextBeat = Game.Time.Now + Lane.Flight / 2;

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
        if (lane.Next is { } left) Hit(lane, Math.Min((int)(MathF.Abs(left) / 0.05f), praises.Count - 1));
    }

    private void Hit(Lane lane, int rank)
    {
        lane.Hit(praises[rank]);
        combo!.Count++;
        points += PerfectPoints >> rank;
        score!.Text = points.ToString("N0", CultureInfo.InvariantCulture);
    }
}
