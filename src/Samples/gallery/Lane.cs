using System.Numerics;

namespace Tivane;

/// <summary>A lane of the <see cref="LaneToy"/>. Notes come out of the distance and reach the lane's target at their times.</summary>
public sealed class Lane : Component, IUpdate
{
    /// <summary>Seconds from a note's appearance until it reaches the target.</summary>
    public const float FlightSeconds = 2.6f;

    /// <summary>Largest difference between a touch and the note's time, in seconds. A note that nobody has hit disappears after this time.</summary>
    private const float HitTolerance = 0.16f;

    private const int MostNotes = 12;

    private const float FlashSeconds = 0.28f, LightSeconds = 0.35f, PraiseSeconds = 0.6f;

    private readonly FlyingNote[] notes = new FlyingNote[MostNotes];
    private int first;
    private int count;
    private double lastTime;
    private double touched = double.NegativeInfinity;
    private double hit = double.NegativeInfinity;

    /// <summary>A note from the scene file. All other notes of the lane are clones of it.</summary>
    [FromScene] private FlyingNote? note;

    /// <summary>A beam of light that appears when the lane is touched.</summary>
    [FromScene] private SpriteRenderer? light;

    /// <summary>Rays that appear when a note is hit.</summary>
    [FromScene] private SpriteRenderer? flash;

    /// <summary>
    /// Marker for the beginning of a long note. Shown at the target from the time at which the player has hit the beginning until the note ends.
    /// </summary>
    [FromScene] private Transform? held;

    [FromScene] private SpriteRenderer? praise;
    [FromScene] private ParticleSystem? sparks;

    [FromScene] public KeyCode Key { get; set; }

    /// <summary>Whether a long note has been hit and has not ended yet.</summary>
    public bool IsHeld { get; private set; }

    /// <summary>Sends a note along the lane.</summary>
    /// <param name="time">Game time at which the note reaches the target, in seconds.</param>
    /// <param name="endsLongNote">Whether this note is the end of a long note that began with the previous one.</param>
    public void Send(double time, bool endsLongNote)
    {
        if (count == MostNotes) return;
        notes[(first + count++) % MostNotes].Send(time, endsLongNote ? lastTime : time);
        lastTime = time;
    }

    /// <summary>Seconds until the next note reaches the target; negative after that. Null if no note can be hit yet.</summary>
    public float? SecondsToNext
    {
        get
        {
            var left = count > 0 ? (float)(notes[first].Time - Game.Time.Now) : float.MaxValue;
            return left <= HitTolerance ? left : null;
        }
    }

    /// <summary>Removes the next note if it is too late to hit it. Returns whether it has been removed.</summary>
    public bool LoseNote()
    {
        if (SecondsToNext is not < -HitTolerance) return false;
        TakeNote();
        // If the beginning of a long note was missed, its end can't be hit either.
        if (count > 0 && notes[first].Begin < Game.Time.Now && notes[first].EndsLongNote) TakeNote();
        return true;
    }

    public void Touch() => touched = Game.Time.Now;

    public void Hit(Sprite praising)
    {
        TakeNote();
        IsHeld = count > 0 && notes[first].EndsLongNote;
        hit = Game.Time.Now;
        praise!.Sprite = praising;
        sparks!.Stop();
        sparks.Play();
    }

    public void Update()
    {
        for (var i = 0; i < count; i++) notes[(first + i) % MostNotes].Fly(Game.Time.Now, HitTolerance);
        held!.Object.Active = IsHeld;
        held.Scale = new(1 + 0.06f * MathF.Sin((float)(Game.Time.Now % 1) * MathF.Tau * 4));
        Show(light!, touched, LightSeconds, 0);
        Show(flash!, hit, FlashSeconds, 0.5f);
        Praise((float)(Game.Time.Now - hit));
    }

    protected override void OnCreate()
    {
        notes[0] = note!;
        for (var i = 1; i < MostNotes; i++) notes[i] = note!.Object.Clone(note.Object.Parent!).Get<FlyingNote>()!;
    }

    private void TakeNote()
    {
        notes[first].Object.Active = false;
        first = (first + 1) % MostNotes;
        count--;
    }

    /// <summary>Fades a sprite out after an event, and lets it grow meanwhile.</summary>
    private static void Show(SpriteRenderer shown, double since, float seconds, float growth)
    {
        var share = (float)((Game.Time.Now - since) / seconds);
        shown.Enabled = share < 1;
        if (!shown.Enabled) return;
        shown.Color = shown.Color.WithAlpha(1 - share);
        shown.Transform.Scale = new(1 + growth * share);
    }

    /// <summary>Shows the rating of the last hit: it jumps up, settles, and fades out.</summary>
    private void Praise(float time)
    {
        praise!.Enabled = time < PraiseSeconds;
        if (!praise.Enabled) return;
        praise.Color = Color.White.WithAlpha(Math.Clamp((PraiseSeconds - time) * 6, 0, 1));
        praise.Transform.Scale = new(1 + 0.5f * MathF.Exp(-time * 16) * MathF.Cos(time * 22));
    }
}
