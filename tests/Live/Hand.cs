namespace Tivane.Tests.Live;

/// <summary>Touches the lanes of a live when it was told to, by the song's own time.</summary>
public sealed class Hand
{
    private static readonly KeyCode[] keys = [KeyCode.D, KeyCode.F, KeyCode.J, KeyCode.K];
    private readonly List<(long Time, int Lane, bool IsDown)> moves = [];
    private int next;

    /// <param name="time">In milliseconds of the song.</param>
    /// <param name="lane">Counted from 0.</param>
    /// <param name="length">How long it stays down; a tap is short in any case.</param>
    public void Touch(long time, int lane, int length)
    {
        moves.Add((time, lane, true));
        moves.Add((time + Math.Max(length, 20), lane, false));
    }

    /// <summary>From here on the touches come in their order.</summary>
    public void Begin() => moves.Sort(static (a, b) => a.Time.CompareTo(b.Time));

    /// <summary>Moves the fingers as they lie in the next frame. A touch is judged by what was on the screen when it came: half a frame early or late at most.</summary>
    /// <param name="frame">Milliseconds.</param>
    public void Move(double frame)
    {
        for (var seen = SoundGamePlayer.Instance.GetSoundTime(); next < moves.Count && moves[next].Time <= seen + frame / 2; next++)
            if (moves[next].IsDown) Game.Input.KeyDown(new(keys[moves[next].Lane]));
            else Game.Input.KeyUp(keys[moves[next].Lane]);
    }
}
