using System.Collections;

namespace Tivane;

/// <summary>Base of the pages in <see cref="ShopView"/>. A page belongs to a tab and lists goods, one per row.</summary>
public abstract class ShopContentBase : Component
{
    [FromScene] protected SceneObject itemListContainer = null!;

    /// <summary>Template of a row, with a <see cref="ShopListItemBase"/>.</summary>
    [FromScene] private Template listItem = null!;

    /// <summary>The shop's goods and limits, as last sent by the server.</summary>
    protected static ShopStruct Shop => UserService.Instance.StructCache.Get<ShopStruct>()!;

    protected Action<int> OpenShopTab { get; private set; } = static _ => { };

    /// <param name="openShopTab">Opens the tab with the given number.</param>
    public void OnInitialization(Action<int> openShopTab) => OpenShopTab = openShopTab;

    /// <summary>Called when the page is opened, after its list has been created.</summary>
    public abstract IEnumerator OnShow();

    public abstract void CreateList();

    protected void CreateList<T>(BaseList<T> goods, Action<T> onPurchase) where T : ShopGoodsBaseStruct
    {
        itemListContainer.DestroyChildren();
        foreach (var item in goods.ListData.OrderBy(static item => item.DisplayOrder))
            listItem.Create<ShopListItemBase>(itemListContainer, row => row.SetItem(item, () => onPurchase(item)));
    }
}
