using System.Collections;

namespace QIR.CORVANTE;

/// <summary>
/// Passes the errors of the engine's log to callbacks; the game's own <c>ErrorService</c> shows them to the player. At start-up this service also
/// sends the crash reports that earlier runs have stored.
/// </summary>
public sealed class ErrorService : SingletonComponent<ErrorService>
{
    private Action<string, string, LogKind>? errorLogCallback;

    /// <summary>Raised by <see cref="Report"/>.</summary>
    public event Action<string, ErrorKind>? Reported;

    /// <summary>Shows the player an error whose kind is known, and which therefore isn't written to the log as an error.</summary>
    public void Report(string error, ErrorKind kind) => Reported?.Invoke(error, kind);

    /// <param name="callback">Gets the message, the stack trace and the kind of the log entry.</param>
    public void AddErrorLogCallback(Action<string, string, LogKind> callback) => errorLogCallback += callback;

    public void RemoveErrorLogCallback(Action<string, string, LogKind> callback) => errorLogCallback -= callback;

    /// <summary>Passes an error directly to the callbacks, without writing it to the log.</summary>
    public void SetErrorForSendMessage(string error) => errorLogCallback?.Invoke(error, "", LogKind.Error);

    public void OnLogReceived(string condition, string stackTrace, LogKind type)
    {
        if (type is LogKind.Error or LogKind.Assert or LogKind.Exception) errorLogCallback?.Invoke(condition, stackTrace, type);
    }

    protected override IEnumerator OnInitialize()
    {
        foreach (var report in Object.GetAllBelow<ILogReport>()) report.SendLogReport();
        Game.Log.Received += OnLogReceived;
        yield break;
    }

    protected override void OnFinalize() => Game.Log.Received -= OnLogReceived;

    private void OnLogReceived(LogEntry entry) => OnLogReceived(entry.Text, entry.Trace, entry.Kind);
}
