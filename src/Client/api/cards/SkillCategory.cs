namespace Tivane;

/// <summary>What a card's skill does in a live.</summary>
public enum SkillCategory
{
    ScoreUp = 1,
    EnhanceDecision = 2,
    ChangeDecision = 3,
}
