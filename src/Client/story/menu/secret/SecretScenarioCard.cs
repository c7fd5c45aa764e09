namespace Tivane;

/// <summary>Button with a card's picture. It opens the stories that belong to the card.</summary>
public sealed class SecretScenarioCard : ScenarioGroupButton<SecretScenarioStruct>
{
    [FromScene] private StandardText cardNameText = null!;

    public Step SetScenarioCard(IReadOnlyList<SecretScenarioStruct> stories, Action<SecretScenarioStruct> onClick)
    {
        cardNameText.SetTextId(stories[0].CardName);
        return SetGroup(stories[0], stories.Any(static story => story.IsNew), PathHelper.SmallCardIconPath(stories[0].CardId), onClick);
    }
}
