namespace Tivane;

/// <summary>A line that an idol keeps for those who know her well enough.</summary>
public sealed class UnLockVoiceStruct : BaseStruct
{
    public int IntimacyLevel;
    public string CharacterId = "";

    /// <summary>A text id, which names the occasion.</summary>
    public string Title = "";
}

public sealed class UnLockVoiceList : BaseList<UnLockVoiceStruct>;
