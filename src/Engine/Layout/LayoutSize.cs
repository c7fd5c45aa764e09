namespace Tivane.Engine;

/// <summary>The width (axis 0) or height (axis 1) that an object asks for in a layout.</summary>
/// <param name="Min">The length that the object gets even if its group is too small for it.</param>
/// <param name="Preferred">The length that the object gets if its group is large enough.</param>
/// <param name="Flexible">The object's weight when its group shares out leftover space; 0 for no share.</param>
internal readonly record struct LayoutSize(float Min, float Preferred, float Flexible)
{
    public static LayoutSize Of(SceneObject item, int axis)
    {
        var (min, preferred, flexible) = item.Layout?.Group?.Wanted(axis) ?? new(0, OfSources(item, axis), 0);
        if (item.Get<LayoutElement>() is { IsActive: true } element)
        {
            min = (axis == 0 ? element.MinWidth : element.MinHeight) ?? min;
            preferred = (axis == 0 ? element.PreferredWidth : element.PreferredHeight) ?? preferred;
            flexible = (axis == 0 ? element.FlexibleWidth : element.FlexibleHeight) ?? flexible;
        }
        return new(min, MathF.Max(min, preferred), flexible);
    }

    private static float OfSources(SceneObject item, int axis)
    {
        var length = 0f;
        for (var i = 0; i < item.Components.Count; i++)
            if (item.Components[i] is ILayoutSource source && item.Components[i].IsActive)
                length = MathF.Max(length, axis == 0 ? source.PreferredWidth : source.PreferredHeight);
        return length;
    }
}
