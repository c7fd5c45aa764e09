namespace Tivane;

/// <summary>The player's decks, page by page.</summary>
public sealed class LiveSelectDeckScroller : FlickScroller
{
    /// <summary>Gets the deck that has come into place.</summary>
    public event Action<UserDeckStruct>? OnChangeDeck;

    public override void Initialize()
    {
        base.Initialize();
        UpdateDeckInformation();
    }

    /// <summary>Has a deck in place at once, by the shorter way round; the last one when there is no such deck.</summary>
    public void MoveJustSelectedDeck(int deckIndex)
    {
        var count = defaultContentList.Count;
        var page = defaultContentList.FindIndex(cell => DeckOf(cell).DeckIndex == deckIndex);
        if (page >= 0) OnSelectIndicatorPosition(page);
        else page = count - 1;
        ScrollSelectMoment(page < MathF.Round(count * 0.5f) ? -page : count - page);
        OnScroll();
    }

    protected override void OnEndScroll() => UpdateDeckInformation();

    private void UpdateDeckInformation()
    {
        if (defaultContentList.Count > 0) OnChangeDeck?.Invoke(DeckOf(defaultContentList[selectedIndex]));
    }

    private static UserDeckStruct DeckOf(Transform cell) => cell.Object.Get<LiveSelectDeckObject>()!.DeckStruct;
}
