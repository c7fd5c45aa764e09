using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

public static class APIHelper
{
    /// <summary>The server writes "0" for an id that is not set.</summary>
    public static bool IsSettingId(string? id) => id is not (null or "" or "0");

    /// <summary>
    /// Answers at once from what has arrived before, else asks the server. Gives the request's step, or nothing when no request was needed.
    /// A flow that can't go on without the answer yields <see cref="SendOrFindCacheAsync{T}"/> instead.
    /// </summary>
    public static Step? SendOrFindCache<T>(string endPoint, T request, Action<T> onReceive) where T : BaseStruct
    {
        if (FindCache<T>(endPoint) is not { } cached) return APIService.Instance.Send(endPoint, request, onReceive);
        onReceive(cached);
        return null;
    }

    /// <inheritdoc cref="APIService.SendAsync{T}"/>
    public static IEnumerator SendOrFindCacheAsync<T>(string endPoint, T request, Action<T>? onReceive = null) where T : BaseStruct
    {
        if (FindCache<T>(endPoint) is { } cached) onReceive?.Invoke(cached);
        else yield return APIService.Instance.SendAsync(endPoint, request, onReceive);
    }

    /// <summary>
    /// Waits for several requests, or what else doesn't need one another: on a slow line that takes as long as the longest of them alone. When one
    /// of them ends without what it was for, so does the whole step that waits.
    /// </summary>
    public static IEnumerator SideBySide(params IEnumerable<IEnumerator> flows)
    {
        Step[] steps = [.. flows.Select(static flow => APIService.Instance.StartStep(flow))];
        try
        {
            foreach (var step in steps)
            {
                yield return step;
                if (!step.IsCompleted) yield return Step.GiveUp;
            }
        }
        finally
        {
            foreach (var step in steps) step.Stop();
        }
    }

    /// <summary>
    /// For what the server refuses only when something is wrong, such as moving a card that is not there. The player is told as of any failure, and
    /// the caller never hears of it: nothing looks done that isn't.
    /// </summary>
    public static Step SendAgreed<T>(string endPoint, T request, Action<T> onAgreed) where T : BaseStruct =>
        APIService.Instance.Send(endPoint, request, reply =>
        {
            if (IsAgreed(endPoint, reply.StatusCode)) onAgreed(reply);
        });

    /// <inheritdoc cref="SendAgreed{T}"/>
    public static IEnumerator SendAgreedAsync<T>(string endPoint, T request, Action<T>? onAgreed = null) where T : BaseStruct
    {
        var isAgreed = false;
        yield return APIService.Instance.SendAsync(endPoint, request, reply =>
        {
            isAgreed = IsAgreed(endPoint, reply.StatusCode);
            if (isAgreed) onAgreed?.Invoke(reply);
        });
        if (!isAgreed) yield return Step.GiveUp;
    }

    public static string GetApiUrl(string endPoint, string param) => $"{ConfigService.Instance.Environment!.BaseUrl}api/{endPoint}{param}";

    /// <summary>The query text that tells the server who asks, and with which client and content.</summary>
    public static string GetApiParamString(Dictionary<string, string>? param = null, bool isBinaryType = false, bool isSession = false,
        bool isUserId = false, bool isClientVersion = false, bool isIndexVersion = false, bool isMasterVersion = false)
    {
        param ??= [];
        if (isBinaryType) param["bin"] = PlatformHelper.BinaryType.ToString().ToLowerInvariant();
        if (isSession) param["sess"] = LoginService.Instance.CookieSessionId;
        if (isUserId) param["user_id"] = UserService.Instance.UserId;
        if (isClientVersion) param["client"] = Bootstrap.GetVersion();
        if (isIndexVersion) AddSet("bundle", AssetBundleService.Instance.AssetVersion);
        if (isIndexVersion) AddSet("verdo", BindoraService.Instance.VerdoVersion);
        if (isMasterVersion) AddSet("master", UserService.Instance.MasterDataVersion);
        return GetParamString(param);

        void AddSet(string key, string? value)
        {
            if (!string.IsNullOrEmpty(value)) param[key] = value;
        }
    }

    public static string GetParamString(IReadOnlyDictionary<string, string>? param) =>
        param is { Count: > 0 } ? "?" + string.Join('&', param.Select(static entry => $"{entry.Key}={entry.Value}")) : "";

    private static bool IsAgreed(string endPoint, StatusCode status)
    {
        if (status == StatusCode.OK) return true;
        ErrorService.Instance.Error(ErrorId.ServerError, $"The server has refused '{endPoint}': {status}");
        return false;
    }

    private static T? FindCache<T>(string endPoint) where T : BaseStruct =>
        TutorialService.IsTutorialEndPoint(endPoint) ? null : UserService.Instance.StructCache.Get<T>();
}
