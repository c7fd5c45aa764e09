using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tivane.Desktop;

/// <summary>
/// Lets the program end in an orderly way, with its temporary profile deleted, on Ctrl+C, when the terminal is closed (SIGHUP), or when the system
/// asks it to end (SIGTERM).
/// </summary>
internal sealed class EndSignals : IDisposable
{
    private readonly CancellationTokenSource end = new();
    private readonly Stopwatch sinceFirst = new();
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
        // Another Ctrl+C after a second ends the program at once, in case it hangs. An earlier one is ignored, because the program is just ending,
        // and so are repeated other signals: when a terminal is closed, both the terminal and its shell send one.
        signal.Cancel = signal.Signal is not PosixSignal.SIGINT || sinceFirst.Elapsed < TimeSpan.FromSeconds(1);
        sinceFirst.Start();
        end.Cancel();
    }
}
