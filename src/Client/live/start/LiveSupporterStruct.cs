namespace Tivane;

/// <summary>The card of another player that supports the player's deck in a live.</summary>
public class LiveSupporterStruct : BaseStruct
{
    public string CardId = "";
    public AttributeType Attribute;

    /// <summary>The card's strength in rock. Pops and Ballade are those in the other two kinds of music.</summary>
    public int Rock;
    public int Pops;
    public int Ballade;

    /// <summary>Has no effect: of the supporter's card, only the leader skill acts in a live.</summary>
    public LiveSkillStruct? LiveCardSkill;
    public LiveSkillStruct? LiveLearderSkill;
    public string SupportSkillVoiceId = "";
    public bool IsFriend;
}
