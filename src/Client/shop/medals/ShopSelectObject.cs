namespace Tivane;

/// <summary>The sign of a shop.</summary>
public sealed class ShopSelectObject : CurveCell
{
    [FromScene] private StandardText shopName = null!;

    /// <summary>By the names of <see cref="MedalShopType"/>.</summary>
    [FromScene] private ImageSelector shopIcon = null!;
    [FromScene] private SceneObject newIcon = null!, limitedIcon = null!;
    private Action<ShopSelectObject>? onClick;
    private List<MedalShopGoodsStruct> itemList = [];

    /// <summary>The player has been here since he came.</summary>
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

    /// <summary>One that closes again says so, and not what is new.</summary>
    private void SetLabel()
    {
        limitedIcon.Active = Shop.Type == MedalShopType.Event;
        newIcon.Active = !isChecked && !limitedIcon.Active && itemList.Exists(item => item.MedalShopId == Shop.MedalShopId && item.IsNew);
    }

    private void OnClick() => onClick?.Invoke(this);
}
