using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows a card from an idol's file in large size, with a small figure that wears the card's dress. Two arrows lead to the idol's other unlocked
/// cards.
/// </summary>
public sealed class BookIdolFileCardDetailView : OverHomeView
{
    [FromScene] private BookMiniCharacter bookMiniCharacter = null!;
    [FromScene] private CommonCharacterCard commonCharacterCard = null!;
    [FromScene] private StandardText cardNameText = null!;

    /// <summary>Enlarges the card when the player taps it.</summary>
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

    /// <summary>
    /// Shows the current card. Its picture and the idol's figure load in the background, so that the player can turn to the next card at once.
    /// </summary>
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

    /// <summary>Shows the next or previous unlocked card. The last card is followed by the first.</summary>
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
        /// <summary>Id of the card that is shown first.</summary>
        public string CardId = "";

        /// <summary>All cards of the idol, including locked ones, in the order of her file.</summary>
        public List<BookCardStruct> CardList = [];

        /// <summary>Called whenever a card is shown. That card no longer counts as new, so the caller updates its marks for new cards.</summary>
        public Action? UpdateTabIconAction;

        public override IEnumerator FillSample() => APIService.Instance.SendAsync("book/collect", new BookTopStruct(), books =>
        {
            var shown = books.CardList.ListData.Find(card => card.CardID == CardId) ?? books.CardList.ListData.Find(static card => card.IsUnlocked)!;
            (CardId, CardList) = (shown.CardID, books.CardList.ListData.FindAll(card => card.CharacterId == shown.CharacterId));
        });
    }
}
