namespace Tivane;

/// <summary>A card that holds stories.</summary>
public sealed class SecretScenarioCard : ScenarioGroupButton<SecretScenarioStruct>
{
    [FromScene] private StandardText cardNameText = null!;

    protected override string PicturePath(SecretScenarioStruct story) => PathHelper.SmallCardIconPath(story.CardId);

    protected override void Show(SecretScenarioStruct story) => cardNameText.SetTextId(story.CardName);
}
