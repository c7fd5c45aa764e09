namespace Tivane.Engine;

/// <summary>
/// The objects and components built from one <see cref="ObjectTree"/>. <see cref="ObjectNode.Index"/> and <see cref="ComponentNode.Index"/> are the
/// indices into these arrays.
/// </summary>
internal readonly record struct BuiltTree(SceneObject[] Objects, Component[] Components);
