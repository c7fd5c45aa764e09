namespace Tivane.Engine;

/// <summary>A key that went down, with the keys held beside it.</summary>
/// <param name="Key">Which one.</param>
/// <param name="Shift">Shift is held.</param>
/// <param name="Command">The key of shortcuts is held: Control, or Command where that is the custom.</param>
/// <param name="IsRepeat">It has been held for so long that it counts again.</param>
public readonly record struct KeyPress(KeyCode Key, bool Shift = false, bool Command = false, bool IsRepeat = false);
