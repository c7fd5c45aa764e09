namespace Tivane.Engine;

public enum MovieStatus
{
    /// <summary>Never started, or stopped.</summary>
    Stop = 0,

    /// <summary>Started, but its first picture is not there yet.</summary>
    Preparing = 1,
    Playing = 2,
    PlayEnd = 3,

    /// <summary>It can't be read.</summary>
    Error = 4,
}
