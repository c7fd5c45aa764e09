/*
 * Horizontal placement stored in one byte; a default value means Left.
 */
namespace Tivane.Engine;

public enum HorizontalAlignment : byte
{
    Left,
    Center,
    Right,
}
