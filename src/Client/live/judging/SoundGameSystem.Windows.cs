namespace Tivane;

public sealed partial class SoundGameSystem
{
    /// <summary>The windows in the order in which they are tried: perfect, great, good, and a miss for what comes far too early.</summary>
    [FromScene] private List<ResultAtom> resultInfo = [];

    public int ResultInfoNum => resultInfo.Count;

    /// <summary>The player's timing offset, in seconds.</summary>
    public float TapCenterAdjust { get; set; }

    /// <summary>The earliest moment of a perfect touch.</summary>
    public float ThresholdTime => GetResultInfoTop(0);

    /// <summary>Until then a long note must be held.</summary>
    public float ThresholdGoodOrMissTime => GetResultInfoTop(2);

    /// <summary>Earlier touches are not looked at.</summary>
    public float EnablePressTime => GetResultInfoTop(3);

    /// <summary>After this a note is missed.</summary>
    public float ThresholdMissTime => GetResultInfoLow(2);

    /// <summary>Fast notes are harder to hit, and get wider windows.</summary>
    public float GetSkillAdjust() => ((Player.DefaultSpeed / Player.TargetHitTime - 1) * 0.5f + 1) * Player.GetSkillAdjust();

    public float GetResultInfoTop(int index) => GetSkillAdjust() * resultInfo[index].TopPar + CenterAdjust;

    public float GetResultInfoLow(int index) => GetSkillAdjust() * resultInfo[index].LowPar + CenterAdjust;

    public Result GetResultInfoResult(int index) => resultInfo[index].Res;

    /// <summary>What a touch is worth that comes so many seconds before the note.</summary>
    public Result GetResult(float time)
    {
        for (var i = 0; i < ResultInfoNum; i++)
            if (GetResultInfoLow(i) <= time && time <= GetResultInfoTop(i)) return GetResultInfoResult(i);
        return Result.None;
    }

    /// <summary>The automatic player needs no offset: one towards later touches could leave it no moment to touch at all.</summary>
    private float CenterAdjust => IsAutomatic ? 0 : TapCenterAdjust;

    /// <summary>A window, in seconds before the note; negative is after it.</summary>
    public record struct ResultAtom(Result Res, float TopPar, float LowPar);
}
