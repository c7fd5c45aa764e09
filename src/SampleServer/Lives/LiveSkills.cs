namespace Tivane.SampleServer;

/// <summary>A row of what a unit's leader does for it. Its texts are found by its id.</summary>
internal sealed class LeaderSkill : INeedsTexts
{
    public string SkillId = "";
    public SkillEffectType Effect;
    public int Value;

    IEnumerable<string> INeedsTexts.TextIds => ["LeaderSkillName" + SkillId, "LeaderSkillDescription" + SkillId];
}

/// <summary>Skills as a live is told of them.</summary>
internal static class LiveSkills
{
    public static LiveSkillStruct Show(TrainedCard card, Deck deck) => new()
    {
        SkillId = card.Skill.SkillId,
        SkillName = "SkillName" + card.Skill.SkillId,
        SkillDescription = card.SkillDescription,
        Rate = card.Skill.RateAt(card.SkillLevel),
        TargetSlotIds = Targets(card.Skill.Effect, deck),
        EffectList = Effect(card.Skill.Effect, card.Skill.Value),
        Invocation = new() { Timing = card.Skill.Begin, TimingValue = card.Skill.BeginValue },
        Termination = new() { Timing = card.Skill.End, TimingValue = card.Skill.EndValue },
    };

    /// <summary>A leader's skill begins before the song and never ends.</summary>
    public static LiveSkillStruct ShowLeader(LeaderSkill skill, Deck deck) => new()
    {
        SkillId = skill.SkillId,
        SkillName = "LeaderSkillName" + skill.SkillId,
        SkillDescription = "LeaderSkillDescription" + skill.SkillId,
        Rate = ConstList.MAX_PROBAVILITY,
        TargetSlotIds = Targets(skill.Effect, deck),
        EffectList = Effect(skill.Effect, skill.Value),
        Invocation = new() { Timing = SkillInvocationType.Music },
        Termination = new(),
    };

    /// <summary>What raises the score is for the whole unit; all else is for the player.</summary>
    private static List<int> Targets(SkillEffectType effect, Deck deck) =>
        effect is SkillEffectType.RockScoreUp or SkillEffectType.PopsScoreUp or SkillEffectType.BalladeScoreUp or SkillEffectType.AllScoreUp
            ? [.. Enumerable.Range(1, deck.Cards.Count)]
            : [];

    private static SkillEffectList Effect(SkillEffectType type, int value) =>
        new() { ListData = [new() { EffectType = type, EffectValue = value }] };
}
