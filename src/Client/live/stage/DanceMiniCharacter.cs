using System.Collections;

namespace Tivane;

/// <summary>A dancer on the stage. In each frame, the speed of the animator is set so that the motion keeps time with the song.</summary>
public sealed class DanceMiniCharacter : Component
{
    /// <summary>Ids of the waiting motion, and of the motion that shows a skill.</summary>
    private const string ActWait = "222010101", ActSkill = "222030101";

    /// <summary>Seconds.</summary>
    private const float SkillFade = 0.5f;

    /// <summary>
    /// If the motion deviates from the song by more than this, in seconds, it jumps to its right position instead of changing its speed.
    /// </summary>
    private const double MaxDrift = 0.25;

    [FromScene] private MiniCharacter miniCharacter = null!;
    private DanceRecorder.DanceAtom? currentDance;
    private AnimatorState? motion;

    /// <summary>Time of the song at which the current motion has begun, in milliseconds.</summary>
    private double start;

    /// <summary>Milliseconds that the current motion takes each time it is played.</summary>
    private double turnTime;

    /// <summary>Whether the dancer plays the motion of a skill. The song's motions continue after it.</summary>
    public bool PlaySkillFlag { get; private set; }

    /// <summary>Animator of the dancer's figure; null until that is loaded.</summary>
    public Animator? anime { get; private set; }

    public IEnumerator Initialize(string dressId)
    {
        yield return miniCharacter.SetLoadCharacterAsset(dressId, false);
        yield return MiniCharacterHelper.LoadCharacterContoroller(dressId, MiniCharacterHelper.LiveMotion, miniCharacter.SetLoadedCharacterController);
        anime = miniCharacter.Character?.Get<Animator>();
    }

    /// <param name="time">Time of the song in milliseconds.</param>
    public void InitMotion(double time) => Play(ActWait, 0, time);

    /// <summary>
    /// Plays a motion of the dance timeline. While the dancer plays the motion of a skill, it is only stored, to be continued afterwards.
    /// </summary>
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

    /// <summary>Plays a motion from its beginning at its original speed. It also replaces the motion of a skill.</summary>
    public void Play(string action, float fadeSeconds, double time)
    {
        PlaySkillFlag = false;
        Begin(action, time, 0, fadeSeconds, time);
    }

    public void UpdateDance(double time)
    {
        if (motion is null) return;
        if (PlaySkillFlag && time - start >= turnTime) EndSkill(time);
        if (Game.Time.Delta <= 0) return;
        // Seconds by which the motion is behind the song.
        var missing = ((time - start) / turnTime - anime!.NormalizedTime()) * motion.Length;
        if (Math.Abs(missing) > MaxDrift) Show(0, time);
        else anime.Speed = (float)Math.Max(0, missing / Game.Time.Delta);
    }

    public void Pause()
    {
        if (anime.Exists()) anime.Speed = 0;
    }

    private void EndSkill(double time)
    {
        PlaySkillFlag = false;
        if (currentDance is { } dance) Begin(dance.Action, dance.Time, dance.TurnTime, SkillFade, time);
        else Play(ActWait, SkillFade, time);
    }

    private void Begin(string action, double beginning, double length, float fadeSeconds, double time)
    {
        if (anime?.Controller?.Find(action, 0) is not { } found) return;
        (motion, start) = (found, beginning);
        turnTime = length > 0 ? length : found.Length * 1000;
        Show(fadeSeconds, time);
    }

    private void Show(float fadeSeconds, double time)
    {
        anime!.Speed = (float)(motion!.Length * 1000 / turnTime);
        // The animator measures the fade in its own time, which passes at its speed.
        miniCharacter.PlayMotion(motion.Name, fadeSeconds * anime.Speed, 0, (float)((time - start) / turnTime * motion.Length));
    }
}
