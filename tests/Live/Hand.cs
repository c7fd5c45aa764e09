namespace Tivane.Tests.Live;

/// <summary>Touches the lanes of a live when it was told to, by the song's own time.</summary>
public sealed class Hand
{
    private static readonly KeyCode[] keys = [KeyCode.D, KeyCode.F, KeyCode.J, KeyCode.K];
    private readonly List<(long Time, int Lane, bool IsDown)> moves = [];
    private int next;

    /// <summary>It touches the lanes' buttons, as on a phone, and presses no keys.</summary>
    public bool HasFingers { get; set; }

    /// <param name="time">In milliseconds of the song.</param>
    /// <param name="lane">Counted from 0.</param>
    /// <param name="length">How long it stays down; a tap is short in any case.</param>
    public void Touch(long time, int lane, int length)
    {
        moves.Add((time, lane, true));
        moves.Add((time + Math.Max(length, 20), lane, false));
    }

    /// <summary>From here on the touches come in their order.</summary>
    public void Begin()
    {
        moves.Sort(static (a, b) => a.Time.CompareTo(b.Time));
        next = 0;
    }

    /// <summary>Moves the fingers during the next frame: each touch comes at its own moment.</summary>
    /// <param name="frame">Milliseconds.</param>
    public void Move(double frame)
    {
        var song = SoundGamePlayer.Instance.Object.GetAllBelow<SoundUlvoLiveBgmPlayer>()[0].Position;
        for (; next < moves.Count && moves[next].Time <= song + frame; next++)
        {
            var (lane, isDown) = (moves[next].Lane, moves[next].IsDown);
            var moment = Game.Time.RealMoment + (moves[next].Time - song) / 1000;
            if (HasFingers) Game.Input.Touch(lane, isDown ? TouchPhase.Down : TouchPhase.Up, ScreenFinder.PlaceOf($"Field/Touch{lane + 1}"), moment);
            else if (isDown) Game.Input.KeyDown(new(keys[lane]), moment);
            else Game.Input.KeyUp(keys[lane], moment);
        }
    }
}
