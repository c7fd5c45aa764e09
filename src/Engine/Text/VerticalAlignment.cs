/*
 * Names three vertical positions, stored in one byte.
 */
namespace Tivane.Engine;

public enum VerticalAlignment : byte
{
    /// <summary>
    /// Has the value 0, so unset fields mean this.
    /// </summary>
    Top,
    Middle,
    Bottom,
}
