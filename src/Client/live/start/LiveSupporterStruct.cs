namespace Tivane;

/// <summary>The card of another player that supports the player's deck in a live.</summary>
public class LiveSupporterStruct : BaseStruct
{
    public string CardId = "";
    public AttributeType Attribute;
    public int Rock;
    public int Pops;
    public int Ballade;
    public LiveSkillStruct? LiveCardSkill;
    public LiveSkillStruct? LiveLearderSkill;
    public string SupportSkillVoiceId = "";
    public bool IsFriend;
}
