using System.Collections;

namespace Tivane;

/// <summary>A row in the list of rates: a card of the gacha and the probability of drawing it.</summary>
public sealed class GachaEmissionCardObject : Component
{
    [FromScene] private Image? cardImage;
    [FromScene] private ImageSelector? attributeIcon;
    [FromScene] private StandardText cardNameText = null!, emissionRateText = null!;

    /// <summary>Separator between this row and the next.</summary>
    [FromScene] private SceneObject lineObject = null!;

    public bool IsInitialized { get; private set; }

    public IEnumerator SetEmissionCard(GachaCardProbabilityStruct card)
    {
        cardNameText.SetTextId(card.CardName);
        emissionRateText.SetTextParams(card.Probability);
        if (attributeIcon is not null) attributeIcon.SelectedKey = card.Attribute.ToString();
        if (cardImage is not null) yield return cardImage.Load(PathHelper.SmallCardIconPath(card.CardId));
        IsInitialized = true;
    }

    public void HideLine() => lineObject.Active = false;
}
