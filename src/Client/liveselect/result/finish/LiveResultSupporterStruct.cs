namespace Tivane;

/// <summary>Another player, who lent a card for the song and to whom a friend request can be sent.</summary>
public sealed class LiveResultSupporterStruct : BaseStruct
{
    public string PlayerId = "";
    public int Rank;
    public string CardId = "";
    public string Nickname = "";
    public string Comment = "";
    public AttributeType Attribute;
    public int Rock;
    public int Pops;
    public int Ballade;

    /// <summary>A text id, like the description.</summary>
    public string LeaderSkillName = "";
    public string LeaderSkillDescription = "";
}
