using System.Collections;

namespace Tivane.Engine;

/// <summary>Copies objects of an open scene. Lists use it to create their cells from one cell laid out in the scene file.</summary>
public static class SceneObjectCopy
{
    /// <summary>
    /// Returns a copy of an object and its descendants, added as the last child of the parent. Components are created anew and get the field values
    /// that scene files can set. References to objects inside the original become references to their copies.
    /// </summary>
    /// <param name="parent">Parent of the copy. Null: the parent of <paramref name="source"/>.</param>
    /// <param name="setUp">Called when all fields are set, before <c>OnCreate</c> of the new components.</param>
    public static SceneObject Clone(this SceneObject source, SceneObject? parent = null, Action<SceneObject>? setUp = null)
    {
        parent ??= source.Parent;
        var root = parent is null ? new SceneObject(source.Name, source.Scene, active: false) : new SceneObject(source.Name, parent, active: false);
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        CopyObject(source, root, copies);
        foreach (var (original, copy) in copies)
            if (original is Component) CopyFields(original, copy, copies);
        // The original may be in the middle of an animation. The copy gets the values of the scene file instead.
        foreach (var animator in source.GetAllBelow<Animator>(includeInactive: true)) animator.RestoreIn(copies);
        setUp?.Invoke(root);
        root.Active = source.Active;
        return root;
    }

    private static void CopyObject(SceneObject source, SceneObject copy, Dictionary<object, object> copies)
    {
        copies[source] = copy;
        copies[source.Transform] = copy.Transform;
        copy.Layer = source.Layer;
        copy.Transform.CopyFrom(source.Transform);
        // AddAlone doesn't add the components that a class requires, because they are in this list too.
        foreach (var component in source.Components) copies[component] = copy.AddAlone(component.GetType());
        foreach (var child in source.Children) CopyObject(child, new SceneObject(child.Name, copy, child.Active), copies);
    }

    private static void CopyFields(object source, object copy, Dictionary<object, object> copies)
    {
        foreach (var member in SceneClass.Of(source.GetType()).Members)
        {
            if (!member.CanRead) continue;
            var value = member.Get(source);
            if (value is ISceneEvent original)
            {
                if (member.Get(copy) is not ISceneEvent copied) member.Set(copy, copied = (ISceneEvent)Activator.CreateInstance(member.Type)!);
                copied.AreBoundMethodsEnabled = original.AreBoundMethodsEnabled;
                // The copied event calls the same methods, but on the copied objects.
                foreach (var call in original.Bound)
                    copied.Bind(call.Target is BoundMethod bound ? bound.For(argument => CopyOf(argument, copies)).Call : call);
            }
            else member.Set(copy, CopyOf(value, copies));
        }
    }

    /// <summary>
    /// Copies lists and records, because each component has its own. Assets, and objects outside the copied tree, are shared with the original.
    /// </summary>
    private static object? CopyOf(object? value, Dictionary<object, object> copies)
    {
        if (value is null) return null;
        if (copies.TryGetValue(value, out var copy)) return copy;
        var type = SceneValueType.Of(value.GetType());
        if (type.Kind is not (ValueKind.List or ValueKind.Record)) return value;
        if (value is Array array)
        {
            var items = (Array)array.Clone();
            for (var i = 0; i < items.Length; i++) items.SetValue(CopyOf(items.GetValue(i), copies), i);
            return items;
        }
        if (value is IList list)
        {
            var items = (IList)Activator.CreateInstance(value.GetType())!;
            foreach (var item in list) items.Add(CopyOf(item, copies));
            return items;
        }
        var record = Activator.CreateInstance(value.GetType(), nonPublic: true)!;
        CopyFields(value, record, copies);
        return record;
    }
}
