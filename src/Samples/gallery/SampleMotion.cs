namespace Tivane;

/// <summary>A motion of the small figures in the <see cref="FiguresPage"/>, with the objects that are attached to a figure meanwhile.</summary>
public sealed class SampleMotion
{
    public string Title = "";

    /// <summary>Name of the animator controller that contains the motion.</summary>
    public string Type = MiniCharacterHelper.HomeMotion;
    public string Motion = "";
    public string Item = "", Emotion = "", Particle = "";
    public AttachPoint ItemPoint = AttachPoint.RightHand, EmotionPoint = AttachPoint.Fix, ParticlePoint = AttachPoint.Body;
}
