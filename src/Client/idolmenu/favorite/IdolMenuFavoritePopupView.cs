using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks whether a card is to be the favourite.</summary>
public sealed class IdolMenuFavoritePopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private CommonCharacterCard cardImage = null!;
    [FromScene] private StandardText nameText = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        if (context.DetailCard is not { } card) yield break;
        nameText.SetTextId(card.CardName);
        // Nobody waits for her picture before he can answer.
        StartStep(cardImage.LoadCard(card.CardId, CommonCharacterCard.CardType.Large, CommonCharacterCard.CardDecorationType.Frame, isSetNative: false));
    }

    private void OnYes() => APIHelper.SendAgreed("favorite/set", new FavoriteUpdateStruct { UserCardId = context.DetailCard!.UserCardId }, _ =>
    {
        context.ChangeFavoriteAction?.Invoke();
        Close();
    });

    public sealed class Context : TivaneViewContext
    {
        public UserCardStruct? DetailCard;

        /// <summary>Called when she has become the favourite.</summary>
        public Action? ChangeFavoriteAction;

        public override IEnumerator FillSample() => APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), cards => DetailCard = cards.ListData[0]);
    }
}
