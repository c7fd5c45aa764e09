namespace Tivane;

/// <summary>Called when a list assigns the item of the given index to a cell. The callee fills the cell with the item's data.</summary>
public delegate void OnItemPositionChange(int itemIndex, SceneObject item);
