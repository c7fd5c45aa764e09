using System.Numerics;

namespace Tivane;

/// <summary>
/// Lets a card sway a little, and lean towards the finger that touches it. The glitter of the card's foil depends on how far it leans.
/// </summary>
public sealed class Leaning : Component, IPointerDown, IPointerUp, IDrag, IUpdate
{
    /// <summary>Largest angle towards a finger, and angle of the swaying without one. In degrees.</summary>
    private const float MostTurn = 26, Sway = 7;

    private const float Speed = 7;

    private Vector2 lean;
    private Vector2? finger;

    [FromScene] public Material? Foil { get; set; }

    public void OnPointerDown(PointerEvent pointer) => Follow(pointer);

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    public void OnPointerUp(PointerEvent pointer) => finger = null;

    public void Update()
    {
        var now = Game.Time.Now;
        var target = finger ?? new Vector2((float)Math.Sin(now * 0.9), (float)Math.Sin(now * 0.63 + 2)) * (Sway / MostTurn);
        lean += (target - lean) * MathF.Min(1, Game.Time.Delta * Speed);
        Transform.Angles = new(lean.Y * MostTurn, -lean.X * MostTurn, 0);
        Foil?.Set("lean", lean);
    }

    /// <summary>
    /// Stores the finger's position on the card, from -1 to 1 in both directions. It is measured on the parent, because the card itself is leaning.
    /// </summary>
    private void Follow(PointerEvent pointer)
    {
        var still = Object.Parent!.Transform;
        if (pointer.PositionOn(this, still) is not { } point) return;
        finger = Vector2.Clamp((point - still.Rect.Center) / still.Size * 2, -Vector2.One, Vector2.One);
    }
}
