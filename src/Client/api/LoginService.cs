using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Logs the player in. Phones (Sp in names) use a guest account whose login is saved on the device; the browser version (Pc) uses the session of its
/// web page.
/// </summary>
public sealed class LoginService : SingletonComponent<LoginService>
{
    private SpAuthenticationData? spAuthenticationData;
    private Action<string>? onGotSessionId;
    private Action<string>? onGotUserId;

    /// <summary>Shows the terms of service, and passes to the callback whether the player accepts them.</summary>
    public delegate IEnumerator TosDelegate(Action<bool> onAgree);

    /// <summary>The session id from the reply to the login. Every later request contains it.</summary>
    public string CookieSessionId { get; private set; } = "";

    /// <summary>The user id that was chosen on the login screen for developers; 0 after a normal login.</summary>
    public long DebugLoginUserId { get; private set; }

    public bool IsLogined { get; private set; }

    public string GuestId => spAuthenticationData?.GuestId ?? "";

    public string AuthToken => spAuthenticationData?.AuthToken ?? "";

    /// <summary>Whether this device has a saved login for the current server environment.</summary>
    public bool IsExistsSpAuthenticationData => LoginHelper.IsExistsSpAuthenticationData(SavePath);

    private static string SavePath => LoginHelper.GetSpAuthenticationDataPath(ConfigService.Instance.Environment!.Environment);

    /// <summary>
    /// Logs the player in and sets <see cref="IsLogined"/>. That stays false when the player rejects the terms of service, when the browser version
    /// gets no session id, or after an error, which has then been shown to the player.
    /// </summary>
    public IEnumerator Login(TosDelegate? tos) =>
        ConfigService.Instance.Config.UseDebugLogin ? DebugLogin()
        : QIR.CORVANTE.PlatformHelper.IsSP ? SpLogin(tos)
        : PcLogin();

    /// <summary>Logs in with the device's guest account, on any platform and without showing the terms of service.</summary>
    public void EditorLoginFromSp(Action? onEnd) => CoroutineHelper.StartCoroutineOnEndAction(this, SpLogin(null), onEnd);

    /// <summary>Creates a guest account and saves its login on the device. If either fails, no account is used.</summary>
    public IEnumerator CreateSpAuthenticationData()
    {
        spAuthenticationData = null;
        SpAuthenticationData? created = null;
        var platformType = ((int)PlatformHelper.PlatformType).ToString(CultureInfo.InvariantCulture);
        yield return APIService.Instance.SendAccount<GuestStruct>("account/create", new() { ["platform_type"] = platformType },
            guest => created = new() { GuestId = guest.GuestId, AuthToken = guest.AuthToken });
        if (created is null) yield break;
        var path = SavePath;
        var save = Game.Jobs.Run(() =>
        {
            LoginHelper.SaveSpAuthenticationData(path, created);
            return true;
        });
        yield return save;
        // An account whose login couldn't be saved is not used: it would be lost at the next start, together with everything the player had won.
        if (save.Error is { } error) Report("The new login could not be saved", error);
        else spAuthenticationData = created;
    }

    /// <summary>
    /// Loads the saved login. A damaged file is renamed instead of deleted, because it may be the only remaining trace of the player's account.
    /// </summary>
    public void LoadSpAuthenticationData()
    {
        var path = SavePath;
        try
        {
            if (Read(path) is { } data)
            {
                spAuthenticationData = data;
                return;
            }
            Directory.Move(path, $"{path}.unreadable-{TimeService.Instance.RealUnixTime}");
            ErrorService.Instance.ShowErrorPopup(LanguageService.Instance.Text("Embed.LoginError001"), "The saved login can't be read");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Report("The saved login can't be opened", exception);
        }
    }

    /// <summary>Gets the session id from the web page in which the browser version of the game runs.</summary>
    public void GetSessionId(Action<string> listener)
    {
        onGotSessionId = listener;
        // No web page is connected to the game yet, so the session id is always empty.
        OnGotSessionIdCallback("");
    }

    public void GetUserId(Action<string> listener)
    {
        onGotUserId = listener;
        OnGotUserIdCallback("");
    }

    public void OnGotSessionIdCallback(string sessionId) => onGotSessionId?.Invoke(sessionId);

    public void OnGotUserIdCallback(string userId) => onGotUserId?.Invoke(userId);

    private static SpAuthenticationData? Read(string path)
    {
        try
        {
            return LoginHelper.LoadSpAuthenticationData(path);
        }
        // An unexpected end of the file is an IOException too, but it means that the file is damaged.
        catch (Exception exception) when (exception is EndOfStreamException or not (IOException or UnauthorizedAccessException))
        {
            Game.Log.Line($"The saved login is damaged: {exception.Message}");
            return null;
        }
    }

    private static void Report(string what, Exception exception) =>
        ErrorService.Instance.Error(ErrorId.ClientError, $"{what}: {exception.Message}", ErrorKinds.Of(exception));

    private IEnumerator DebugLogin()
    {
        var views = ViewService.Instance;
        var opening = views.AddView(new DebugLoginView.Context { OnInputedUserId = userId => DebugLoginUserId = userId });
        yield return opening;
        if (!opening.IsCompleted) yield break;
        yield return Wait.While(() => views.GetView<DebugLoginView>() is not null);
        IsLogined = true;
    }

    private IEnumerator SpLogin(TosDelegate? tos)
    {
        if (IsExistsSpAuthenticationData) LoadSpAuthenticationData();
        else
        {
            var isAgreed = true;
            if (tos is not null) yield return tos(agree => isAgreed = agree);
            if (!isAgreed) yield break;
            yield return CreateSpAuthenticationData();
        }
        if (spAuthenticationData is null) yield break;
        var formFields = new Dictionary<string, string> { ["guest_id"] = GuestId, ["auth_token"] = AuthToken, ["agree"] = "1" };
        yield return APIService.Instance.SendAccount<LoginStruct>("account/login", formFields, login =>
        {
            CookieSessionId = login.PhpSessId;
            IsLogined = true;
            UserService.Instance.UserId = login.UserId;
        });
    }

    private IEnumerator PcLogin()
    {
        string? sessionId = null, userId = null;
        GetSessionId(answer => sessionId = answer);
        GetUserId(answer => userId = answer);
        yield return Wait.Until(() => sessionId is not null && userId is not null);
        CookieSessionId = sessionId!;
        IsLogined = sessionId!.Length > 0;
        if (!IsLogined) Game.Log.WarnOnce("Not logged in: the browser version needs a session id from the web page around it, and there is none.");
        UserService.Instance.UserId = userId!;
    }

    /// <summary>The login of a guest account, as it is saved on the device.</summary>
    public sealed class SpAuthenticationData
    {
        public string GuestId = "";
        public string AuthToken = "";
    }
}
