using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// A card of an idol's file as large as it can be, with her small figure in its dress, and the way through all others that the player has had.
/// </summary>
public sealed class BookIdolFileCardDetailView : OverHomeView
{
    [FromScene] private BookMiniCharacter bookMiniCharacter = null!;
    [FromScene] private CommonCharacterCard commonCharacterCard = null!;
    [FromScene] private StandardText cardNameText = null!;

    /// <summary>Moves the card and its shadow.</summary>
    [FromScene] private IdolMenuCardScale cardScale = null!;
    [FromScene] private IdolColor background = null!;
    private Context context = new();
    private int index;
    private Step? figure;

    private BookCardStruct Card => context.CardList[index];

    protected override IEnumerator Fill(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        index = Math.Max(0, context.CardList.FindIndex(card => card.CardID == context.CardId));
        if (context.CardList.Count == 0) yield break;
        cardScale.SetCard(isShowOnly: false,
            (type, decoration, isSetNative) => StartStep(commonCharacterCard.LoadCard(Card.CardID, type, decoration, isSetNative)));
        background.Show(int.Parse(Card.CharacterId, CultureInfo.InvariantCulture));
        Show();
    }

    protected override void OnClickBackButton()
    {
        // A card that is looked at closely is put back first.
        if (cardScale.Display != IdolMenuCardScale.DisplayType.None) cardScale.PutBack();
        else base.OnClickBackButton();
    }

    /// <summary>Picture and figure come when they are there: the player may turn to the next card at once.</summary>
    private void Show()
    {
        cardNameText.SetTextId(Card.CardName);
        Card.IsNew = false;
        context.UpdateTabIconAction?.Invoke();
        figure?.Stop();
        figure = StartStep(bookMiniCharacter.SetUpCharacter(Card.DressId));
        StartStep(commonCharacterCard.LoadCard(Card.CardID, CommonCharacterCard.CardType.Large, CommonCharacterCard.CardDecorationType.Frame,
            isSetNative: false));
    }

    private void OnNextPager() => Turn(1);

    private void OnPrevPager() => Turn(-1);

    /// <summary>To the next card that the player has had; behind the last one comes the first.</summary>
    private void Turn(int direction)
    {
        var cards = context.CardList;
        if (!cards.Exists(static card => card.IsUnlocked)) return;
        do index = (index + direction + cards.Count) % cards.Count;
        while (!Card.IsUnlocked);
        Show();
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>The one that is seen first.</summary>
        public string CardId = "";

        /// <summary>All of hers, in the order of her file.</summary>
        public List<BookCardStruct> CardList = [];

        /// <summary>A card has been shown, and is no longer new.</summary>
        public Action? UpdateTabIconAction;

        public override IEnumerator FillSample() => APIService.Instance.SendAsync("book/collect", new BookTopStruct(), books =>
        {
            var shown = books.CardList.ListData.Find(card => card.CardID == CardId) ?? books.CardList.ListData.Find(static card => card.IsUnlocked)!;
            (CardId, CardList) = (shown.CardID, books.CardList.ListData.FindAll(card => card.CharacterId == shown.CharacterId));
        });
    }
}
