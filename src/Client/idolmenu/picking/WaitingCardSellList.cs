namespace Tivane;

/// <summary>Part of a request: a card of the waiting room that is withdrawn for medals.</summary>
public sealed class WaitingCardSellStruct : BaseStruct
{
    public string UserCardId = "";

    public WaitingCardSellStruct() { }

    public WaitingCardSellStruct(string userCardId) => UserCardId = userCardId;
}

public sealed class WaitingCardSellList : BaseList<WaitingCardSellStruct>;
