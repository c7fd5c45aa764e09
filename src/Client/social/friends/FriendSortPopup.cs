using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lets the player choose by what the friend list is sorted. The choice takes effect when the pop-up closes.</summary>
public sealed class FriendSortPopup : FramedPopupView, IViewDidAddHandler
{
    [FromScene] private TabGroup tabGroup = null!;
    private Context context = new();

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        tabGroup.SelectedIndex = context.SelectedIndex;
        yield break;
    }

    private void OnClickCloseButton()
    {
        if (!IsClosing) context.CloseAction?.Invoke(tabGroup.SelectedIndex);
        Close();
    }

    public sealed class Context : TivaneViewContext
    {
        public int SelectedIndex;
        public Action<int>? CloseAction;
    }
}
