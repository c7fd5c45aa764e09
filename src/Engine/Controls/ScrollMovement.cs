namespace Tivane.Engine;

/// <summary>How a scroll view behaves at the ends of its content.</summary>
public enum ScrollMovement
{
    /// <summary>The content can be pulled a little beyond its end, and springs back.</summary>
    Elastic,

    /// <summary>The content stops at its end.</summary>
    Clamped,

    /// <summary>The content can be moved beyond its ends without limit.</summary>
    Unrestricted,
}
