namespace Tivane;

/// <summary>A medal shop's entry in the curved list of shops.</summary>
public sealed class ShopSelectObject : CurveCell
{
    [FromScene] private StandardText shopName = null!;

    /// <summary>Icon of the shop, selected by the name of its <see cref="MedalShopType"/>.</summary>
    [FromScene] private ImageSelector shopIcon = null!;
    [FromScene] private SceneObject newIcon = null!, limitedIcon = null!;
    private Action<ShopSelectObject>? onClick;
    private List<MedalShopGoodsStruct> itemList = [];

    /// <summary>Whether the player has selected this shop since the screen opened. Then the "new" badge stays hidden.</summary>
    private bool isChecked;

    public int Index { get; private set; }

    public MedalShopStruct Shop { get; private set; } = new();

    public string ShopName => shopName.Text;

    public void SetShop(MedalShopStruct shop, List<MedalShopGoodsStruct>? itemList, int index, Action<ShopSelectObject> onClick)
    {
        (Shop, this.itemList, Index, this.onClick) = (shop, itemList ?? [], index, onClick);
        shopName.SetTextId(shop.Name);
        shopIcon.SelectedKey = shop.Type.ToString();
        SetLabel();
    }

    public void Check()
    {
        isChecked = true;
        SetLabel();
    }

    /// <summary>Updates the badges: shops that are only open for a limited time show "limited", all others "new" if they have new goods.</summary>
    private void SetLabel()
    {
        limitedIcon.Active = Shop.Type == MedalShopType.Event;
        newIcon.Active = !isChecked && !limitedIcon.Active && itemList.Exists(item => item.MedalShopId == Shop.MedalShopId && item.IsNew);
    }

    /// <summary>Called by the entry's button: the template file binds this method.</summary>
    private void OnClick() => onClick?.Invoke(this);
}
