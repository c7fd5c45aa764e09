namespace Tivane;

/// <summary>The player's rank and stamina.</summary>
public sealed class UserParameterStruct : BaseStruct
{
    public int Rank;

    /// <summary>
    /// The total experience at which the player's rank began. <see cref="Exp"/> is the total now, and <see cref="NextExp"/> the total at which the
    /// next rank begins.
    /// </summary>
    public int PreExp;
    public int Exp;
    public int NextExp;
    public int Stamina;

    /// <summary>When the player gets the next point of stamina, in Unix seconds.</summary>
    public string StaminaOneUpDate = "";
    public int MaxStamina;
    public int MaxFriend;
}
