/*
 * Shows the cards that the opener passes in the context, with their count, and runs the opener's
 * callback on confirmation.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks the player to confirm which copies of the card the enhancement uses up.</summary>
public sealed class IdolMenuTrainingEnhanceConfirmPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private StandardText countText = null!;
    [FromScene] private PickedCards cards = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        cards.Show(context.Cards, IdolMenuSortView.SortType.Level);
        countText.SetTextParams(context.Cards.Count);
        yield break;
    }

    private void OnDecide()
    {
        // Without this check, a second press while the pop-up closes would invoke the callback
        // again.
        if (IsClosing) return;
        context.StartEnhance?.Invoke();
        Close();
    }

    public sealed class Context : TivaneViewContext
    {
        public List<UserCardBaseStruct> Cards = [];
        /// <summary>
        /// Receives no cards, so the opener must capture the list itself, as the picker's lambda
        /// does.
        /// </summary>
        public Action? StartEnhance;

        /// <summary>
        /// TakeLast keeps the list's order and gives fewer than two cards if the player owns fewer.
        /// </summary>
        public override IEnumerator FillSample() =>
            APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), cards => Cards = [.. cards.ListData.TakeLast(2)]);
    }
}
