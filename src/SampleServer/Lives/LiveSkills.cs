namespace Tivane.SampleServer;

/// <summary>
/// A row of the table of leader skills, with which a unit's leader helps the whole unit. The ids of a skill's texts contain the skill's id.
/// </summary>
internal sealed class LeaderSkill : INeedsTexts
{
    public string SkillId = "";
    public SkillEffectType Effect;

    /// <summary>Strength of the effect, in ten-thousandths.</summary>
    public int Value;

    IEnumerable<string> INeedsTexts.TextIds => ["LeaderSkillName" + SkillId, "LeaderSkillDescription" + SkillId];
}

/// <summary>Creates the records that describe skills to the client during a live.</summary>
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

    /// <summary>Returns the record of a leader's skill. It works from the beginning of the song to its end.</summary>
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

    /// <summary>
    /// Returns the slots of the unit on which a skill works. Empty for skills that don't raise the score, because they help the player directly.
    /// </summary>
    private static List<int> Targets(SkillEffectType effect, Deck deck) =>
        effect is SkillEffectType.RockScoreUp or SkillEffectType.PopsScoreUp or SkillEffectType.BalladeScoreUp or SkillEffectType.AllScoreUp
            ? [.. Enumerable.Range(1, deck.Cards.Count)]
            : [];

    private static SkillEffectList Effect(SkillEffectType type, int value) =>
        new() { ListData = [new() { EffectType = type, EffectValue = value }] };
}
