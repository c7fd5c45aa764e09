namespace Tivane;

/// <summary>An account in short, so that its player knows it again.</summary>
public sealed class DataLinkageUserStruct : BaseStruct
{
    /// <summary>The id by which other players find him.</summary>
    public string UserId = "";
    public string Nickname = "";
    public int Rank;
    public int CardQuantity;
    public int CardCapacity;
    public int PaidStarQuantity;
    public int TotalStarQuantity;
}
