/*
 * Builds one tile for each card of the selected idol and opens the detail view from an unlocked
 * tile. Both screens share the same card records, so a card seen there loses its mark here through
 * UpdateCards.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

public sealed partial class BookIdolFileView
{
    [FromScene] private Template cardAlbumBtnObject = null!;
    [FromScene] private SceneObject contentTrans = null!;
    [FromScene] private ScrollView cardListScrollRect = null!;
    private List<BookCardStruct> cardsOfIdol = [];
    private List<BookCardObject> cardObjectList = [];

    private IEnumerator SetCardAlbum()
    {
        contentTrans.DestroyChildren();
        cardsOfIdol = context.CardList.FindAll(card => card.CharacterId == SelectedKey);
        // SetCard runs in the creation callback because the tile's OnCreate reads the card and
        // starts Loading, which the wait below collects.
        cardObjectList = cardsOfIdol.ConvertAll(card => cardAlbumBtnObject.Create<BookCardObject>(contentTrans, tile => tile.SetCard(card, OnCard)));
        cardListScrollRect.VerticalPosition = 1;
        yield return Timeouts.WaitFor(cardObjectList.ConvertAll(static tile => tile.Loading), SecondsLeft);
    }

    private void OnCard(BookCardObject tile)
    {
        if (tile.IsUnlocked) StartStep(OpenCardDetailView(tile));
    }

    private IEnumerator OpenCardDetailView(BookCardObject tile)
    {
        // Input stays locked until AddView has finished.
        using var input = InputService.Instance.ScopeLock();
        yield return ViewService.Instance.AddView(
            new BookIdolFileCardDetailView.Context { CardId = tile.CardId, CardList = cardsOfIdol, UpdateTabIconAction = UpdateCards });
    }

    /// <summary>
    /// Refreshes all tiles, because the arrows in the detail view can reach cards other than the
    /// tapped one.
    /// </summary>
    private void UpdateCards()
    {
        foreach (var tile in cardObjectList) tile.UpdateNewIcon();
        UpdateTabIcon();
    }
}
