namespace Tivane;

/// <summary>A motion of the small figures, and what hangs on them meanwhile.</summary>
public sealed class SampleMotion
{
    public string Title = "";

    /// <summary>The controller that has it.</summary>
    public string Type = MiniCharacterHelper.HomeMotion;
    public string Motion = "";
    public string Item = "", Emotion = "", Particle = "";
    public AttachPoint ItemPoint = AttachPoint.RightHand, EmotionPoint = AttachPoint.Fix, ParticlePoint = AttachPoint.Body;
}
