namespace Tivane;

/// <summary>Number of unlocked stories of a card. Servers may send it together with the list of stories; no screen shows it.</summary>
public sealed class CardScenarioQuantityStruct : BaseStruct
{
    public string CardId = "";
    public int Quantity;
    public int MaxQuantity;

    public CardScenarioQuantityStruct()
    {
    }

    public CardScenarioQuantityStruct(string cardId) => CardId = cardId;

    public override string Key => CardId;
}
