namespace Tivane;

/// <summary>What the skill of a card affects during a song: the score, or how the player's taps are judged ("decision").</summary>
public enum SkillCategory
{
    ScoreUp = 1,
    EnhanceDecision = 2,
    ChangeDecision = 3,
}
