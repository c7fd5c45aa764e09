namespace Tivane.Engine;

/// <summary>The objects and components of one building, by the places of their nodes.</summary>
internal readonly record struct BuiltTree(SceneObject[] Objects, Component[] Components);
