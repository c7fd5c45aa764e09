namespace Tivane.Engine;

public enum TextKind
{
    Any,

    /// <summary>Only the digits 0 to 9.</summary>
    Digits,

    /// <summary>Anything, shown as dots.</summary>
    Password,
}
