namespace Tivane;

/// <summary>Request to switch an enhanced card's picture between its normal and its enhanced form.</summary>
public sealed class CardImageChangeStruct : BaseStruct
{
    public string UserCardId = "";

    public CardImageChangeStruct() { }

    public CardImageChangeStruct(string userCardId) => UserCardId = userCardId;

    public override string Key => UserCardId;
}
