namespace Tivane;

/// <summary>An idol of the unit on stage. Where she is in a motion follows from the time alone, so that she never falls behind the song.</summary>
public sealed class DanceMiniCharacter : Component
{
    private const string ActWait = "222010101", ActSkill = "222030101";
    private const float SkillFade = 0.5f;

    [FromScene] private DancingIdol? figure;
    private DanceRecorder.DanceAtom? currentDance;
    private Dance.Motion? motion;
    private Dance.Moment shown;
    private Dance.Moment before;
    private double start;
    private double turnTime;
    private double fadeStart;
    private float fade;

    /// <summary>She shows her skill; the song's motion waits.</summary>
    public bool PlaySkillFlag { get; private set; }

    /// <summary>Says who she is, before she appears.</summary>
    public void SetMoves(TextAsset moves) => figure!.Moves = moves;

    /// <param name="time">In milliseconds, as in all that follows.</param>
    public void InitMotion(double time) => Play(ActWait, 0, time);

    /// <summary>What the song wants next.</summary>
    public void PlayDance(DanceRecorder.DanceAtom atom, double time)
    {
        currentDance = atom;
        if (!PlaySkillFlag) Begin(atom.Action, atom.Time, atom.TurnTime, atom.Fade, time);
    }

    public void PlaySkill(double time)
    {
        Play(ActSkill, SkillFade, time);
        PlaySkillFlag = true;
    }

    /// <summary>A motion from its beginning, at its own speed.</summary>
    public void Play(string action, float fadeSeconds, double time) => Begin(action, time, 0, fadeSeconds, time);

    public void UpdateDance(double time)
    {
        if (motion is null) return;
        if (PlaySkillFlag && time - start >= turnTime) EndSkill(time);
        shown = new(motion, (time - start) / turnTime);
        figure!.Lead(shown, before, fade > 0 ? (float)Math.Clamp((time - fadeStart) / fade / 1000, 0, 1) : 1);
    }

    private void EndSkill(double time)
    {
        PlaySkillFlag = false;
        if (currentDance is { } dance) Begin(dance.Action, dance.Time, dance.TurnTime, SkillFade, time);
        else Play(ActWait, SkillFade, time);
    }

    private void Begin(string action, double beginning, double length, float fadeSeconds, double time)
    {
        if (figure?.Dance is not { } dance || dance.Find(action) is not { } found) return;
        before = shown;
        fade = motion is null ? 0 : fadeSeconds;
        (motion, start, fadeStart) = (found, beginning, time);
        turnTime = length > 0 ? length : found.Places.Length * 1000.0 / dance.Sprites.Length / dance.FramesPerSecond;
    }
}
