namespace Tivane;

/// <summary>The player's decks as an endless list of pages.</summary>
public sealed class LiveSelectDeckScroller : FlickScroller
{
    /// <summary>Raised when the page of a deck has come into place. Passes that deck.</summary>
    public event Action<UserDeckStruct>? OnChangeDeck;

    public override void Initialize()
    {
        base.Initialize();
        UpdateDeckInformation();
    }

    /// <summary>Selects a deck at once, without an animation. If there is no deck with this index, the last one is selected.</summary>
    public void MoveJustSelectedDeck(int deckIndex)
    {
        var count = defaultContentList.Count;
        var page = defaultContentList.FindIndex(cell => DeckOf(cell).DeckIndex == deckIndex);
        if (page >= 0) OnSelectIndicatorPosition(page);
        else page = count - 1;
        // The endless list scrolls in the shorter direction: forward by a negative number of pages, back by a positive one.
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
