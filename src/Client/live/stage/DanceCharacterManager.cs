using System.Collections;

namespace Tivane;

/// <summary>The dancers of a live. They play the motions of the song's dance timeline.</summary>
public sealed class DanceCharacterManager : Component, IUpdate
{
    [FromScene] private DanceCharacterEventBundle danceCharBundle = null!;

    private readonly DanceRecorder danceRecorder = new();

    /// <summary>Time of the song, in milliseconds, up to which the motions of the timeline have been started.</summary>
    private long nowTime = -1;

    /// <summary>The time that the dancers follow, in milliseconds.</summary>
    private double clock;

    /// <summary>The frame in which <see cref="UpdateTimer"/> has last set the dancers' clock to the time of the music.</summary>
    private int timedInFrame;
    private bool pauseFlag;

    private List<DanceMiniCharacter?> Characters => danceCharBundle.MiniCharacterList;

    /// <summary>Creates the dancers of the player's deck. An idol whose costume has no animated figure is left out.</summary>
    public IEnumerator Initialize(byte[]? data, LiveStartStruct? start)
    {
        danceRecorder.LoadDance(data);
        danceRecorder.FitTurns();
        yield return danceCharBundle.Initialize(start, clock);
    }

    /// <param name="time">Time of the song in milliseconds.</param>
    public void UpdateTimer(long time)
    {
        var oldTime = nowTime;
        (nowTime, clock, timedInFrame) = (time, time, Game.Time.Frame);
        if (!danceRecorder.IsOnDance(oldTime, time)) return;
        for (var i = 0; i < danceRecorder.GetBeginDanceListNum(); i++)
        {
            if (!danceRecorder.GetBeginDanceListAtom(i, out var atom)) continue;
            for (var slot = 0; slot < Characters.Count; slot++)
                if (atom.Line == 0 || atom.Line == slot + 1) Characters[slot]?.PlayDance(atom, time);
        }
    }

    /// <summary>Moves all dancers. Their clock follows the music; before and after the song it follows the game's time.</summary>
    public void Update()
    {
        if (pauseFlag) return;
        if (timedInFrame != Game.Time.Frame) clock += Game.Time.Delta * 1000.0;
        foreach (var character in Characters) character?.UpdateDance(clock);
    }

    /// <param name="slotIndex">Slot of the dancer, counted from 0.</param>
    public void PlaySkillDance(int slotIndex)
    {
        if (slotIndex >= 0 && slotIndex < Characters.Count) Characters[slotIndex]?.PlaySkill(clock);
    }

    public void PlayTeamDance(string id, float fade)
    {
        foreach (var character in Characters) character?.Play(id, fade, clock);
    }

    /// <summary>
    /// Called when the music jumps: continues with the motion that begins in (<paramref name="oldTime"/>, <paramref name="time"/>].
    /// </summary>
    public void ResetAtomIndex(long oldTime, long time) => danceRecorder.ResetAtomIndex(oldTime, time);

    public void Pause(bool sw)
    {
        pauseFlag = sw;
        if (!sw) return;
        foreach (var character in Characters) character?.Pause();
    }
}
