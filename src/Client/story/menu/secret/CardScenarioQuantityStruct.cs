namespace Tivane;

/// <summary>How many stories of a card are open. Servers may tell of it beside the stories.</summary>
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
