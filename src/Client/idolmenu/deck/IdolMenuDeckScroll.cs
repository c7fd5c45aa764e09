namespace Tivane;

/// <summary>Turns the pages of the decks, and tells who shows what belongs to them.</summary>
public sealed class IdolMenuDeckScroll : FlickScroller
{
    private Action? changeNextDeck, changePrevDeck;

    /// <summary>No page turns while the one in place is still being set up, or another deck would be shown than the one that is named.</summary>
    public bool IsHeld { get; set; }

    public void Initialize(Action changeNextDeck, Action changePrevDeck)
    {
        (this.changeNextDeck, this.changePrevDeck) = (changeNextDeck, changePrevDeck);
        Initialize();
    }

    public override void ScrollNext()
    {
        if (IsHeld || !isCompleteScroll || changeNextDeck is null) return;
        base.ScrollNext();
        changeNextDeck();
    }

    public override void ScrollPrev()
    {
        if (IsHeld || !isCompleteScroll || changePrevDeck is null) return;
        base.ScrollPrev();
        changePrevDeck();
    }
}
