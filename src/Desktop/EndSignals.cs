using System.Runtime.InteropServices;

namespace Tivane.Desktop;

/// <summary>Ctrl+C, a closed terminal (SIGHUP) and the system ask the program to end. It then does so in order, and deletes a passing profile.</summary>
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
        // A second Ctrl+C ends a program that hangs. The others often come twice: a closed terminal and the shell in it both send one.
        signal.Cancel = signal.Signal is not PosixSignal.SIGINT || !end.IsCancellationRequested;
        end.Cancel();
    }
}
