namespace Tivane.Engine;

public enum TextKind
{
    Any,

    /// <summary>Only the digits 0 to 9 can be typed.</summary>
    Digits,

    /// <summary>Any characters can be typed; each is shown as a dot.</summary>
    Password,
}
