using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Tells the player that the card list is full, and offers to open the card list to trade in cards for medals.</summary>
public sealed class CardMaxConfirmPopupView : FramedPopupView, IViewDidAddHandler
{
    private Context context = new();

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        yield break;
    }

    private void OnDecide() => Close(() =>
    {
        context.OnDecide?.Invoke();
        ViewService.Instance.ChangeView(new IdolMenuCardListView.Context { IsWithdrawal = true });
    });

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Called when the player accepts, before the card list opens.</summary>
        public Action? OnDecide;
    }
}
