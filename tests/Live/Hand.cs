namespace Tivane.Tests.Live;

/// <summary>Touches the lanes of a live at given times of the song.</summary>
public sealed class Hand
{
    private static readonly KeyCode[] keys = [KeyCode.D, KeyCode.F, KeyCode.J, KeyCode.K];
    private readonly List<(long Time, int Lane, bool IsDown)> moves = [];
    private int next;

    /// <summary>Whether the hand touches the buttons of the lanes, as on a phone, instead of pressing keys.</summary>
    public bool HasFingers { get; set; }

    /// <param name="time">Time of the song in milliseconds.</param>
    /// <param name="lane">Counted from 0.</param>
    /// <param name="length">Milliseconds until the lane is released; at least 20.</param>
    public void Touch(long time, int lane, int length)
    {
        moves.Add((time, lane, true));
        moves.Add((time + Math.Max(length, 20), lane, false));
    }

    /// <summary>Sorts the touches by their times, and starts again with the first one. Called before each song.</summary>
    public void Begin()
    {
        moves.Sort(static (a, b) => a.Time.CompareTo(b.Time));
        next = 0;
    }

    /// <summary>Sends the touches that fall into the next frame to the game, each with its exact time.</summary>
    /// <param name="frame">Length of the next frame in milliseconds.</param>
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
