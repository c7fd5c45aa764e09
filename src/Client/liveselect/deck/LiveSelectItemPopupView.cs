using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up in which the player selects the items to use during the song: at most one for each item effect.</summary>
public sealed class LiveSelectItemPopupView : FramedPopupView, IViewDidLoadHandler
{
    private readonly List<UserItemStruct> selectedItemList = [];

    /// <summary>The groups of items with the same effect, in the order of the enum, starting with <see cref="ItemEffectType.ScoreUp"/>.</summary>
    [FromScene] private LiveSelectItemSlots[] itemSlots = [];
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        UserItemList items = new();
        yield return APIHelper.SendOrFindCacheAsync("item/collect", items, list => items = list);
        for (var i = 0; i < itemSlots.Length; i++)
            yield return itemSlots[i].SetSlots(items.ListData.FindAll(
                item => item.Category == ItemCategory.Live && item.EffectType == ItemEffectType.ScoreUp + i),
                context.SelectingItemList, selectedItemList.Add, item => selectedItemList.Remove(item));
    }

    private void OnDecide()
    {
        if (IsClosing) return;
        context.OnClose?.Invoke(selectedItemList);
        Close();
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Called with the selected items when the player confirms the selection.</summary>
        public Action<List<UserItemStruct>>? OnClose;

        /// <summary>The items that were selected before the pop-up was opened.</summary>
        public List<UserItemStruct> SelectingItemList = [];
    }
}
