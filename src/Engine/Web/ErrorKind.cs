using System.Net.Sockets;

namespace Tivane.Engine;

/// <summary>
/// Why something could not be loaded or saved. All kinds except <see cref="Other"/> are problems that the player can solve, so they have messages of
/// their own.
/// </summary>
public enum ErrorKind
{
    /// <summary>For example a file that is missing or damaged on the server.</summary>
    Other,
    ConnectionLost,
    DiskFull,
}

public static class ErrorKinds
{
    // Values of HResult in the exception for a full disk.
    private const int FullOnUnix = 28, FullOnWindows = unchecked((int)0x80070070);

    public static ErrorKind Of(Exception exception) => exception switch
    {
        OperationCanceledException or HttpRequestException or HttpIOException or IOException { InnerException: SocketException } => ErrorKind.ConnectionLost,
        IOException { HResult: FullOnUnix or FullOnWindows } => ErrorKind.DiskFull,
        _ => ErrorKind.Other,
    };
}
