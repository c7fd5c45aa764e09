using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks the player to confirm the new favourite card.</summary>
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
        // The picture loads in the background, so that the player can answer before it is there.
        StartStep(cardImage.LoadCard(card.CardId, CommonCharacterCard.CardType.Large, CommonCharacterCard.CardDecorationType.Frame, isSetNative: false));
    }

    private void OnYes() => APIHelper.SendOrShowRefusal("favorite/set", new FavoriteUpdateStruct { UserCardId = context.DetailCard!.UserCardId }, _ =>
    {
        context.ChangeFavoriteAction?.Invoke();
        Close();
    });

    public sealed class Context : TivaneViewContext
    {
        public UserCardStruct? DetailCard;

        /// <summary>Called after the server has made the card the favourite.</summary>
        public Action? ChangeFavoriteAction;

        public override IEnumerator FillSample() => APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), cards => DetailCard = cards.ListData[0]);
    }
}
