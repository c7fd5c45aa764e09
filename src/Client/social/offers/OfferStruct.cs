namespace Tivane;

/// <summary>A job offer for two idols. The one with the id "0" is a placeholder for the next offer, which hasn't arrived yet.</summary>
public sealed class OfferStruct : BaseStruct
{
    public string UserOfferId = "";

    /// <summary>Ids of the invited idols, of whom the player sends two.</summary>
    public List<string> CharacterIdList = [];
    public OfferType Type;

    /// <summary>A text id.</summary>
    public string Title = "";

    /// <summary>Whether the player hasn't seen the offer yet.</summary>
    public bool IsNew;

    /// <summary>Seconds until the offer arrives. Only set in the placeholder for the next offer.</summary>
    public int WaitingTime;

    public override string Key => UserOfferId;
}

public sealed class OfferList : BaseList<OfferStruct>;

public enum OfferType
{
    None = 0,
    Interview = 1,
    Performance = 2,
    Event = 3,
}
