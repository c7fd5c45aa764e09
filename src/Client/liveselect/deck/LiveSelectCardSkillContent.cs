/*
 * Fills one skill row in three variants, for the deck's leader, the supporter and a single card,
 * which differ in category text and source of the skill. All of them go through the private Show.
 */
namespace Tivane;

/// <summary>A row that shows name and description of a skill which is active during the song.</summary>
public sealed class LiveSelectCardSkillContent : Component
{
    [FromScene] private StandardText skillCategoryText = null!, skillNameText = null!, skillDescriptionText = null!;
    [FromScene] private SceneObject underLineObject = null!;

    public void SetLeaderSkillText(UserCardStruct card) => Show("LiveSelectDeck007", card.LeaderSkillName, card.LeaderSkillDescription, isLast: false);

    public void SetFrindSkillText(SupportSelectSupporterStruct supporter) =>
        Show("LiveSelectDeck008", supporter.LeaderSkillName, supporter.LeaderSkillDescription, isLast: false);

    public void SetCardSkillText(UserCardStruct card, bool isLast) => Show("LiveSelectDeck025", card.CardSkillName, card.CardSkillDescription, isLast);

    /// <summary>
    /// Name and description are text ids like the category, not text ready for display.
    /// </summary>
    private void Show(string category, string name, string description, bool isLast)
    {
        (skillCategoryText.TextId, skillNameText.TextId, skillDescriptionText.TextId) = (category, name, description);
        // The line separates a row from the next one, so the last row goes without.
        underLineObject.Active = !isLast;
    }
}
