using System.Collections;

namespace Tivane;

/// <summary>Row of the inventory: an item's name, quantity and use, how the player can get more of it, and when it expires.</summary>
public sealed class PossessionItem : Component
{
    [FromScene] private Image itemIcon = null!;
    [FromScene] private StandardText itemNameText = null!, quantityText = null!, itemDescriptionText = null!, itemGetDescriptionText = null!,
        periodText = null!;
    [FromScene] private SceneObject periodArea = null!;

    /// <summary>Largest quantity that is shown exactly. Larger ones are shown as this number with a plus sign.</summary>
    [FromScene] private int maxQuantity = 9999;

    /// <summary>Whether the attempt to load the picture has ended. Also true if the picture doesn't exist.</summary>
    public bool IsInitialized { get; private set; }

    public IEnumerator SetItemObject(UserItemStruct itemStruct)
    {
        itemNameText.SetTextId(itemStruct.Name);
        quantityText.SetTextParams(LanguageHelper.GetMaxQuantityString(itemStruct.Quantity, maxQuantity));
        itemDescriptionText.SetTextId(itemStruct.Description);
        itemGetDescriptionText.SetTextId(itemStruct.GetDescription);
        var end = TimeHelper.ToDateTime(itemStruct.EndAt);
        periodArea.Active = end is not null;
        if (end is { } time) periodText.SetTextParams(TimeHelper.GetDateTimeString(time));
        yield return itemIcon.Load(PathHelper.ItemIconPath(itemStruct.ItemId));
        IsInitialized = true;
    }
}
