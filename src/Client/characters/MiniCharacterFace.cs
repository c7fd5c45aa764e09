namespace Tivane;

/// <summary>The eyes and the mouth of a small figure. They follow the figure's motion; open eyes also blink from time to time.</summary>
public sealed class MiniCharacterFace : Component
{
    /// <summary>
    /// In seconds: how long the eyes are closed in a blink, the shortest time between two blinks, and how much longer that time can be.
    /// </summary>
    private const double ClosedSeconds = 0.13, ShortestPause = 1.5, PauseRange = 4;
    private const int OpenEyes = 0, ClosedEyes = 2;

    private double nextBlink;

    /// <summary>Number of the current face: the mouth's number times <see cref="FigureMotions.FaceBase"/>, plus the eyes' number.</summary>
    public int Frame { get; private set; }

    public bool IsPlaying { get; private set; } = true;

    internal int Eyes => Frame % FigureMotions.FaceBase is var eyes && eyes == OpenEyes && IsBlinking() ? ClosedEyes : eyes;

    internal int Mouth => Frame / FigureMotions.FaceBase;

    /// <summary>Makes the face follow the motion again.</summary>
    public void Play() => IsPlaying = true;

    /// <summary>Keeps the face with this number, whatever the motion shows.</summary>
    public void Stop(int frame) => (IsPlaying, Frame) = (false, frame);

    /// <summary>Shows the face that the current motion prescribes, unless the face has been stopped.</summary>
    internal void Follow(int frame)
    {
        if (IsPlaying) Frame = frame;
    }

    protected override void OnEnable() => WaitForBlink();

    private bool IsBlinking()
    {
        if (Game.Time.Now >= nextBlink + ClosedSeconds) WaitForBlink();
        return Game.Time.Now >= nextBlink;
    }

    private void WaitForBlink() => nextBlink = Game.Time.Now + ShortestPause + Game.Random.NextDouble() * PauseRange;
}
