using System.Numerics;

namespace Tivane;

/// <summary>
/// Animates the members of a layout group: they move smoothly to their new positions instead of jumping. Each member needs a <see cref="Gliding"/>
/// below it.
/// </summary>
public sealed class GlidingGroup : Component
{
    private readonly Dictionary<Gliding, Vector3> places = [];

    /// <param name="change">Adds, removes, hides, resizes or scrolls members of the group. The movements start after it.</param>
    public void Change(Action change)
    {
        places.Clear();
        foreach (var body in Object.GetAllBelow<Gliding>()) places[body] = body.Transform.WorldPosition;
        change();
        Game.Layout.Rebuild(Object);
        foreach (var body in Object.GetAllBelow<Gliding>())
        {
            if (places.TryGetValue(body, out var place)) body.From(place);
            else body.Appear();
        }
    }
}
