using System.Runtime.InteropServices;

namespace Tivane.Desktop;

/// <summary>
/// Lets the program end in an orderly way, with its temporary profile deleted, on Ctrl+C, when the terminal is closed (SIGHUP), or when the system
/// asks it to end (SIGTERM).
/// </summary>
internal sealed class EndSignals : IDisposable
{
    private readonly CancellationTokenSource end = new();
    private readonly PosixSignalRegistration[] signals;

    public EndSignals() =>
        signals = Array.ConvertAll([PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP], signal => PosixSignalRegistration.Create(signal, Take));

    /// <summary>Cancelled by the first signal.</summary>
    public CancellationToken Token => end.Token;

    public void Dispose()
    {
        foreach (var signal in signals) signal.Dispose();
    }

    private void Take(PosixSignalContext signal)
    {
        // A second Ctrl+C ends the program at once, in case it hangs. Repeated other signals are ignored: when a terminal is closed, both the
        // terminal and its shell send one.
        signal.Cancel = signal.Signal is not PosixSignal.SIGINT || !end.IsCancellationRequested;
        end.Cancel();
    }
}
