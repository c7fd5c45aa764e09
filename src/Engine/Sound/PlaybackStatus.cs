namespace Tivane.Engine;

public enum PlaybackStatus
{
    /// <summary>The sound has ended, or was never started.</summary>
    Removed = 0,

    /// <summary>The sound has been started, but the device has not output any of it yet.</summary>
    Preparing = 1,
    Playing = 2,
}
