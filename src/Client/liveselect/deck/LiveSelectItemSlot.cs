using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>An item that can be taken on stage.</summary>
public sealed class LiveSelectItemSlot : Component
{
    [FromScene] private StandardToggle toggle = null!;
    [FromScene] private ImageToggle buttonImage = null!;
    [FromScene] private SceneObject glowObject = null!, selectedObject = null!;
    [FromScene] private Image itemImage = null!;
    [FromScene] private StandardText amountText = null!, nameText = null!, effectText = null!;
    private Action<UserItemStruct>? onSelect;

    /// <summary>It was chosen before the pop-up opened.</summary>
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

    /// <summary>Begins to listen, so that what was chosen before is chosen once more.</summary>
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
