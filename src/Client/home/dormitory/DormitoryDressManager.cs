using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows what an idol of the dormitory has to wear: the cards that brought it.</summary>
public sealed class DormitoryDressManager : Component
{
    [FromScene] private CommonCharacterCard characterCard = null!;

    /// <summary>The player's last card of her stays.</summary>
    public void SetDress(DormitoryMiniCharacterStruct figure)
    {
        foreach (var card in UserService.Instance.StructCache.Get<UserCardList>()?.ListData ?? [])
            if (card.CharacterId == figure.CharacterId)
                StartStep(characterCard.LoadCard(card.CardId, CommonCharacterCard.CardType.Small, CommonCharacterCard.CardDecorationType.Frame,
                    isSetNative: true));
    }
}
