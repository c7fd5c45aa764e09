namespace Tivane;

/// <summary>What training takes, or what the player has for it: a picture, and how many.</summary>
public sealed class IdolMenuItemData : Component
{
    [FromScene] private Image itemIcon = null!;

    /// <summary>The cell of what the player has says only that.</summary>
    [FromScene] private StandardText holdItemCount = null!;
    [FromScene] private StandardText? needItemCount;

    /// <summary>Of what the player has, where it is too little.</summary>
    [FromScene] private Color lackColor;

    public void OnSetItem(TrainingBoardMaterialStruct material, bool isNeedItem, int holdItemCount)
    {
        if (isNeedItem) needItemCount?.SetTextParams(material.NeedQuantity);
        if (isNeedItem && holdItemCount < material.NeedQuantity) this.holdItemCount.Color = lackColor;
        // Of cards, some may be needed elsewhere: not all that he has can be given.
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
