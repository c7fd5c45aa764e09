namespace Tivane;

/// <summary>Turns the pages of the decks, and notifies the deck manager by a callback, so that it shows the new deck's name and values.</summary>
public sealed class IdolMenuDeckScroll : FlickScroller
{
    private Action? changeNextDeck, changePrevDeck;

    /// <summary>
    /// Whether page turns are blocked. They are while a deck loads; otherwise the page and the name and values beside it could belong to different
    /// decks.
    /// </summary>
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
