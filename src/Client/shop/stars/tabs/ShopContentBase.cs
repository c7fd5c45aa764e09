using System.Collections;

namespace Tivane;

/// <summary>The page of a tab, with a row for each of its goods.</summary>
public abstract class ShopContentBase : Component
{
    [FromScene] protected SceneObject itemListContainer = null!;

    /// <summary>A <see cref="ShopListItemBase"/>.</summary>
    [FromScene] private Template listItem = null!;

    /// <summary>The last that has arrived.</summary>
    protected static ShopStruct Shop => UserService.Instance.StructCache.Get<ShopStruct>()!;

    protected Action<int> OpenShopTab { get; private set; } = static _ => { };

    /// <param name="openShopTab">Shows another tab, by its number.</param>
    public void OnInitialization(Action<int> openShopTab) => OpenShopTab = openShopTab;

    /// <summary>The page has come to the front, with its list.</summary>
    public abstract IEnumerator OnShow();

    public abstract void CreateList();

    protected void CreateList<T>(BaseList<T> goods, Action<T> onPurchase) where T : ShopGoodsBaseStruct
    {
        itemListContainer.DestroyChildren();
        foreach (var item in goods.ListData.OrderBy(static item => item.DisplayOrder))
            listItem.Create<ShopListItemBase>(itemListContainer, row => row.SetItem(item, () => onPurchase(item)));
    }
}
