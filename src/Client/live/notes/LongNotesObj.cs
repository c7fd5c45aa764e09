using System.Numerics;

namespace Tivane;

/// <summary>The head of a long note. Once hit, it stays where it is, and the tail judges how long the lane is held.</summary>
public sealed class LongNotesObj : LongNotesObjBase
{
    public override void Entry(Transform start, Vector3 target, uint lane, long due, int tapLine)
    {
        base.Entry(start, target, lane, due, tapLine);
        Phase = ActionPhase.Tap;
        LineObject.Active = true;
    }

    public override SoundGameSystem.Result Move(SoundGameSystem.KeyInfo[] keyInfos)
    {
        if (!IsVisible) return SoundGameSystem.Result.None;
        if (Phase != ActionPhase.Tap)
        {
            UpdateTailProc();
            return SoundGameSystem.Result.None;
        }
        var result =
            LiveTimer <= System.EnablePressTime ? MoveResultProc(keyInfos, LiveTimer, longNotes: false, releaseMode: false) : SoundGameSystem.Result.None;
        if (result == SoundGameSystem.Result.None)
        {
            if (LiveTimer < System.ThresholdMissTime) result = SoundGameSystem.Result.Miss;
        }
        else
        {
            var player = SoundGamePlayer.Instance;
            if (player.IsEnableChangeSkill()) result = Raise(result, player.GetChangeResult());
            if (result != SoundGameSystem.Result.Miss) Hold();
            DisableTapLine();
        }
        MoveProc();
        UpdateTailProc();
        return result;
    }

    /// <summary>Seconds until the tail reaches the lane's button, or -1 if there is no tail.</summary>
    public float GetTailLiveTime() => Pool.GetTailData(ObjIndex)?.LiveTimer ?? -1;

    /// <summary>
    /// A value in seconds for automatic play, which presses the lane if the value is above 0 and at most <see cref="SoundGameSystem.ThresholdTime"/>,
    /// and releases the lane if it is 0 or less. So this is the threshold itself while the head is due, and otherwise the time until the tail
    /// arrives.
    /// </summary>
    public override float GetTime() => Phase == ActionPhase.Tap && LiveTimer < System.ThresholdTime ? System.ThresholdTime : GetTailLiveTime();

    private void Hold()
    {
        Phase = ActionPhase.Hold;
        // The next tap on this lane can be hit as soon as less time is left for it than for this head (CompareTopNode). If the head's time ran on,
        // that tap could only be hit after the end of the long note.
        StopTimer();
        if (Pool.GetTailData(ObjIndex) is LongNotesTailObj tail) tail.TransferKeyProc(LineTop);
    }

    /// <summary>
    /// Raises the judgement of a long note's head to at least the given grade, while a skill that does so is active. Relies on the numbers of <see
    /// cref="SoundGameSystem.Result"/>.
    /// </summary>
    private static SoundGameSystem.Result Raise(SoundGameSystem.Result result, LivePlayerParameter.InsideResultType grade) =>
        (int)result - (int)SoundGameSystem.Result.Perfect <= (int)grade ? result : SoundGameSystem.Result.LongNotesPerfect + (int)grade;

    /// <summary>Stretches the band from the head to the tail, until the tail reaches the lane's button.</summary>
    private void UpdateTailProc()
    {
        if (Pool.GetTailData(ObjIndex) is not { LiveTimer: > 0 } tail) return;
        var size = LineObject.Transform.Size;
        LineObject.Transform.Size = size with { Y = Vector3.Distance(GetPos(), tail.GetPos()) / Obj.Transform.Scale.Y };
    }
}
