namespace Tivane;

/// <summary>One tab page of the player's inventory: lists all items of one category.</summary>
public sealed class ItemListContent : Component
{
    private readonly List<PossessionItem> itemObjectList = [];

    [FromScene] private ItemCategory category;
    [FromScene] private Template itemObject = null!;
    [FromScene] private SceneObject itemGroup = null!;

    /// <summary>Text that is shown if the page has no items. Only the page of the category Event has such a text.</summary>
    [FromScene] private SceneObject? noItemTextObject;

    public bool IsInitilized => itemObjectList.TrueForAll(static item => item.IsInitialized);

    public void CreateItemObject(UserItemList userItemList)
    {
        foreach (var item in userItemList.ListData.Where(item => item.Category == category))
        {
            var row = itemObject.Create<PossessionItem>(itemGroup);
            StartStep(row.SetItemObject(item));
            itemObjectList.Add(row);
        }
        if (noItemTextObject is not null) noItemTextObject.Active = category == ItemCategory.Event && itemObjectList.Count == 0;
    }
}
