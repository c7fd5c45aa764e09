using System.Numerics;

namespace Tivane.Engine;

internal enum InputKind
{
    Touch,
    Wheel,
    KeyDown,
    KeyUp,
    Text,
    Composition,
}

/// <summary>
/// An input event that is queued for the next frame. Which properties are set depends on <see cref="Kind"/>. The methods of <see cref="Input"/> that
/// add events explain the values.
/// </summary>
internal readonly record struct InputEvent(InputKind Kind)
{
    public int Pointer { get; init; }
    public TouchPhase Phase { get; init; }
    public Vector2 Position { get; init; }
    public Vector2 Wheel { get; init; }
    public double Time { get; init; }
    public KeyPress Key { get; init; }
    public string Text { get; init; } = "";
    public int Caret { get; init; }

    public bool IsFromKeyboard => Kind is not (InputKind.Touch or InputKind.Wheel);
}
