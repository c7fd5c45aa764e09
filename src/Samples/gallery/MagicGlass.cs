using System.Numerics;

namespace Tivane;

/// <summary>
/// A magnifying glass. Enlarges the picture behind it and applies an effect to it. It moves around by itself until the player touches it; then the
/// player can drag it.
/// </summary>
public sealed class MagicGlass : Component, IPointerDown, IDrag, IUpdate
{
    private bool isTaken;

    /// <summary>Images that show the part of the picture behind the glass. Each has another effect, and only one of them is active.</summary>
    [FromScene] public List<RawImage> Views { get; } = [];

    [FromScene] public float Zoom { get; set; } = 1.3f;

    /// <summary>Largest distance of the glass from the middle, in units.</summary>
    [FromScene] public Vector2 Way { get; set; }

    /// <summary>Position of the glass in the picture behind it. (0, 0) is the lower left corner, (1, 1) the upper right one.</summary>
    public Vector2 Aim => new Vector2(Transform.Position.X, Transform.Position.Y) / Behind + new Vector2(0.5f);

    public Material? Effect => Views.Find(view => view.IsActive)?.Material;

    private Vector2 Behind => Object.Parent!.Transform.Size;

    public void OnPointerDown(PointerEvent pointer) => isTaken = true;

    public void OnDrag(PointerEvent pointer) => Put(new Vector2(Transform.Position.X, Transform.Position.Y) + pointer.Delta);

    public void Update()
    {
        var now = Game.Time.Now;
        if (!isTaken) Put(Way * new Vector2((float)Math.Sin(now * 0.5), (float)Math.Sin(now * 0.83 + 1) * 0.6f));
        foreach (var view in Views)
        {
            var size = view.Transform.Size / Behind / Zoom;
            view.Part = new(Aim.X - size.X / 2, Aim.Y - size.Y / 2, size.X, size.Y);
        }
    }

    private void Put(Vector2 place) => Transform.Position = new(Vector2.Clamp(place, -Way, Way), 0);
}
