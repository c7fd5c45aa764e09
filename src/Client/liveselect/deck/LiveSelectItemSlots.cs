using System.Collections;

namespace Tivane;

/// <summary>All items with the same effect. At most one of them can be selected.</summary>
public sealed class LiveSelectItemSlots : Component
{
    /// <summary>One for each item. Slots without an item are hidden.</summary>
    [FromScene] private LiveSelectItemSlot[] slots = [];

    /// <summary>Shown if the player owns no item with this effect.</summary>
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

    /// <summary>
    /// Called when the player switches an item on or off. Removes the previously selected item from the selection, and adds the given item unless it
    /// is the one just removed.
    /// </summary>
    private void OnSelectedItem(UserItemStruct item)
    {
        var previous = selectedItemStruct;
        if (previous is not null) onDelete?.Invoke(previous);
        selectedItemStruct = item == previous ? null : item;
        if (selectedItemStruct is not null) onAdd?.Invoke(item);
    }
}
