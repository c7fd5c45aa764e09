namespace Tivane;

/// <summary>How many stories a card has, and how many of them can be read.</summary>
public sealed class SecretScenarioCountStruct : BaseStruct
{
    public int BaseCardId;
    public int TotalCount;
    public int UnlockedCount;

    public override string Key => $"{BaseCardId}";
}

public sealed class SecretScenarioCountList : BaseList<SecretScenarioCountStruct>;
