using System.Numerics;

namespace Tivane;

/// <summary>A lane of the <see cref="LaneToy"/>: notes come out of the distance and meet the target at their time.</summary>
public sealed class Lane : Component, IUpdate
{
    /// <summary>How long a note is on its way, in seconds.</summary>
    public const float Flight = 2.6f;

    /// <summary>How far a touch may be off, in seconds; later ones find the note gone.</summary>
    private const float Latest = 0.16f;

    private const int MostNotes = 12;

    private const float FlashSeconds = 0.28f, LightSeconds = 0.35f, PraiseSeconds = 0.6f;

    private readonly FlyingNote[] notes = new FlyingNote[MostNotes];
    private int first;
    private int count;
    private double lastTime;
    private double touched = double.NegativeInfinity;
    private double hit = double.NegativeInfinity;

    /// <summary>The first of all notes, which are alike.</summary>
    [FromScene] private FlyingNote? note;

    /// <summary>Rises from the lane's foot when it is touched.</summary>
    [FromScene] private SpriteRenderer? light;

    /// <summary>The rays of a hit.</summary>
    [FromScene] private SpriteRenderer? flash;

    /// <summary>The beginning of a long note that is held: it stays and glows.</summary>
    [FromScene] private Transform? held;

    [FromScene] private SpriteRenderer? praise;
    [FromScene] private ParticleSystem? sparks;

    [FromScene] public KeyCode Key { get; set; }

    /// <summary>A long note was hit and has not ended yet.</summary>
    public bool IsHeld { get; private set; }

    /// <summary>A note that meets the target at that time.</summary>
    /// <param name="time">In seconds of the game.</param>
    /// <param name="endsLongNote">The note before it and this one are the ends of a long one.</param>
    public void Send(double time, bool endsLongNote)
    {
        if (count == MostNotes) return;
        notes[(first + count++) % MostNotes].Send(time, endsLongNote ? lastTime : time);
        lastTime = time;
    }

    /// <summary>How far the next note is from the target, in seconds; none if it can't be hit yet.</summary>
    public float? Next
    {
        get
        {
            var left = count > 0 ? (float)(notes[first].Time - Game.Time.Now) : float.MaxValue;
            return left <= Latest ? left : null;
        }
    }

    /// <summary>Takes away a note that nobody has hit, and says whether there was one.</summary>
    public bool LoseNote()
    {
        if (Next is not < -Latest) return false;
        TakeNote();
        // Who has missed its beginning can't hold a long note.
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
        for (var i = 0; i < count; i++) notes[(first + i) % MostNotes].Fly(Game.Time.Now, Latest);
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

    /// <summary>Fades, and grows by a share meanwhile.</summary>
    private static void Show(SpriteRenderer shown, double since, float seconds, float growth)
    {
        var share = (float)((Game.Time.Now - since) / seconds);
        shown.Enabled = share < 1;
        if (!shown.Enabled) return;
        shown.Color = shown.Color.WithAlpha(1 - share);
        shown.Transform.Scale = new(1 + growth * share);
    }

    /// <summary>Jumps up, settles, and goes.</summary>
    private void Praise(float time)
    {
        praise!.Enabled = time < PraiseSeconds;
        if (!praise.Enabled) return;
        praise.Color = Color.White.WithAlpha(Math.Clamp((PraiseSeconds - time) * 6, 0, 1));
        praise.Transform.Scale = new(1 + 0.5f * MathF.Exp(-time * 16) * MathF.Cos(time * 22));
    }
}
