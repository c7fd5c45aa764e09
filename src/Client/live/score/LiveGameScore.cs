namespace Tivane;

/// <summary>What a judgement is worth: the team's strength, the grade, the combo and an item, cut to whole points at fixed places.</summary>
public sealed class LiveGameScore
{
    /// <summary>A card is stronger in a song of its own attribute.</summary>
    public const float MatchBonus = (100 + ConstList.ATTRIBUTE_UP_PERCENT) / 100f;

    private const int MemberMax = 6;

    /// <summary>By grade.</summary>
    private static readonly float[] resultBonusTable = [0.12f, 0.08f, 0.04f, 0];

    private static readonly ComboBonusAtom[] comboBonusTable =
        [new(0, 1), new(50, 1.1f), new(100, 1.15f), new(200, 1.2f), new(300, 1.25f), new(400, 1.3f), new(1000, 1.3f)];

    private int totalScore;
    private int teamPower;

    /// <summary>Set by an item that raises the score.</summary>
    public float ItemBonus { get; set; } = 1;

    /// <summary>The members in the order of the deck, then the supporter.</summary>
    public List<CharacterParamAtom> CharacterParamList { get; } = new(MemberMax);

    public void Initialize(LiveStartStruct? liveStartStruct, bool editMode)
    {
        if (liveStartStruct?.LiveUserDeck?.LiveUserDeckSlotList is not { } slots)
        {
            if (!editMode) Game.Log.Error("カード情報取得失敗");
            return;
        }
        var attribute = liveStartStruct.LiveMusic?.Attribute ?? AttributeType.None;
        foreach (var slot in slots.ListData) CharacterParamList.Add(new(slot.Rock, slot.Pops, slot.Ballade, slot.Attribute == attribute));
        if (liveStartStruct.LiveSupporter is { } supporter)
            CharacterParamList.Add(new(supporter.Rock, supporter.Pops, supporter.Ballade, supporter.Attribute == attribute));
        teamPower += SumOfMembers();
    }

    /// <summary>The new total after a judgement.</summary>
    /// <param name="grade">What it is worth.</param>
    /// <param name="comboNum">The combo with it.</param>
    public int AddScore(LivePlayerParameter.InsideResultType grade, int comboNum)
    {
        var resultBonus = resultBonusTable[(int)grade];
        if (resultBonus == 0) return totalScore;
        teamPower = SumOfMembers();
        var points = (int)(resultBonus * teamPower);
        totalScore += (int)(points * ComboBonus(comboNum) * ItemBonus);
        return totalScore;
    }

    public int GetTeamPower() => teamPower;

    public void ClearEffect()
    {
        foreach (var member in CharacterParamList) (member.RockEffect, member.PopsEffect, member.BalladeEffect) = (0, 0, 0);
    }

    public void Clear() => (totalScore, teamPower) = (0, 0);

    private static float ComboBonus(int comboNum)
    {
        var bonus = 1f;
        foreach (var row in comboBonusTable)
        {
            if (row.Combo >= comboNum) break;
            bonus = row.Bonus;
        }
        return bonus;
    }

    private int SumOfMembers()
    {
        var sum = 0;
        foreach (var member in CharacterParamList) sum += member.GetNowTotal();
        return sum;
    }

    private readonly record struct ComboBonusAtom(int Combo, float Bonus);

    /// <summary>A member of the team. The effects are those of skills: 0.1 is a tenth more.</summary>
    public sealed class CharacterParamAtom(int rock, int pops, int ballade, bool typeMatch)
    {
        public float RockEffect { get; set; }
        public float PopsEffect { get; set; }
        public float BalladeEffect { get; set; }

        public int GetNowTotal()
        {
            var sum = (int)(rock * (1 + RockEffect)) + (int)(pops * (1 + PopsEffect)) + (int)(ballade * (1 + BalladeEffect));
            return typeMatch ? (int)(sum * MatchBonus) : sum;
        }
    }
}
