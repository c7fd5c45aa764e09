using System.Collections;
using QIR.CORVANTE;
using EngineErrors = QIR.CORVANTE.ErrorService;

namespace Tivane;

/// <summary>The one way to report what the game can't live with: a pop-up, whose only way on is a new start, and a stored report.</summary>
public sealed class ErrorService : SingletonComponent<ErrorService>
{
    /// <summary>Of one report: a failure may quote all that it has read.</summary>
    private const int MostLetters = 10_000;

    private static readonly Dictionary<ErrorId, string> errorTextIds = new()
    {
        [ErrorId.ClientError] = "Embed.ErrorBody001",
        [ErrorId.ServerError] = "Embed.ErrorBody001",
        [ErrorId.MivraError] = "Embed.ErrorBody001",
    };

    [FromScene] private ErrorPopup? errorPopup;
    [FromScene] private LogReport? logReport;
    private bool isReporting;

    /// <summary>The player has been told of an error, and can only start anew.</summary>
    public bool IsShow => errorPopup is { IsShow: true };

    /// <param name="errorId">What kind of thing has failed.</param>
    /// <param name="error">The details: for the report, and for the pop-up of development builds.</param>
    /// <param name="textId">What players are told; by itself, what the kind and the details give.</param>
    public void Error(ErrorId errorId, string error, string textId = "")
    {
        var details = $"{errorId}:{error}";
        if (textId.Length == 0) textId = TextIdOf(errorId, error);
        if (ConfigService.Instance.Config.IsDevelopment) ShowErrorPopup(details, "");
        else ShowErrorPopup(LanguageService.Instance.Text(textId), details);
    }

    /// <summary>The player sees the first error only; all of them are stored.</summary>
    public void ShowErrorPopup(string body, string report)
    {
        // What fails while a failure is told would go on for ever.
        if (isReporting) return;
        isReporting = true;
        try
        {
            if (!errorPopup!.IsShow) errorPopup.ShowErrorMessage(LanguageService.Instance.Text("Embed.ErrorTitle001"), body);
            PushLogReport($"{report} : {body} : views[{string.Join(',', ViewService.Instance.GetViews<TivaneViewBase>().Select(view => view.Object.Name))}]");
            if (QIR.CORVANTE.PlatformHelper.IsPC) logReport!.SendLogReport();
        }
        finally
        {
            isReporting = false;
        }
    }

    /// <summary>Stores a report without telling the player.</summary>
    public void PushLogReport(string report)
    {
        if (string.IsNullOrEmpty(report)) return;
        Game.Log.Line(report);
        logReport!.PushLogReport(new()
        {
            userId = UserService.Instance.UserId,
            timestamp = TimeService.Instance.RealUnixTime.ToString(),
            device = PlatformHelper.GetDeviceParameter(),
            data = report.Length > MostLetters ? report[..MostLetters] : report,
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

    /// <summary>Whoever reports a request that has failed quotes why, so that nobody on the way has to know.</summary>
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
