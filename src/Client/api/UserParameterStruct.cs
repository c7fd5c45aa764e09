namespace Tivane;

/// <summary>The player's rank and stamina.</summary>
public sealed class UserParameterStruct : BaseStruct
{
    public int Rank;

    /// <summary>The experience with which this rank began, what he has now, and what the next one takes.</summary>
    public int PreExp;
    public int Exp;
    public int NextExp;
    public int Stamina;

    /// <summary>When the next point of stamina comes, in Unix seconds.</summary>
    public string StaminaOneUpDate = "";
    public int MaxStamina;
    public int MaxFriend;
}
