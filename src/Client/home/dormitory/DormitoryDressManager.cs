using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows a card that stands for the dresses of an idol in the dormitory. No scene contains this component.</summary>
public sealed class DormitoryDressManager : Component
{
    [FromScene] private CommonCharacterCard characterCard = null!;

    /// <summary>Loads all the player's cards of this idol into the same place, where only the last one remains visible.</summary>
    public void SetDress(DormitoryMiniCharacterStruct figure)
    {
        foreach (var card in UserService.Instance.StructCache.Get<UserCardList>()?.ListData ?? [])
            if (card.CharacterId == figure.CharacterId)
                StartStep(characterCard.LoadCard(card.CardId, CommonCharacterCard.CardType.Small, CommonCharacterCard.CardDecorationType.Frame,
                    isSetNative: true));
    }
}
