namespace Tivane;

public enum PresentReceiveType
{
    /// <summary>Those that are named.</summary>
    Select = 1,
    AllExceptCard = 2,
    All = 3,
}

/// <summary>Takes presents out of the box. The reply says what the player has got, and what still waits.</summary>
public sealed class PresentReceiveStruct(PresentReceiveType type, List<string> presentBoxIdList) : BaseStruct
{
    public PresentReceiveStruct() : this(default, []) { }

    public PresentReceiveType Type = type;
    public List<string> PresentBoxIdList = presentBoxIdList;
    public PresentGoodsList ReceivePresentList = new();

    /// <summary>There was no room for a card, and it has stayed.</summary>
    public bool ExistsNotReceiveCard;
    public UserPresentList PresentList = new();
}
