using System.Collections;

namespace Tivane;

/// <summary>An idol of the unit on stage. Each motion begins where the song has got to, and her animator's speed keeps her steps on the beat.</summary>
public sealed class DanceMiniCharacter : Component
{
    private const string ActWait = "222010101", ActSkill = "222030101";
    private const float SkillFade = 0.5f;

    /// <summary>Further behind or ahead than this, in seconds of the motion, she jumps to where she should be.</summary>
    private const double FarOff = 0.25;

    [FromScene] private MiniCharacter miniCharacter = null!;
    private DanceRecorder.DanceAtom? currentDance;
    private AnimatorState? motion;
    private double start;
    private double turnTime;

    /// <summary>She shows her skill; the song's motion waits.</summary>
    public bool PlaySkillFlag { get; private set; }

    /// <summary>What she does; none until she has entered the stage.</summary>
    public Animator? anime { get; private set; }

    public IEnumerator Initialize(string dressId)
    {
        yield return miniCharacter.SetLoadCharacterAsset(dressId, false);
        yield return MiniCharacterHelper.LoadCharacterContoroller(dressId, MiniCharacterHelper.LiveMotion, miniCharacter.SetLoadedCharacterController);
        anime = miniCharacter.Character?.Get<Animator>();
    }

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

    /// <summary>A motion from its beginning, at its own speed. It takes the place of a skill's.</summary>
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
        var missing = ((time - start) / turnTime - anime!.NormalizedTime()) * motion.Length;
        if (Math.Abs(missing) > FarOff) Show(0, time);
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
        miniCharacter.PlayMotion(motion.Name, fadeSeconds * anime.Speed, 0, (float)((time - start) / turnTime * motion.Length));
    }
}
