using System.Numerics;

namespace Tivane;

/// <summary>The tail of a long note. It is judged by whether the lane is held until the tail arrives, and by when the finger is lifted.</summary>
public sealed class LongNotesTailObj : LongNotesObjBase
{
    public override void Entry(Transform start, Vector3 target, uint lane, long due, int tapLine)
    {
        base.Entry(start, target, lane, due, tapLine);
        Phase = ActionPhase.Tap;
    }

    /// <summary>Moves the tail behind the head by the length of the note.</summary>
    /// <param name="time">Length of the note in milliseconds.</param>
    public void SetAliveTime(int time)
    {
        Due += time;
        DisableTapLine();
        PlaceOnWay();
    }

    /// <summary>Called when the head has been hit: from now on the tail judges the touches of the lane.</summary>
    public void TransferKeyProc(bool lineTop) => (Phase, LineTop) = (ActionPhase.Hold, lineTop);

    public bool IsTransferKeyProc() => Phase is ActionPhase.Hold or ActionPhase.Release;

    public override SoundGameSystem.Result Move(SoundGameSystem.KeyInfo[] keyInfos)
    {
        if (!IsVisible) return SoundGameSystem.Result.None;
        if (Phase == ActionPhase.Hold && LiveTimer < System.ThresholdGoodOrMissTime) Phase = ActionPhase.Release;
        var result = Phase switch
        {
            ActionPhase.Hold => HoldResult(keyInfos),
            ActionPhase.Release => UpdateResult(keyInfos),
            _ => SoundGameSystem.Result.None,
        };
        if (LiveTimer < System.ThresholdMissTime && result is SoundGameSystem.Result.None or SoundGameSystem.Result.LongNotesOk)
            result = SoundGameSystem.Result.Miss;
        MoveProc();
        return result;
    }

    protected override Sprite? SpriteOf(SoundGameSystem.NotesType type) => System.LongNotesEnd ?? base.SpriteOf(type);

    private SoundGameSystem.Result HoldResult(SoundGameSystem.KeyInfo[] keyInfos)
    {
        // In automatic play the lane always counts as pressed, and isReleased has no effect. Otherwise a held lane may be missing in keyInfos, which
        // only contains the two lanes that were pressed last. That is a miss, unless a skill that improves judgements is active: then only lifting
        // the finger is one.
        var isPressed = System.IsAutomatic;
        var isReleased = System.IsAutomatic;
        foreach (var key in keyInfos)
        {
            isPressed |= key.Press == LineIdx;
            isReleased |= key.Release == LineIdx;
        }
        return isPressed || (SoundGamePlayer.Instance.IsEnableChangeSkill() && !isReleased) ? SoundGameSystem.Result.LongNotesOk
            : SoundGameSystem.Result.LongNotesMiss;
    }

    private SoundGameSystem.Result UpdateResult(SoundGameSystem.KeyInfo[] keyInfos) => MoveResultProc(keyInfos, LiveTimer, longNotes: true,
        releaseMode: true) switch
    {
        SoundGameSystem.Result.Perfect => SoundGameSystem.Result.LongNotesPerfect,
        SoundGameSystem.Result.Great => SoundGameSystem.Result.LongNotesGreat,
        SoundGameSystem.Result.Good => SoundGameSystem.Result.LongNotesGood,
        SoundGameSystem.Result.Miss => SoundGameSystem.Result.LongNotesMiss,
        // In automatic play, a long note ends when its tail arrives, even if no release was generated. SendActionResult turns this miss into a hit.
        SoundGameSystem.Result.None when LiveTimer > (System.IsAutomatic ? 0 : System.ThresholdMissTime) => SoundGameSystem.Result.LongNotesOk,
        SoundGameSystem.Result.None => SoundGameSystem.Result.LongNotesMiss,
        var other => other,
    };
}
