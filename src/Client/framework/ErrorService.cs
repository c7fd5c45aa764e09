using System.Collections;
using QIR.CORVANTE;
using EngineErrors = QIR.CORVANTE.ErrorService;

namespace Tivane;

/// <summary>
/// Reports errors after which the game can't continue: opens a pop-up whose only button restarts the game, and stores a crash report.
/// </summary>
public sealed class ErrorService : SingletonComponent<ErrorService>
{
    /// <summary>The maximum length of one report, in characters. An error message may quote all the data that couldn't be read.</summary>
    private const int MaxReportLength = 10_000;

    private static readonly Dictionary<ErrorId, string> errorTextIds = new()
    {
        [ErrorId.ClientError] = "Embed.ErrorBody001",
        [ErrorId.ServerError] = "Embed.ErrorBody001",
        [ErrorId.MivraError] = "Embed.ErrorBody001",
    };

    [FromScene] private ErrorPopup? errorPopup;
    [FromScene] private LogReport? logReport;
    private bool isReporting;

    /// <summary>Whether the error pop-up is open. The player can then only restart the game.</summary>
    public bool IsShow => errorPopup is { IsShow: true };

    /// <param name="errorId">The part of the system that has failed.</param>
    /// <param name="error">The details. They are stored in the report; only development builds show them to the player.</param>
    /// <param name="textId">The id of the text for the player. If it is empty, the text is chosen by the error id and the details.</param>
    public void Error(ErrorId errorId, string error, string textId = "")
    {
        var details = $"{errorId}:{error}";
        if (textId.Length == 0) textId = TextIdOf(errorId, error);
        if (ConfigService.Instance.Config.IsDevelopment) ShowErrorPopup(details, "");
        else ShowErrorPopup(LanguageService.Instance.Text(textId), details);
    }

    /// <summary>Stores a report, and opens the error pop-up unless an earlier error is already shown.</summary>
    public void ShowErrorPopup(string body, string report)
    {
        // An error that occurs while another one is being reported is ignored: reporting it could fail in the same way, endlessly.
        if (isReporting) return;
        isReporting = true;
        try
        {
            if (!errorPopup!.IsShow) errorPopup.ShowErrorMessage(LanguageService.Instance.Text("Embed.ErrorTitle001"), body);
            PushLogReport($"{report} : {body} : views[{string.Join(',', ViewService.Instance.GetViews<TivaneViewBase>().Select(view => view.Object.Name))}]");
            // Has no effect at present: LogReport sends reports only from phones, and there at the next start.
            if (QIR.CORVANTE.PlatformHelper.IsPC) logReport!.SendLogReport();
        }
        finally
        {
            isReporting = false;
        }
    }

    /// <summary>Stores a crash report without showing anything to the player.</summary>
    public void PushLogReport(string report)
    {
        if (string.IsNullOrEmpty(report)) return;
        Game.Log.Line(report);
        logReport!.PushLogReport(new()
        {
            userId = UserService.Instance.UserId,
            timestamp = TimeService.Instance.RealUnixTime.ToString(),
            device = PlatformHelper.GetDeviceParameter(),
            data = report.Length > MaxReportLength ? report[..MaxReportLength] : report,
            version = Bootstrap.GetVersion(),
        });
    }

    protected override IEnumerator OnInitialize()
    {
        EngineErrors.Instance.AddErrorLogCallback(OnErrorLogged);
        yield break;
    }

    protected override void OnFinalize()
    {
        if (EngineErrors.IsValid) EngineErrors.Instance.RemoveErrorLogCallback(OnErrorLogged);
    }

    /// <summary>
    /// Chooses the text for the player by searching the error message for the known phrases for a lost connection, a full disk or a missing view. So
    /// callers only have to include the original message.
    /// </summary>
    private static string TextIdOf(ErrorId errorId, string error) =>
        error.Contains(WebRequest.ConnectionError, StringComparison.Ordinal) ? "Embed.ConnectionError001"
        : error.Contains(WebRequest.StorageError, StringComparison.Ordinal) ? "Embed.StorageError001"
        : error.Contains(ViewService.MissingView, StringComparison.Ordinal) ? "Embed.ViewError001"
        : errorTextIds[errorId];

    private void OnErrorLogged(string condition, string stackTrace, LogKind type)
    {
        var details = condition + stackTrace;
        if (ConfigService.Instance.Config.IsDevelopment) ShowErrorPopup(details, "");
        else Error(ErrorId.ClientError, details);
    }
}
