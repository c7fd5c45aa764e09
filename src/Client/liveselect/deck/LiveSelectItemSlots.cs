using System.Collections;

namespace Tivane;

/// <summary>All items with the same effect. One of them can be chosen.</summary>
public sealed class LiveSelectItemSlots : Component
{
    /// <summary>Those without an item are hidden.</summary>
    [FromScene] private LiveSelectItemSlot[] slots = [];

    /// <summary>Shown where the player has no such item.</summary>
    [FromScene] private SceneObject empty = null!;
    private Action<UserItemStruct>? onAdd, onDelete;
    private UserItemStruct? selectedItemStruct;

    public IEnumerator SetSlots(List<UserItemStruct> itemList, List<UserItemStruct> selectingItemList, Action<UserItemStruct> onAdd,
        Action<UserItemStruct> onDelete)
    {
        (this.onAdd, this.onDelete) = (onAdd, onDelete);
        empty.Active = itemList.Count == 0;
        for (var i = 0; i < slots.Length; i++)
        {
            slots[i].Object.Active = i < itemList.Count;
            if (i >= itemList.Count) continue;
            yield return slots[i].SetSlot(OnSelectedItem, selectingItemList, itemList[i]);
            slots[i].SetSelectedItem();
        }
    }

    /// <summary>Whichever was chosen goes; it comes again when it is another one.</summary>
    private void OnSelectedItem(UserItemStruct item)
    {
        var previous = selectedItemStruct;
        if (previous is not null) onDelete?.Invoke(previous);
        selectedItemStruct = item == previous ? null : item;
        if (selectedItemStruct is not null) onAdd?.Invoke(item);
    }
}
