namespace Tivane;

/// <summary>The idols' feed.</summary>
public sealed class SnsTopStruct : BaseStruct
{
    public int Follower;
    public SnsContentList SnsContentList = new();
}

public sealed class SnsContentStruct : BaseStruct
{
    public string SnsId = "";
    public int DisplayOrder;

    /// <summary>The player likes it; <see cref="Count"/> is how many do.</summary>
    public bool IsPressed;
    public int Count;

    /// <summary>A text id.</summary>
    public string Text = "";

    /// <summary>The cue that reads it, and the one that thanks for the like, if there is one.</summary>
    public string ProfileVoiceId = "";
    public string PressVoiceId = "";

    public override string Key => SnsId;
}

public sealed class SnsContentList : BaseList<SnsContentStruct>;
