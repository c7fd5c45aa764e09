using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

public static class APIHelper
{
    /// <summary>Whether an id is set. The server uses "0" for an id that isn't.</summary>
    public static bool IsSettingId(string? id) => id is not (null or "" or "0");

    /// <summary>
    /// Passes the cached record to the callback at once or, if there is none, requests it from the server. Returns the step of the request, or null
    /// if none was needed. Code that can't continue without the record yields <see cref="SendOrFindCacheAsync{T}"/> instead.
    /// </summary>
    public static Step? SendOrFindCache<T>(string endPoint, T request, Action<T> onReceive) where T : BaseStruct
    {
        if (FindCache<T>(endPoint) is not { } cached) return APIService.Instance.Send(endPoint, request, onReceive);
        onReceive(cached);
        return null;
    }

    /// <summary>
    /// Passes the cached record to the callback or, if there is none, requests it from the server. If no reply arrives, the whole waiting step ends
    /// here.
    /// </summary>
    public static IEnumerator SendOrFindCacheAsync<T>(string endPoint, T request, Action<T>? onReceive = null) where T : BaseStruct
    {
        if (FindCache<T>(endPoint) is { } cached) onReceive?.Invoke(cached);
        else yield return APIService.Instance.SendAsync(endPoint, request, onReceive);
    }

    /// <summary>
    /// Runs several steps that don't depend on each other, such as requests, at the same time and waits for all of them. On a slow connection this
    /// takes only as long as the longest one. If one of them fails, the waiting step ends too.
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
    /// Sends a request that the server refuses only because of a fault, such as moving a card that doesn't exist. A refusal is shown to the player as
    /// an error, and <paramref name="onAgreed"/> is only called on success.
    /// </summary>
    public static Step SendOrShowRefusal<T>(string endPoint, T request, Action<T> onAgreed) where T : BaseStruct =>
        APIService.Instance.Send(endPoint, request, reply =>
        {
            if (IsAgreed(endPoint, reply.StatusCode)) onAgreed(reply);
        });

    /// <summary>
    /// Sends a request that the server refuses only because of a fault. A refusal is shown to the player as an error, and the whole waiting step ends
    /// here.
    /// </summary>
    public static IEnumerator SendOrShowRefusalAsync<T>(string endPoint, T request, Action<T>? onAgreed = null) where T : BaseStruct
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

    /// <summary>
    /// Returns the query string of a request. Each flag adds a value that identifies the user, the client or the version of its content.
    /// </summary>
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

    /// <summary>Returns null if no record of this class is cached. Calls of the tutorial are always sent to the server.</summary>
    private static T? FindCache<T>(string endPoint) where T : BaseStruct =>
        TutorialService.IsTutorialEndPoint(endPoint) ? null : UserService.Instance.StructCache.Get<T>();
}
