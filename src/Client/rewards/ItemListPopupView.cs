using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The bag with all that the player owns, a page for each kind.</summary>
public sealed class ItemListPopupView : FramedPopupView, IViewDidAddHandler
{
    [FromScene] private TabGroup tabGroup = null!;
    [FromScene] private ItemListContent[] contents = [];

    /// <summary>Nothing is seen of them before one is chosen.</summary>
    [FromScene] private CanvasGroup pages = null!;

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        var items = new UserItemList();
        yield return APIHelper.SendOrFindCacheAsync("item/collect", items, list => items = list);
        foreach (var content in contents) content.CreateItemObject(items);
        while (!Array.TrueForAll(contents, static content => content.IsInitilized)) yield return null;
        OnChangeTab(tabGroup.SelectedIndex);
        pages.Alpha = 1;
    }

    private void OnChangeTab(int index)
    {
        for (var i = 0; i < contents.Length; i++) contents[i].Object.Active = i == index;
    }

    public sealed class Context : TivaneViewContext;
}
