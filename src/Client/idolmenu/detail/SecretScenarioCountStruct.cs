namespace Tivane;

/// <summary>Number of a card's secret stories, and how many of them the player has unlocked.</summary>
public sealed class SecretScenarioCountStruct : BaseStruct
{
    /// <summary>Id of the card's normal form, as in <see cref="UserCardBaseStruct.BaseCardId"/>.</summary>
    public int BaseCardId;
    public int TotalCount;
    public int UnlockedCount;

    public override string Key => $"{BaseCardId}";
}

public sealed class SecretScenarioCountList : BaseList<SecretScenarioCountStruct>;
