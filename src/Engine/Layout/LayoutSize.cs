namespace Tivane.Engine;

/// <summary>What an object wishes for its length along one axis: 0 is its width, 1 its height.</summary>
/// <param name="Min">Even where there is no room.</param>
/// <param name="Preferred">Where there is room.</param>
/// <param name="Flexible">Its share of the room that is left over.</param>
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
