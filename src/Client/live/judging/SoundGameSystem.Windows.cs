namespace Tivane;

public sealed partial class SoundGameSystem
{
    /// <summary>
    /// The judgement windows in the order in which they are checked: perfect, great, good, and a miss for touches that are far too early.
    /// </summary>
    [FromScene] private List<ResultAtom> resultInfo = [];

    public int ResultInfoNum => resultInfo.Count;

    /// <summary>
    /// The player's timing offset in seconds. It moves all judgement windows: to earlier touches if positive, to later ones if negative.
    /// </summary>
    public float TapCenterAdjust { get; set; }

    /// <summary>The earliest time of a perfect touch, in seconds before the note is due.</summary>
    public float ThresholdTime => GetResultInfoTop(0);

    /// <summary>A long note must be held until this many seconds before its end.</summary>
    public float ThresholdGoodOrMissTime => GetResultInfoTop(2);

    /// <summary>Touches are ignored if they come more than this many seconds before the note is due.</summary>
    public float EnablePressTime => GetResultInfoTop(3);

    /// <summary>A note is missed when the seconds until it is due fall below this value. Usually negative: the note is then overdue.</summary>
    public float ThresholdMissTime => GetResultInfoLow(2);

    /// <summary>
    /// Factor for the width of the judgement windows. Without skills it is 1 if the notes' travel time in this live (TargetHitTime) equals
    /// DefaultSpeed, which is a travel time in seconds too. Fast notes are harder to hit and get wider windows; skills can widen them further.
    /// </summary>
    public float GetSkillAdjust() => ((Player.DefaultSpeed / Player.TargetHitTime - 1) * 0.5f + 1) * Player.GetSkillAdjust();

    public float GetResultInfoTop(int index) => GetSkillAdjust() * resultInfo[index].TopPar + CenterAdjust;

    public float GetResultInfoLow(int index) => GetSkillAdjust() * resultInfo[index].LowPar + CenterAdjust;

    public Result GetResultInfoResult(int index) => resultInfo[index].Res;

    /// <summary>
    /// Returns the judgement of a touch that comes <paramref name="time"/> seconds before the note is due; a negative time is after it.
    /// </summary>
    public Result GetResult(float time)
    {
        for (var i = 0; i < ResultInfoNum; i++)
            if (GetResultInfoLow(i) <= time && time <= GetResultInfoTop(i)) return GetResultInfoResult(i);
        return Result.None;
    }

    /// <summary>
    /// The timing offset that moves the judgement windows. It is 0 in automatic play, which touches notes before they are due: a large negative
    /// offset would leave no time for that.
    /// </summary>
    private float CenterAdjust => IsAutomatic ? 0 : TapCenterAdjust;

    /// <summary>
    /// A judgement with its window, which begins TopPar and ends LowPar seconds before the note is due. Negative values are after it.
    /// </summary>
    public record struct ResultAtom(Result Res, float TopPar, float LowPar);
}
