namespace Tivane;

/// <summary>A voice line of an idol that is unlocked by a friendship level.</summary>
public sealed class UnLockVoiceStruct : BaseStruct
{
    public int IntimacyLevel;
    public string CharacterId = "";

    /// <summary>A text id. The text names the occasion on which the idol speaks the line.</summary>
    public string Title = "";
}

public sealed class UnLockVoiceList : BaseList<UnLockVoiceStruct>;
