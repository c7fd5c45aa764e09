namespace Tivane;

/// <summary>The idols' social media feed.</summary>
public sealed class SnsTopStruct : BaseStruct
{
    public int Follower;
    public SnsContentList SnsContentList = new();
}

public sealed class SnsContentStruct : BaseStruct
{
    public string SnsId = "";
    public int DisplayOrder;

    /// <summary>Whether the player likes the post. <see cref="Count"/> is the number of all likes.</summary>
    public bool IsPressed;
    public int Count;

    /// <summary>A text id.</summary>
    public string Text = "";

    /// <summary>Sound cue that reads the post aloud. <see cref="PressVoiceId"/> is the one that thanks for a like, or "" if there is none.</summary>
    public string ProfileVoiceId = "";
    public string PressVoiceId = "";

    public override string Key => SnsId;
}

public sealed class SnsContentList : BaseList<SnsContentStruct>;
