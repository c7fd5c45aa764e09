namespace Tivane;

/// <summary>How well the player and an idol know each other, before a live and after it.</summary>
public sealed class IntimacyUpStruct : BaseStruct
{
    public string CharacterId = "";
    public int Intimacy;
    public int IntimacyAfter;
    public int Level;
    public int LevelAfter;

    /// <summary>What the new levels open.</summary>
    public UnLockScenarioList? UnLockScenarioList;
    public UnLockVoiceList? UnLockVoiceList;
}

public sealed class IntimacyUpList : BaseList<IntimacyUpStruct>;
