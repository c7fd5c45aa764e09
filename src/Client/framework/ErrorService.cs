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
    /// <param name="textId">The id of the text for the player. If it is empty, the text is chosen by the error id.</param>
    public void Error(ErrorId errorId, string error, string textId = "")
    {
        var details = $"{errorId}:{error}";
        if (textId.Length == 0) textId = errorTextIds[errorId];
        if (ConfigService.Instance.Config.IsDevelopment) ShowErrorPopup(details, "");
        else ShowErrorPopup(LanguageService.Instance.Text(textId), details);
    }

    /// <summary>Reports an error of which the player may be able to mend the cause. The text that they see depends on its kind.</summary>
    public void Error(ErrorId errorId, string error, ErrorKind kind) => Error(errorId, error, kind switch
    {
        ErrorKind.ConnectionLost => "Embed.ConnectionError001",
        ErrorKind.DiskFull => "Embed.StorageError001",
        _ => "",
    });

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
        EngineErrors.Instance.Reported += OnErrorReported;
        yield break;
    }

    protected override void OnFinalize()
    {
        if (!EngineErrors.IsValid) return;
        EngineErrors.Instance.RemoveErrorLogCallback(OnErrorLogged);
        EngineErrors.Instance.Reported -= OnErrorReported;
    }

    private void OnErrorReported(string error, ErrorKind kind) => Error(ErrorId.ClientError, error, kind);

    private void OnErrorLogged(string condition, string stackTrace, LogKind type)
    {
        var details = condition + stackTrace;
        if (ConfigService.Instance.Config.IsDevelopment) ShowErrorPopup(details, "");
        else Error(ErrorId.ClientError, details, details.Contains(ViewService.MissingView, StringComparison.Ordinal) ? "Embed.ViewError001" : "");
    }
}
