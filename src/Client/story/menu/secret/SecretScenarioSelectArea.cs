using System.Collections;

namespace Tivane;

/// <summary>Area of the menu that shows one card in full size, with the stories that belong to the card.</summary>
public sealed class SecretScenarioSelectArea : Component
{
    [FromScene] private Image cardImage = null!;
    [FromScene] private ScenarioEpisodeList episodes = null!;
    [FromScene] private StandardText cardNameText = null!;

    public IEnumerator SetScenarioArea(SecretScenarioStruct card, IEnumerable<SecretScenarioStruct> stories, Action<string> onEndScenario)
    {
        episodes.Show(card.CardId, stories, onEndScenario);
        cardNameText.SetTextId(card.CardName);
        yield return cardImage.Load(PathHelper.LargeCardIconPath(card.CardId));
    }
}
