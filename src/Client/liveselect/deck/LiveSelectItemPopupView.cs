using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Chooses the items that the player takes on stage, one for each effect.</summary>
public sealed class LiveSelectItemPopupView : FramedPopupView, IViewDidLoadHandler
{
    private readonly List<UserItemStruct> selectedItemList = [];

    /// <summary>One for each effect that items have in a live, from <see cref="ItemEffectType.ScoreUp"/> on.</summary>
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
        /// <summary>Gets what the player has decided on.</summary>
        public Action<List<UserItemStruct>>? OnClose;

        /// <summary>What is chosen so far.</summary>
        public List<UserItemStruct> SelectingItemList = [];
    }
}
