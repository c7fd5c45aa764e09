namespace Tivane;

/// <summary>Another player's card. All but the ids of card and character are text ids.</summary>
public sealed class OtherUserCardDetailPopupView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public string HeaderTextId = "";
        public string CharacterId = "";
        public string CardId = "";
        public string CardName = "";
        public string LeaderSkillName = "";
        public string LeaderSkillDescription = "";
        public string CardSkillName = "";
        public string CardSkillDescription = "";
        public int CardSkillLevel;
        public int Rock;
        public int Pops;
        public int Ballade;
        public bool IsShowCardSkill;
    }
}
