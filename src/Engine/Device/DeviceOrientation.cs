namespace Tivane.Engine;

/// <summary>How the player is holding the device.</summary>
public enum DeviceOrientation
{
    /// <summary>The device has no sensor for it, such as a desktop computer.</summary>
    Unknown,
    Portrait,

    /// <summary>The top edge of the device points to the left.</summary>
    LandscapeLeft,
    LandscapeRight,
}
