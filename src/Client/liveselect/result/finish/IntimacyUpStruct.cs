namespace Tivane;

/// <summary>The player's friendship with an idol before and after a song: its points and its level.</summary>
public sealed class IntimacyUpStruct : BaseStruct
{
    public string CharacterId = "";
    public int Intimacy;
    public int IntimacyAfter;
    public int Level;
    public int LevelAfter;

    /// <summary>The stories unlocked by the new friendship level.</summary>
    public UnLockScenarioList? UnLockScenarioList;
    public UnLockVoiceList? UnLockVoiceList;
}

public sealed class IntimacyUpList : BaseList<IntimacyUpStruct>;
