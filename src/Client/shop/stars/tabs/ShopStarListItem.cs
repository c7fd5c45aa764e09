namespace Tivane;

/// <summary>The row for an amount of stars, with the number of free bonus stars among them.</summary>
public sealed class ShopStarListItem : ShopListItemBase
{
    [FromScene] private SceneObject endTimeArea = null!;
    [FromScene] private StandardText endTimeText = null!, bonusText = null!;

    protected override void OnItemSet(ShopGoodsBaseStruct item)
    {
        bonusText.SetTextParams(item.ShopPresentGoodsList.ListData.Where(static present => present.Type == PresentType.FreeStar)
            .Sum(static present => present.Quantity));
        if (TimeHelper.ToDateTime(item.EndAt) is not { } end) return;
        endTimeArea.Active = true;
        ShowDate(endTimeText, end);
    }
}
