namespace Tivane;

/// <summary>
/// Calculates the points for each judgement from the team's strength, the grade, the combo and an item. The order of the steps matters, because
/// several of them round down to whole points.
/// </summary>
public sealed class LiveGameScore
{
    /// <summary>Factor for the strength of a card that has the same attribute as the song.</summary>
    public const float MatchBonus = (100 + ConstList.ATTRIBUTE_UP_PERCENT) / 100f;

    private const int MemberMax = 6;

    /// <summary>The share of the team's strength that a judgement gives as points, by grade: perfect, great, good, miss.</summary>
    private static readonly float[] resultBonusTable = [0.12f, 0.08f, 0.04f, 0];

    /// <summary>Factors for the points. The factor of a row is used when the combo is greater than the row's number.</summary>
    private static readonly ComboBonusAtom[] comboBonusTable =
        [new(0, 1), new(50, 1.1f), new(100, 1.15f), new(200, 1.2f), new(300, 1.25f), new(400, 1.3f), new(1000, 1.3f)];

    private int totalScore;
    private int teamPower;

    /// <summary>Factor for all points, from an item that raises the score; 1 without such an item.</summary>
    public float ItemBonus { get; set; } = 1;

    /// <summary>The members of the team in the order of the deck, and then the supporter.</summary>
    public List<CharacterParamAtom> CharacterParamList { get; } = new(MemberMax);

    public void Initialize(LiveStartStruct? liveStartStruct, bool editMode)
    {
        if (liveStartStruct?.LiveUserDeck?.LiveUserDeckSlotList is not { } slots)
        {
            // "Failed to get the card data."
            if (!editMode) Game.Log.Error("カード情報取得失敗");
            return;
        }
        var attribute = liveStartStruct.LiveMusic?.Attribute ?? AttributeType.None;
        foreach (var slot in slots.ListData) CharacterParamList.Add(new(slot.Rock, slot.Pops, slot.Ballade, slot.Attribute == attribute));
        if (liveStartStruct.LiveSupporter is { } supporter)
            CharacterParamList.Add(new(supporter.Rock, supporter.Pops, supporter.Ballade, supporter.Attribute == attribute));
        teamPower += SumOfMembers();
    }

    /// <summary>Adds the points for a judgement and returns the new total.</summary>
    /// <param name="comboNum">The combo, including this judgement.</param>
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

    /// <summary>Removes the effects of all skills from the strengths of the cards.</summary>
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

    /// <summary>
    /// A member of the team, with a strength in each of the three kinds of music. Skills raise the strengths by the effects: 0.1 adds a tenth.
    /// </summary>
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
