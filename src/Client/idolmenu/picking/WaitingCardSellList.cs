namespace Tivane;

/// <summary>A card that is given up, from the waiting room.</summary>
public sealed class WaitingCardSellStruct : BaseStruct
{
    public string UserCardId = "";

    public WaitingCardSellStruct() { }

    public WaitingCardSellStruct(string userCardId) => UserCardId = userCardId;
}

public sealed class WaitingCardSellList : BaseList<WaitingCardSellStruct>;
