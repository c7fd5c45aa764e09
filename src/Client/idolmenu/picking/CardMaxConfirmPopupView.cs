using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Tells that there is no room for another card, and leads to those that can go.</summary>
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
        /// <summary>Called before the player is led to his cards.</summary>
        public Action? OnDecide;
    }
}
