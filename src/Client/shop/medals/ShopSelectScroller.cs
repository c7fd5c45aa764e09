using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>The shops' signs on a curve. The one in the middle lies in a frame, and its goods stand beside it.</summary>
public sealed class ShopSelectScroller : BezierCurveScroller
{
    /// <summary>Seconds of a drag until the name in the frame makes room for those that pass.</summary>
    private const float HideSeconds = 0.3f;

    private static readonly Vector2 UpperRight = Vector2.One;

    /// <summary>The frame's content.</summary>
    [FromScene] private SceneObject selectedObject = null!, limitedIcon = null!;
    [FromScene] private StandardText shopTitleText = null!;
    [FromScene] private ImageSelector shopIconImage = null!;
    private Action<string> setShopItemsAction = static _ => { };
    private int prevSelectedIndex;
    private Step? hiding;

    protected override Vector2 defaultAnchor => UpperRight;

    protected override Vector2 direction => -Vector2.UnitY;

    protected override float contentPosition => Content.Position.Y;

    public void Initialize(Action<string> setShopItemsAction)
    {
        this.setShopItemsAction = setShopItemsAction;
        Initialize();
        selectedObject.Active = defaultContentList.Count > 0;
        if (defaultContentList.Count > 0) SetSelectedShop();
        UpdateContentsBar();
    }

    /// <summary>Brings a shop into the middle.</summary>
    public void MoveSelectedShop(ShopSelectObject shop) => StartStep(ScrollSelect(selectedIndex - shop.Index));

    public override void OnBeginDrag(PointerEvent pointer)
    {
        base.OnBeginDrag(pointer);
        hiding?.Stop();
        hiding = StartStep(HideSelectedShop());
    }

    protected override void OnScroll() => UpdateContentsBar();

    protected override void OnEndScroll()
    {
        // It may settle sooner than the name would be hidden.
        hiding?.Stop();
        selectedObject.Active = true;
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

    private IEnumerator HideSelectedShop()
    {
        yield return Wait.Seconds(HideSeconds);
        selectedObject.Active = false;
    }

    private void UpdateContentsBar()
    {
        // The window may have got another shape.
        SetBezierPosition();
        UpdateContentsPosition();
        for (var i = 0; i < defaultContentList.Count; i++)
        {
            var cell = ShopOf(defaultContentList[i]);
            if (i == selectedIndex) cell.ShowAllGrayBar();
            else cell.ShowGrayBar(isDown: defaultContentList[i].WorldPosition.Y < 0);
        }
    }
}
