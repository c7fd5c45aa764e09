namespace Tivane.Engine;

/// <summary>How the player holds his device.</summary>
public enum DeviceOrientation
{
    /// <summary>It can't tell, as a desktop can't.</summary>
    Unknown,
    Portrait,

    /// <summary>The upper end points to the left.</summary>
    LandscapeLeft,
    LandscapeRight,
}
