namespace Tivane;

public enum PresentReceiveType
{
    /// <summary>Only the present that the player has tapped.</summary>
    Select = 1,
    AllExceptCard = 2,
    All = 3,
}

/// <summary>
/// Request to take presents out of the box. The reply contains what the player has received and which presents are still in the box.
/// </summary>
public sealed class PresentReceiveStruct(PresentReceiveType type, List<string> presentBoxIdList) : BaseStruct
{
    public PresentReceiveStruct() : this(default, []) { }

    public PresentReceiveType Type = type;
    public List<string> PresentBoxIdList = presentBoxIdList;
    public PresentGoodsList ReceivePresentList = new();

    /// <summary>Whether a present had to stay in the box because the player can't own more of it. Usually that is a card.</summary>
    public bool ExistsNotReceiveCard;
    public UserPresentList PresentList = new();
}
