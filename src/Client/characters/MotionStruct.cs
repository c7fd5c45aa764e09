namespace Tivane;

/// <summary>Something that a small figure does, with all that hangs on her meanwhile.</summary>
public sealed class MotionStruct : BaseStruct
{
    /// <summary>The state of her animator.</summary>
    public string MotionId = "";
    public MotionAttachList? ItemList;
    public MotionAttachList? EmotionList;
    public MotionAttachList? ParticleList;

    /// <summary>The id of what she says.</summary>
    public string Text = "";

    /// <summary>The cue of what is heard.</summary>
    public string VoiceId = "";
    public int Target;
    public MotionTrigger Trigger = MotionTrigger.Normal;

    public override string Key => MotionId;
}

public sealed class MotionList : BaseList<MotionStruct>;

public enum MotionTrigger
{
    Normal = 1, Tap = 2,
}
