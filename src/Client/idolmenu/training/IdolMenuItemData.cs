namespace Tivane;

/// <summary>Cell for a training material: its icon, the owned quantity and, where something is to be paid, the required quantity.</summary>
public sealed class IdolMenuItemData : Component
{
    [FromScene] private Image itemIcon = null!;

    [FromScene] private StandardText holdItemCount = null!;

    /// <summary>The required quantity. Null in cells that show only the owned quantity.</summary>
    [FromScene] private StandardText? needItemCount;

    /// <summary>Colour of the owned quantity if the player owns less than required.</summary>
    [FromScene] private Color lackColor;

    public void OnSetItem(TrainingBoardMaterialStruct material, bool isNeedItem, int holdItemCount)
    {
        if (isNeedItem) needItemCount?.SetTextParams(material.NeedQuantity);
        if (isNeedItem && holdItemCount < material.NeedQuantity) this.holdItemCount.Color = lackColor;
        // For cards, the text says that the player owns this number: not all of them can be given, because some may be in a deck or locked.
        if (material.MaterialType == TrainingBoardMaterialType.Card) this.holdItemCount.SetTextId("IdolMenuTrainingBoard018");
        Show(material.MaterialType == TrainingBoardMaterialType.Item ? PathHelper.ItemIconPath(material.MaterialId)
            : PathHelper.SmallCardIconPath(material.MaterialId), holdItemCount);
    }

    public void OnSetItem(UserItemStruct item) => Show(PathHelper.ItemIconPath(item.ItemId), item.Quantity);

    private void Show(string path, int count)
    {
        holdItemCount.SetTextParams(count);
        itemIcon.Load(path);
    }
}
