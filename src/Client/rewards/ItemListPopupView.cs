using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The player's inventory: all owned items, with a tab page for each category.</summary>
public sealed class ItemListPopupView : FramedPopupView, IViewDidAddHandler
{
    [FromScene] private TabGroup tabGroup = null!;
    [FromScene] private ItemListContent[] contents = [];

    /// <summary>
    /// Contains all tab pages. Transparent until all items are loaded and the selected page is chosen, so that the pages never show on top of each
    /// other.
    /// </summary>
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
