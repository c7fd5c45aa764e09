namespace Tivane;

/// <summary>A job for two idols. The one with the id "0" is still to come.</summary>
public sealed class OfferStruct : BaseStruct
{
    public string UserOfferId = "";

    /// <summary>The idols who may take it.</summary>
    public List<string> CharacterIdList = [];
    public OfferType Type;

    /// <summary>A text id.</summary>
    public string Title = "";

    /// <summary>The player has not looked at it yet.</summary>
    public bool IsNew;

    /// <summary>Seconds until it comes.</summary>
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
