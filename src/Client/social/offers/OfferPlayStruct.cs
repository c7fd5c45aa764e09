namespace Tivane;

/// <summary>Sends two idols to an offer. The reply tells what they live through there.</summary>
public sealed class OfferPlayStruct(string userOfferId, string characterId1, string characterId2) : BaseStruct
{
    public OfferPlayStruct() : this("", "", "") { }

    public string UserOfferId = userOfferId;
    public string CharacterId1 = characterId1;
    public string CharacterId2 = characterId2;

    /// <summary>The text itself.</summary>
    public string Title = "";
    public ScenarioPlayCommandList CommandList = new();
}

/// <summary>The player has seen it. The reply brings what the offer pays.</summary>
public sealed class OfferPlayFinishStruct(string userOfferId) : BaseStruct
{
    public OfferPlayFinishStruct() : this("") { }

    public string UserOfferId = userOfferId;
    public PresentStruct Present = new();
}
