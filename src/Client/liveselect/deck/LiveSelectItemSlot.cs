using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A toggle for an item that can be used during a song.</summary>
public sealed class LiveSelectItemSlot : Component
{
    [FromScene] private StandardToggle toggle = null!;
    [FromScene] private ImageToggle buttonImage = null!;
    [FromScene] private SceneObject glowObject = null!, selectedObject = null!;
    [FromScene] private Image itemImage = null!;
    [FromScene] private StandardText amountText = null!, nameText = null!, effectText = null!;

    /// <summary>Called when the player switches the item on, and also when the player switches it off.</summary>
    private Action<UserItemStruct>? onSelect;

    /// <summary>Whether the item was already selected when the pop-up was opened.</summary>
    private bool isSelecting;

    public UserItemStruct UserItemStruct { get; private set; } = new();

    public IEnumerator SetSlot(Action<UserItemStruct> onSelect, List<UserItemStruct> selectingItemList, UserItemStruct item)
    {
        (this.onSelect, UserItemStruct, isSelecting) = (onSelect, item, selectingItemList.Contains(item));
        amountText.SetTextParams(item.Quantity);
        nameText.TextId = item.Name;
        effectText.TextId = item.Description;
        yield return itemImage.Load(PathHelper.ItemIconPath(item.ItemId));
    }

    /// <summary>
    /// Adds the handler of the toggle before it restores the earlier selection, so that this selection is reported to <see cref="onSelect"/> too.
    /// </summary>
    public void SetSelectedItem()
    {
        toggle.Interactable = UserItemStruct.Quantity > 0;
        toggle.OnValueChanged.Add(OnValueChanged);
        toggle.IsOn = isSelecting && toggle.Interactable;
    }

    public void UpdateSelectedItem(bool isSelect) => buttonImage.IsOn = glowObject.Active = selectedObject.Active = isSelect;

    private void OnValueChanged(bool isOn)
    {
        UpdateSelectedItem(isOn);
        onSelect?.Invoke(UserItemStruct);
    }
}
