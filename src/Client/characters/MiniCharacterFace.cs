namespace Tivane;

/// <summary>A small figure's eyes and mouth, which go with her motion. Whenever her eyes are open, she blinks now and then.</summary>
public sealed class MiniCharacterFace : Component
{
    private const double ClosedSeconds = 0.13, ShortestPause = 1.5, PauseRange = 4;
    private const int OpenEyes = 0, ClosedEyes = 2;

    private double nextBlink;

    /// <summary>The mouth times <see cref="FigureMotions.FaceBase"/>, and the eyes.</summary>
    public int Frame { get; private set; }

    public bool IsPlaying { get; private set; } = true;

    internal int Eyes => Frame % FigureMotions.FaceBase is var eyes && eyes == OpenEyes && IsBlinking() ? ClosedEyes : eyes;

    internal int Mouth => Frame / FigureMotions.FaceBase;

    /// <summary>Goes on with the motion.</summary>
    public void Play() => IsPlaying = true;

    /// <summary>Stays as it is in one frame.</summary>
    public void Stop(int frame) => (IsPlaying, Frame) = (false, frame);

    /// <summary>What the motion has come to.</summary>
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
