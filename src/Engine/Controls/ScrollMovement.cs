namespace Tivane.Engine;

/// <summary>What happens at the ends of a scroll view.</summary>
public enum ScrollMovement
{
    /// <summary>The content can be pulled a little further and springs back.</summary>
    Elastic,

    /// <summary>The content stops.</summary>
    Clamped,

    /// <summary>There are no ends.</summary>
    Unrestricted,
}
