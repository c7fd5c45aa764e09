using System.Collections;

namespace QIR.CORVANTE;

/// <summary>Hands on what the engine's log reports as an error, and has the reports of former runs sent.</summary>
public sealed class ErrorService : SingletonComponent<ErrorService>
{
    private Action<string, string, LogKind>? errorLogCallback;

    /// <param name="callback">Gets the message, where it came from, and its kind.</param>
    public void AddErrorLogCallback(Action<string, string, LogKind> callback) => errorLogCallback += callback;

    public void RemoveErrorLogCallback(Action<string, string, LogKind> callback) => errorLogCallback -= callback;

    /// <summary>Reports an error to those who listen, past the log.</summary>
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
