namespace Tivane;

/// <summary>Asks for an enhanced card to be shown in its other form.</summary>
public sealed class CardImageChangeStruct : BaseStruct
{
    public string UserCardId = "";

    public CardImageChangeStruct() { }

    public CardImageChangeStruct(string userCardId) => UserCardId = userCardId;

    public override string Key => UserCardId;
}
