namespace Tivane.Engine;

public enum PlaybackStatus
{
    /// <summary>Over, or never begun.</summary>
    Removed = 0,

    /// <summary>Started, but nothing of it has been output yet.</summary>
    Preparing = 1,
    Playing = 2,
}
