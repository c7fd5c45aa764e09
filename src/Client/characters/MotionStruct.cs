namespace Tivane;

/// <summary>A motion of a small figure, with everything that is attached to the figure meanwhile.</summary>
public sealed class MotionStruct : BaseStruct
{
    /// <summary>Name of the animator state that plays the motion.</summary>
    public string MotionId = "";
    public MotionAttachList? ItemList;
    public MotionAttachList? EmotionList;
    public MotionAttachList? ParticleList;

    /// <summary>Text id of what the idol says.</summary>
    public string Text = "";

    /// <summary>Cue name of the voice that is played with the motion.</summary>
    public string VoiceId = "";

    /// <summary>The client doesn't use this field and the next one.</summary>
    public int Target;
    public MotionTrigger Trigger = MotionTrigger.Normal;

    public override string Key => MotionId;
}

public sealed class MotionList : BaseList<MotionStruct>;

public enum MotionTrigger
{
    Normal = 1, Tap = 2,
}
