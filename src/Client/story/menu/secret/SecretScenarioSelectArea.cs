using System.Collections;

namespace Tivane;

/// <summary>A card in its full size, with the moment that it shows.</summary>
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
