namespace Tivane;

/// <summary>Shows once more the cards with which something is about to happen.</summary>
public sealed class PickedCards : Component
{
    [FromScene] private Template card = null!;
    [FromScene] private SceneObject cardRoot = null!;

    /// <param name="cards">In their order.</param>
    /// <param name="value">What is told of each of them, if anything.</param>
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
