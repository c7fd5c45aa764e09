using System.Numerics;

namespace Tivane;

/// <summary>
/// Shows the picture that lies behind it larger, and in its own way. It wanders about until somebody takes it, and then stays where it is put.
/// </summary>
public sealed class MagicGlass : Component, IPointerDown, IDrag, IUpdate
{
    private bool isTaken;

    /// <summary>What shows the picture behind, one for each kind of glass; the active one is looked through.</summary>
    [FromScene] public List<RawImage> Views { get; } = [];

    [FromScene] public float Zoom { get; set; } = 1.3f;

    /// <summary>How far it may go from the middle.</summary>
    [FromScene] public Vector2 Way { get; set; }

    /// <summary>Its middle, as a share of the picture behind.</summary>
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
