namespace Tivane;

/// <summary>A card's place in an idol's file, in one of the card's forms.</summary>
public sealed class BookCardObject : Component
{
    [FromScene] private Image image = null!;

    /// <summary>Around the card, and in its place until the player has had it.</summary>
    [FromScene] private SceneObject unlockedObject = null!, lockedObject = null!;
    [FromScene] private SceneObject newIcon = null!;
    private BookCardStruct card = new();
    private Action<BookCardObject>? openViewAction;

    /// <summary>Ends when the picture is there, or can't be had.</summary>
    public Step Loading { get; private set; } = null!;

    public string CardId => card.CardID;

    public bool IsUnlocked => card.IsUnlocked;

    /// <summary>Called once, before the tile is seen.</summary>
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
