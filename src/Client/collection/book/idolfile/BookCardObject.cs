namespace Tivane;

/// <summary>Tile for a card in an idol's file.</summary>
public sealed class BookCardObject : Component
{
    [FromScene] private Image image = null!;

    /// <summary>The first is shown with an unlocked card, the second in place of a card that the player has never owned.</summary>
    [FromScene] private SceneObject unlockedObject = null!, lockedObject = null!;
    [FromScene] private SceneObject newIcon = null!;
    private BookCardStruct card = new();
    private Action<BookCardObject>? openViewAction;

    /// <summary>The step that loads the card's picture. It also ends if the picture is missing.</summary>
    public Step Loading { get; private set; } = null!;

    public string CardId => card.CardID;

    public bool IsUnlocked => card.IsUnlocked;

    /// <summary>
    /// Sets the card that this tile shows. Must be called before the tile becomes active, because <see cref="OnCreate"/> reads the card.
    /// </summary>
    public void SetCard(BookCardStruct card, Action<BookCardObject> openViewAction) => (this.card, this.openViewAction) = (card, openViewAction);

    public void UpdateNewIcon() => newIcon.Active = card.IsNew;

    protected override void OnCreate()
    {
        unlockedObject.Active = IsUnlocked;
        lockedObject.Active = !IsUnlocked;
        Get<StandardButton>()!.Interactable = IsUnlocked;
        UpdateNewIcon();
        Loading = image.Load(PathHelper.MiddleCardIconPath(CardId));
    }

    private void OnCharacterCard() => openViewAction?.Invoke(this);
}
