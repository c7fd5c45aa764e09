using System.Numerics;

namespace Tivane;

/// <summary>Lets what a layout group places glide there instead of jumping. Each member has a <see cref="Gliding"/> below it.</summary>
public sealed class GlidingGroup : Component
{
    private readonly Dictionary<Gliding, Vector3> places = [];

    /// <param name="change">Adds, removes, hides or resizes members, or scrolls them.</param>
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
