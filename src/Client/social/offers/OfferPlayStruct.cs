namespace Tivane;

/// <summary>Request to send two idols to an offer. The reply contains the story that plays there.</summary>
public sealed class OfferPlayStruct(string userOfferId, string characterId1, string characterId2) : BaseStruct
{
    public OfferPlayStruct() : this("", "", "") { }

    public string UserOfferId = userOfferId;
    public string CharacterId1 = characterId1;
    public string CharacterId2 = characterId2;

    /// <summary>The title as shown to the player, not a text id.</summary>
    public string Title = "";
    public ScenarioPlayCommandList CommandList = new();
}

/// <summary>Reports that the player has seen an offer's story. The reply contains the reward.</summary>
public sealed class OfferPlayFinishStruct(string userOfferId) : BaseStruct
{
    public OfferPlayFinishStruct() : this("") { }

    public string UserOfferId = userOfferId;
    public PresentStruct Present = new();
}
