using System.Collections;
using System.Globalization;
using System.Text;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Sends records to the game server, and passes the records in the reply to all registered receivers, the record cache first. The player's input is
/// locked until the reply arrives. Errors are shown to the player here; the caller isn't notified of them.
/// </summary>
public sealed class APIService : SingletonComponent<APIService>
{
    /// <summary>How many bytes of an unreadable reply an error report quotes: enough to recognise what it is.</summary>
    private const int MaxReportedBytes = 500;

    /// <summary>The calls whose replies contain login data, which must not get into logs and error reports.</summary>
    private static readonly string[] secretEndPoints = ["account/", "linkage/"];

    /// <summary>
    /// The calls that are sent again until the server can be reached. The server executes each of them once, or it doesn't matter how often.
    /// </summary>
    private static readonly string[] repeatedEndPoints = ["live/livefinishstructnew", "tutorial/livefinish", "tutorial/settutorialprogress"];

    /// <summary>The ids of the texts that players see for errors that aren't the game's fault, by error code.</summary>
    private static readonly Dictionary<string, string> errorTextIds = new()
    {
        [ErrorCode.ProgressLost] = "Embed.ProgressError001",
        [ErrorCode.Outdated] = "Embed.OutdatedError001",
        [ErrorCode.StorageFull] = "Embed.StorageError001",
    };

    private readonly Dictionary<Type, List<IAPIReceiver>> apiReceivers = [];

    /// <summary>
    /// Creates the view that an error code of the server opens: 100 for maintenance, 1001 for an outdated client, 1002 to 1004 for outdated data.
    /// </summary>
    private readonly Dictionary<string, Func<ErrorStruct, TivaneViewContext>> onReceiveErrorActions = new()
    {
        ["100"] = static error => new MaintenanceView.Context { Message = error.Message },
        ["1001"] = static _ => new UpdateRequiredPopupView.Context { Type = UpdateRequiredPopupView.UpdateType.Store },
        ["1002"] = RequireReload,
        ["1003"] = RequireReload,
        ["1004"] = RequireReload,
    };

    /// <summary>
    /// Whether an error with a view of its own has occurred, such as maintenance. That view stays until the game restarts, so further errors of this
    /// kind are ignored.
    /// </summary>
    private bool isShowNormalError;

    /// <summary>
    /// Sends a record; the callback gets the record of the same class from the reply. The returned step ends even if there is no reply. Code that
    /// can't continue without the reply yields <see cref="SendAsync{T}"/> instead.
    /// </summary>
    public Step Send<T>(string endPoint, T request, Action<T> onReceive) where T : BaseStruct => Send(endPoint, request, onReceive, isAside: false);

    /// <summary>
    /// Sends a message that needs no reply, such as that the player has looked at a new item. The input isn't locked, and a failure only causes a
    /// warning in the log.
    /// </summary>
    public void SendInBackground<T>(string endPoint, T request) where T : BaseStruct => Send(endPoint, request, static _ => { }, isAside: true);

    private Step Send<T>(string endPoint, T request, Action<T> onReceive, bool isAside) where T : BaseStruct
    {
        var envelope = new APIStruct();
        envelope.SetStruct(request);
        var formFields = new Dictionary<string, string> { ["data"] = envelope.GetSerialize() };
        var userId = LoginService.Instance.DebugLoginUserId;
        if (userId != 0) formFields["user_id"] = userId.ToString(CultureInfo.InvariantCulture);
        var param = APIHelper.GetApiParamString(
            isBinaryType: true, isSession: true, isUserId: true, isClientVersion: true, isIndexVersion: true);
        return Post(endPoint, param, formFields, onReceive, isAside);
    }

    /// <summary>
    /// Sends a record and waits for the reply: <c>yield return APIService.Instance.SendAsync(…)</c>. If there is no reply, the whole waiting step
    /// ends here, after running its <c>using</c> and <c>finally</c> blocks. If the waiting step ends before the reply arrives, <paramref
    /// name="onReceive"/> isn't called.
    /// </summary>
    public IEnumerator SendAsync<T>(string endPoint, T request, Action<T>? onReceive = null) where T : BaseStruct
    {
        var (isReceived, isWaiting) = (false, true);
        try
        {
            yield return Send<T>(endPoint, request, reply =>
            {
                if (isWaiting) onReceive?.Invoke(reply);
                isReceived = true;
            });
        }
        finally
        {
            isWaiting = false;
        }
        if (!isReceived) yield return Step.GiveUp;
    }

    /// <summary>Sends form fields to the calls that are used before the login. The request contains no user id and no session id.</summary>
    public Step SendAccount<T>(string endPoint, Dictionary<string, string> formFields, Action<T> onReceive) where T : BaseStruct =>
        Post(endPoint, APIHelper.GetApiParamString(isBinaryType: true), formFields, onReceive);

    public void AddReceiver(IAPIReceiver receiver)
    {
        if (!apiReceivers.TryGetValue(receiver.APIType, out var receivers)) apiReceivers.Add(receiver.APIType, receivers = []);
        // The same receiver may be registered twice, when a request is repeated after a lost reply. It is only removed once, so it must only be
        // stored once.
        if (!receivers.Contains(receiver)) receivers.Add(receiver);
    }

    public void RemoveReceiver(IAPIReceiver receiver) => apiReceivers.GetValueOrDefault(receiver.APIType)?.Remove(receiver);

    private static UpdateRequiredPopupView.Context RequireReload(ErrorStruct error) => new() { Type = UpdateRequiredPopupView.UpdateType.Reload };

    private static void Report(string details, string textId = "") => ErrorService.Instance.Error(ErrorId.ServerError, details, textId);

    private static void ReportUnreadable(string endPoint, byte[] body, string failure)
    {
        var isSecret = secretEndPoints.Any(start => endPoint.StartsWith(start, StringComparison.Ordinal));
        var text = isSecret ? endPoint : $"{endPoint}:{Encoding.UTF8.GetString(body.AsSpan(0, Math.Min(body.Length, MaxReportedBytes)))}";
        Game.Log.Line(text);
        Game.Log.Line(failure);
        Report($"{text}:{failure}");
    }

    private Step Post<T>(string endPoint, string param, Dictionary<string, string> formFields, Action<T> onReceive, bool isAside = false) where T : BaseStruct
    {
        var input = isAside ? null : InputService.Instance.ScopeLock();
        var requester = new APIRequester(APIHelper.GetApiUrl(endPoint, param), formFields, (requester, body) =>
        {
            input?.Dispose();
            var reply = (APIReply)requester.Decoded!;
            if (isAside && (reply.Failure.Length > 0 || reply.Records.Any(static record => record is ErrorStruct)))
                Game.Log.Warning($"'{endPoint}' has failed. The game continues without its reply.");
            else if (reply.Failure.Length > 0) ReportUnreadable(endPoint, body, reply.Failure);
            else OnReceive(reply, onReceive);
        })
        { Decode = APIReply.Read, IsRepeated = repeatedEndPoints.Contains(endPoint) };
        requester.OnError += failed =>
        {
            input?.Dispose();
            if (isAside) Game.Log.Warning($"'{endPoint}' has failed, and the game continues without its reply: {failed.Error}");
            else ErrorService.Instance.Error(ErrorId.ServerError, $"API Request Error [{failed.Error}]", failed.ErrorKind);
        };
        return StartStep(Run());

        IEnumerator Run()
        {
            // Also releases the input lock when the request is cancelled.
            using (input) yield return HttpService.Instance.Request(requester);
        }
    }

    private void OnReceive<T>(APIReply reply, Action<T> onReceive) where T : BaseStruct
    {
        TimeService.Instance.BaseUnixTime = reply.CurrentTime;
        if (reply.Records.OfType<ErrorStruct>().FirstOrDefault() is { } error)
        {
            OnReceiveError(error);
            return;
        }
        T? result = null;
        foreach (var record in reply.Records)
        {
            if (record.GetType() == typeof(T)) result = (T)record;
            // Enumerates a copy, because a receiver may remove itself from the list when it is called.
            foreach (var receiver in apiReceivers.GetValueOrDefault(record.GetType())?.ToArray() ?? []) receiver.Action(record);
        }
        if (result is null) Report($"OnReceive [{typeof(T).Name}] receive is null");
        else onReceive(result);
    }

    private void OnReceiveError(ErrorStruct error)
    {
        if (!onReceiveErrorActions.TryGetValue(error.ErrorCode, out var noticeOf))
            Report($"{error.ErrorCode}/{error.Message}", errorTextIds.GetValueOrDefault(error.ErrorCode, ""));
        else if (!isShowNormalError)
        {
            isShowNormalError = true;
            StartStep(ServerNotice.Insist(noticeOf(error)));
        }
    }
}
