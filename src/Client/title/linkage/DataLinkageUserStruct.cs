namespace Tivane;

/// <summary>A summary of an account, by which the player can recognise it.</summary>
public sealed class DataLinkageUserStruct : BaseStruct
{
    /// <summary>The player ID that is visible to other players, not the server's internal user id.</summary>
    public string UserId = "";
    public string Nickname = "";
    public int Rank;
    public int CardQuantity;
    public int CardCapacity;
    public int PaidStarQuantity;
    public int TotalStarQuantity;
}
