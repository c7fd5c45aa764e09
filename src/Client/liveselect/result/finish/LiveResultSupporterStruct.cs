namespace Tivane;

/// <summary>The player who helped in the song and to whom the player can send a friend request.</summary>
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
