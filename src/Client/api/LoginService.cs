using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Logs the player in, on a phone with a guest account that the device remembers.</summary>
public sealed class LoginService : SingletonComponent<LoginService>
{
    private SpAuthenticationData? spAuthenticationData;
    private Action<string>? onGotSessionId;
    private Action<string>? onGotUserId;

    /// <summary>Shows the terms of service and tells whether the player agrees.</summary>
    public delegate IEnumerator TosDelegate(Action<bool> onAgree);

    /// <summary>From the login's reply; every later request carries it.</summary>
    public string CookieSessionId { get; private set; } = "";

    /// <summary>Not 0 after a developer's login as that user.</summary>
    public long DebugLoginUserId { get; private set; }

    public bool IsLogined { get; private set; }

    public string GuestId => spAuthenticationData?.GuestId ?? "";

    public string AuthToken => spAuthenticationData?.AuthToken ?? "";

    /// <summary>Whether this device has an account in the present environment.</summary>
    public bool IsExistsSpAuthenticationData => LoginHelper.IsExistsSpAuthenticationData(SavePath);

    private static string SavePath => LoginHelper.GetSpAuthenticationDataPath(ConfigService.Instance.Environment!.Environment);

    /// <summary>
    /// Ends with <see cref="IsLogined"/> set, or without when the player refuses the terms or something has failed, which the player has
    /// been told.
    /// </summary>
    public IEnumerator Login(TosDelegate? tos) =>
        ConfigService.Instance.Config.UseDebugLogin ? DebugLogin()
        : QIR.CORVANTE.PlatformHelper.IsSP ? SpLogin(tos)
        : PcLogin();

    /// <summary>The phone's login, for the developer login.</summary>
    public void EditorLoginFromSp(Action? onEnd) => CoroutineHelper.StartCoroutineOnEndAction(this, SpLogin(null), onEnd);

    /// <summary>Creates a guest account and remembers it. Nothing is held afterwards when either has failed.</summary>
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
        // Whoever played on with an account that is lost with the next start would lose all that he has won.
        if (save.Error is { } error) Report("The new login could not be saved", error);
        else spAuthenticationData = created;
    }

    /// <summary>A file that can't be understood is set aside, because it may be all that is left of somebody's account.</summary>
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

    /// <summary>Asks the page in which the browser's client runs.</summary>
    public void GetSessionId(Action<string> listener)
    {
        onGotSessionId = listener;
        // No page is connected.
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
        catch (Exception exception) when (exception is EndOfStreamException or not (IOException or UnauthorizedAccessException))
        {
            Game.Log.Line($"The saved login is damaged: {exception.Message}");
            return null;
        }
    }

    private static void Report(string what, Exception exception) =>
        ErrorService.Instance.Error(ErrorId.ClientError, $"{what}: {WebRequest.Describe(exception)}");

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
        if (!IsLogined) Game.Log.WarnOnce("Nobody is logged in: the browser's client learns who plays from the page around it, and here is none.");
        UserService.Instance.UserId = userId!;
    }

    /// <summary>The account that this device remembers.</summary>
    public sealed class SpAuthenticationData
    {
        public string GuestId = "";
        public string AuthToken = "";
    }
}
