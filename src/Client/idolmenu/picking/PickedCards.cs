namespace Tivane;

/// <summary>Shows the picked cards in a pop-up that asks the player to confirm. The cards can't be tapped.</summary>
public sealed class PickedCards : Component
{
    [FromScene] private Template card = null!;
    [FromScene] private SceneObject cardRoot = null!;

    /// <param name="value">Value that is shown below each card. Null shows none.</param>
    public void Show(List<UserCardBaseStruct> cards, IdolMenuSortView.SortType? value = null)
    {
        foreach (var picked in cards)
        {
            var cell = card.Create<IdolMenuCardData>(cardRoot);
            cell.SetCardData(picked, isLeader: false, onClick: null, onLongClick: null, isChangeable: false);
            if (value is { } shown) cell.SetCardValue(shown);
            cell.Get<StandardButton>()!.Enabled = false;
        }
    }
}
