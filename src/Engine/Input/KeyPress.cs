namespace Tivane.Engine;

/// <summary>A pressed key, with the modifier keys that are held at the same time.</summary>
/// <param name="Shift">Whether Shift is held.</param>
/// <param name="Command">Whether the modifier key for shortcuts is held: Command on systems where that is usual, otherwise Control.</param>
/// <param name="IsRepeat">Whether this press was repeated automatically because the key is held down.</param>
public readonly record struct KeyPress(KeyCode Key, bool Shift = false, bool Command = false, bool IsRepeat = false);
