using System.Collections;

namespace Tivane;

/// <summary>An item in the bag: what it is for, where it comes from, and until when it can be used.</summary>
public sealed class PossessionItem : Component
{
    [FromScene] private Image itemIcon = null!;
    [FromScene] private StandardText itemNameText = null!, quantityText = null!, itemDescriptionText = null!, itemGetDescriptionText = null!,
        periodText = null!;
    [FromScene] private SceneObject periodArea = null!;

    /// <summary>More than these are not counted out.</summary>
    [FromScene] private int maxQuantity = 9999;

    /// <summary>The picture is there, or doesn't exist.</summary>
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
