namespace Tivane;

/// <summary>A page of the bag.</summary>
public sealed class ItemListContent : Component
{
    private readonly List<PossessionItem> itemObjectList = [];

    [FromScene] private ItemCategory category;
    [FromScene] private Template itemObject = null!;
    [FromScene] private SceneObject itemGroup = null!;

    /// <summary>Says why there is nothing, where that needs saying.</summary>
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
