namespace Tivane;

/// <summary>A card that holds stories.</summary>
public sealed class SecretScenarioCard : Component
{
    [FromScene] private Image cardIcon = null!;
    [FromScene] private StandardText cardNameText = null!;
    [FromScene] private SceneObject newIcon = null!;
    private SecretScenarioStruct secretScenarioStruct = null!;
    private Action<SecretScenarioStruct>? onClick;

    /// <returns>The loading of its picture.</returns>
    public Step SetScenarioCard(SecretScenarioStruct card, bool isNew, Action<SecretScenarioStruct> onClick)
    {
        (secretScenarioStruct, this.onClick) = (card, onClick);
        cardNameText.SetTextId(card.CardName);
        newIcon.Active = isNew;
        return cardIcon.Load(PathHelper.SmallCardIconPath(card.CardId));
    }

    private void OnClick() => onClick?.Invoke(secretScenarioStruct);
}
