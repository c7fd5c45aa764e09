using System.Numerics;

namespace Tivane;

/// <summary>The curved list of medal shops. The shop in the middle is shown in a frame, and its goods are on the shelves beside the list.</summary>
public sealed class ShopSelectScroller : FramedCurveScroller
{
    private static readonly Vector2 UpperRight = Vector2.One;

    [FromScene] private SceneObject limitedIcon = null!;
    [FromScene] private StandardText shopTitleText = null!;
    [FromScene] private ImageSelector shopIconImage = null!;
    private Action<string> setShopItemsAction = static _ => { };
    private int prevSelectedIndex;

    /// <summary>The anchor and pivot of every entry in the list.</summary>
    protected override Vector2 defaultAnchor => UpperRight;

    protected override Vector2 direction => -Vector2.UnitY;

    protected override float contentPosition => Content.Position.Y;

    public void Initialize(Action<string> setShopItemsAction)
    {
        this.setShopItemsAction = setShopItemsAction;
        Initialize();
        ShowSelected();
        // defaultContentList contains an entry for each shop.
        if (defaultContentList.Count > 0) SetSelectedShop();
        // Positions the entries on the curve, and shows the separator lines between them.
        UpdateContentsBar();
    }

    /// <summary>Scrolls the list until the given shop is in the middle. The base class scrolls back for positive numbers.</summary>
    public void MoveSelectedShop(ShopSelectObject shop) => StartStep(ScrollSelect(selectedIndex - shop.Index));

    protected override void OnScroll() => UpdateContentsBar();

    protected override void OnEndScroll()
    {
        ShowSelected();
        if (selectedIndex != prevSelectedIndex) SetSelectedShop();
    }

    private static ShopSelectObject ShopOf(Transform cell) => cell.Object.Get<ShopSelectObject>()!;

    private void SetSelectedShop()
    {
        prevSelectedIndex = selectedIndex;
        var cell = ShopOf(defaultContentList[selectedIndex]);
        cell.Check();
        shopTitleText.Text = cell.ShopName;
        shopIconImage.SelectedKey = cell.Shop.Type.ToString();
        limitedIcon.Active = cell.Shop.Type == MedalShopType.Event;
        setShopItemsAction(cell.Shop.MedalShopId);
    }
}
