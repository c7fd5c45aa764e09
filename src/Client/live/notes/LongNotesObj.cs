using System.Numerics;

namespace Tivane;

/// <summary>The beginning of a long note. Once it is hit it stays where it is, and the tail carries the rest.</summary>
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

    /// <summary>The tail's time, or -1 without one.</summary>
    public float GetTailLiveTime() => Pool.GetTailData(ObjIndex)?.LiveTimer ?? -1;

    public override float GetTime() => Phase == ActionPhase.Tap && LiveTimer < System.ThresholdTime ? System.ThresholdTime : GetTailLiveTime();

    private void Hold()
    {
        Phase = ActionPhase.Hold;
        StopTimer();
        if (Pool.GetTailData(ObjIndex) is LongNotesTailObj tail) tail.TransferKeyProc(LineTop);
    }

    /// <summary>A skill that changes judgements makes any touch of the head at least as good as its own grade.</summary>
    private static SoundGameSystem.Result Raise(SoundGameSystem.Result result, LivePlayerParameter.InsideResultType grade) =>
        (int)result - (int)SoundGameSystem.Result.Perfect <= (int)grade ? result : SoundGameSystem.Result.LongNotesPerfect + (int)grade;

    /// <summary>The band reaches to the tail, as long as that has not arrived.</summary>
    private void UpdateTailProc()
    {
        if (Pool.GetTailData(ObjIndex) is not { LiveTimer: > 0 } tail) return;
        var size = LineObject.Transform.Size;
        LineObject.Transform.Size = size with { Y = Vector3.Distance(GetPos(), tail.GetPos()) / Obj.Transform.Scale.Y };
    }
}
