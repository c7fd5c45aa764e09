namespace Tivane;

/// <summary>An item has come to be shown by an object, which is to be filled with it.</summary>
public delegate void OnItemPositionChange(int itemIndex, SceneObject item);
