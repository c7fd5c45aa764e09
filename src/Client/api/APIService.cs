using System.Collections;
using System.Globalization;
using System.Text;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The way to the game server: posts a record and hands the reply's records to everyone who wants to see them, the record cache first.
/// Nothing can be touched until the reply is there. A failure is shown here, once for all; its caller never hears of it.
/// </summary>
public sealed class APIService : SingletonComponent<APIService>
{
    /// <summary>Enough of an unreadable reply to see what it is.</summary>
    private const int LongestReported = 500;

    /// <summary>Their replies carry what logs a player in.</summary>
    private static readonly string[] secretEndPoints = ["account/", "linkage/"];

    /// <summary>What players are told of failures that are no fault of the game's.</summary>
    private static readonly Dictionary<string, string> errorTextIds = new()
    {
        [ErrorCode.ProgressLost] = "Embed.ProgressError001",
        [ErrorCode.Outdated] = "Embed.OutdatedError001",
        [ErrorCode.StorageFull] = "Embed.StorageError001",
    };

    private readonly Dictionary<Type, List<IAPIReceiver>> apiReceivers = [];
    private readonly Dictionary<string, Func<ErrorStruct, TivaneViewContext>> onReceiveErrorActions = new()
    {
        ["100"] = static error => new MaintenanceView.Context { Message = error.Message },
        ["1001"] = static _ => new UpdateRequiredPopupView.Context { Type = UpdateRequiredPopupView.UpdateType.Store },
        ["1002"] = RequireReload,
        ["1003"] = RequireReload,
        ["1004"] = RequireReload,
    };

    /// <summary>
    /// After one of the errors that have a view of their own, which stays, nothing more can be done about another until a new start.
    /// </summary>
    private bool isShowNormalError;

    /// <summary>
    /// Posts a record; the callback gets the reply's record of the same class. The handle ends in any case, also without a reply: a flow
    /// that can't go on without one yields <see cref="SendAsync{T}"/> instead.
    /// </summary>
    public Step Send<T>(string endPoint, T request, Action<T> onReceive) where T : BaseStruct => Send(endPoint, request, onReceive, isAside: false);

    /// <summary>Tells the server what nobody waits for, such as that something new has been looked at. When that gets lost, it just stays new.</summary>
    public void Tell<T>(string endPoint, T request) where T : BaseStruct => Send(endPoint, request, static _ => { }, isAside: true);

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
    /// For flows: <c>yield return APIService.Instance.SendAsync(…)</c> goes on when the reply is there. When there is none, the whole step
    /// that waits ends at this point, and what it holds in <c>using</c> and <c>finally</c> is released. A step that has ended before the reply,
    /// because its screen has gone, hears nothing of it.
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

    /// <summary>The calls that come before a login: plain form fields, and nothing that tells who asks.</summary>
    public Step SendAccount<T>(string endPoint, Dictionary<string, string> formFields, Action<T> onReceive) where T : BaseStruct =>
        Post(endPoint, APIHelper.GetApiParamString(isBinaryType: true), formFields, onReceive);

    public void AddReceiver(IAPIReceiver receiver)
    {
        if (!apiReceivers.TryGetValue(receiver.APIType, out var receivers)) apiReceivers.Add(receiver.APIType, receivers = []);
        // Whoever asks again because an answer was lost brings it a second time, and takes it away once.
        if (!receivers.Contains(receiver)) receivers.Add(receiver);
    }

    public void RemoveReceiver(IAPIReceiver receiver) => apiReceivers.GetValueOrDefault(receiver.APIType)?.Remove(receiver);

    private static UpdateRequiredPopupView.Context RequireReload(ErrorStruct error) => new() { Type = UpdateRequiredPopupView.UpdateType.Reload };

    private static void Report(string details, string textId = "") => ErrorService.Instance.Error(ErrorId.ServerError, details, textId);

    private static void ReportUnreadable(string endPoint, byte[] body, string failure)
    {
        var isSecret = secretEndPoints.Any(start => endPoint.StartsWith(start, StringComparison.Ordinal));
        var text = isSecret ? endPoint : $"{endPoint}:{Encoding.UTF8.GetString(body.AsSpan(0, Math.Min(body.Length, LongestReported)))}";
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
                Game.Log.Warning($"'{endPoint}' has failed, and nobody waits for it.");
            else if (reply.Failure.Length > 0) ReportUnreadable(endPoint, body, reply.Failure);
            else OnReceive(reply, onReceive);
        })
        { Decode = APIReply.Read };
        requester.OnError += failed =>
        {
            input?.Dispose();
            if (isAside) Game.Log.Warning($"'{endPoint}' has failed, and nobody waits for it: {failed.Error}");
            else Report($"API Request Error [{failed.Error}]");
        };
        return StartStep(Run());

        IEnumerator Run()
        {
            // The lock ends here too when the request is broken off.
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
            // A receiver may take itself off the list.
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
