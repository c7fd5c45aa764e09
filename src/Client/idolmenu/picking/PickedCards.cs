namespace Tivane;

/// <summary>Shows once more the cards with which something is about to happen.</summary>
public sealed class PickedCards : Component
{
    [FromScene] private Template card = null!;
    [FromScene] private SceneObject cardRoot = null!;

    public void Show(List<UserCardBaseStruct> cards)
    {
        foreach (var picked in cards)
        {
            var cell = card.Create<IdolMenuCardData>(cardRoot);
            cell.SetCardData(picked, isLeader: false, onClick: null, onLongClick: null, isChangeable: false);
            cell.Get<StandardButton>()!.Enabled = false;
        }
    }
}
