namespace Tivane.Engine;

public enum MovieStatus
{
    /// <summary>The movie was never played, or was stopped.</summary>
    Stop = 0,

    /// <summary>The movie was started, but its first frame has not been decoded yet.</summary>
    Preparing = 1,
    Playing = 2,
    PlayEnd = 3,

    /// <summary>The movie can't be read.</summary>
    Error = 4,
}
