using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A card of the unit on a player's pass. A long press on it opens the card's details.</summary>
public sealed class PassCard : Component
{
    [FromScene] private Image cardIcon = null!;

    /// <summary>The back of a card, shown until the picture is loaded.</summary>
    [FromScene] private SceneObject back = null!;

    /// <summary>Marks the card of the unit's leader.</summary>
    [FromScene] private SceneObject centerObject = null!;
    private UserCardStruct? cardStruct;

    /// <summary>Whether no picture is being loaded.</summary>
    public bool IsInitialized { get; private set; } = true;

    public void Show(UserCardStruct? card, bool isCenter)
    {
        (cardStruct, IsInitialized) = (card, false);
        back.Active = card is not null;
        StartStep(Load());

        IEnumerator Load()
        {
            if (card is not null) yield return cardIcon.Load(PathHelper.MiddleCardIconPath(card.CardId), Timeouts.Opening);
            centerObject.Active = isCenter;
            IsInitialized = true;
        }
    }

    private void OnLongPress()
    {
        if (cardStruct is not null) ViewService.Instance.AddView(OtherUserCardDetailPopupView.Context.Of(cardStruct));
    }
}
