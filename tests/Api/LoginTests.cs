/*
 * Plays the login of LoginService against a test server that answers with fixed envelopes. Login
 * starts the step and runs frames until it ends, while Ask plays the part of the player who is
 * shown the terms. The tests then compare the state of the service, the requests the server
 * received, the error text and the login file at SavePath. ReplaceService stands for a restart,
 * after which the saved file has to supply the account.
 */
using System.Collections;
using System.Formats.Nrbf;
using QIR.CORVANTE;

namespace Tivane.Tests.Api;

public sealed class LoginTests : ApiTest
{
    private readonly List<string> questions = [];

    /// <summary>
    /// Read only when Ask gives its answer, so a test can change it between two logins.
    /// </summary>
    private bool agrees = true;

    public LoginTests()
    {
        Server.Answer = static call => call.Path switch
        {
            "/api/account/create" => new(Envelope(("GuestStruct", """{"GuestId":"g1","AuthToken":"t1"}"""))),
            "/api/account/login" => new(Envelope(("LoginStruct", """{"Result":1,"PhpSessId":"s1","UserId":"u1"}"""))),
            _ => new(Envelope(("EmptyStruct", "{}"))),
        };
    }

    private static LoginService Service => LoginService.Instance;

    /// <summary>
    /// The file name contains the MD5 hash of "Test". The first test changes the name of the
    /// environment and then expects a new account, so a saved login counts for one environment
    /// only.
    /// </summary>
    private string SavePath => $"{Loop.Storage.Folder}/sp-{EncryptHelper.Md5hex("Test")}";

    [Fact]
    public void The_first_start_asks_for_the_terms_and_creates_an_account_and_the_next_start_logs_in()
    {
        Login();
        Assert.True(Service.IsLogined);
        Assert.Equal(["terms"], questions);
        Assert.Equal(["/api/account/create?bin=googleplay platform_type=2", "/api/account/login?bin=googleplay guest_id=g1&auth_token=t1&agree=1"], Calls());
        var (config, file) = (ConfigService.Instance.Config, File.ReadAllBytes(SavePath));
        // The file is decrypted and decoded here without the service, to check the type name and
        // the member names as they are stored.
        var saved = (ClassRecord)NrbfDecoder.Decode(new MemoryStream(EncryptHelper.Decrypt(file, config.LoginEncryptKey, config.LoginEncryptIv)!));
        Assert.Equal("Tivane.LoginService+SpAuthenticationData", saved.TypeName.FullName);
        Assert.Equal(["GuestId", "AuthToken"], saved.MemberNames);

        // The new service must find the account in the file: no question, no creation, only the
        // login request.
        ReplaceService();
        Assert.False(Service.IsLogined);
        Login();
        Assert.True(Service.IsLogined);
        Assert.Equal(["terms"], questions);
        Assert.Equal(["/api/account/login?bin=googleplay guest_id=g1&auth_token=t1&agree=1"], Calls());

        Server.Calls.Clear();
        var step = APIService.Instance.Send("any", new EmptyStruct(), static _ => { });
        FramesUntil(() => step.HasEnded);
        Assert.Equal($"?bin=googleplay&sess=s1&user_id=u1&client={GameOptions.ProgramVersion}", Assert.Single(Server.Calls).Query);

        ReplaceService();
        // No login is saved under this name, so two requests are expected again, one to create an
        // account and one to log in.
        ConfigService.Instance.Environment!.Environment = "Another";
        Server.Calls.Clear();
        Login();
        Assert.Equal(2, Calls().Length);
    }

    [Fact]
    public void A_player_who_refuses_the_terms_is_asked_again_at_the_next_login()
    {
        agrees = false;
        Login();
        Assert.False(Service.IsLogined);
        // A refusal is no error: nothing is sent and no error text appears.
        Assert.Empty(Server.Calls);
        Assert.Null(ErrorText);
        agrees = true;
        Login();
        Assert.True(Service.IsLogined);
    }

    [Fact]
    public void A_new_account_that_cannot_be_saved_is_not_used()
    {
        // A folder with the name of the temporary file makes saving fail.
        Directory.CreateDirectory(SavePath + ".new");
        Login();
        Assert.False(Service.IsLogined);
        Assert.Equal("", Service.AuthToken);
        Assert.Contains("could not be saved", ErrorText);
        // The account was created on the server, but without a saved file the login request must
        // not follow.
        Assert.Equal(["/api/account/create"], Server.Calls.Select(call => call.Path));
    }

    [Fact]
    public void A_full_disk_is_named_as_the_reason_why_the_login_cannot_be_saved()
    {
        // Where a full disk can't be simulated, the test ends here and counts as passed.
        if (!FullDisk.TrySimulateAt(SavePath + ".new")) return;
        ConfigService.Instance.Config.IsDevelopment = false;
        Login();
        Assert.False(Service.IsLogined);
        Assert.Contains("Embed.StorageError001", ErrorText);
    }

    [Fact]
    public void A_folder_in_place_of_the_login_file_is_moved_away_and_reported()
    {
        Directory.CreateDirectory(SavePath);
        Login();
        Assert.Contains("LoginError001", ErrorText);
        Login();
        Assert.True(Service.IsLogined);
        Assert.True(File.Exists(SavePath));
    }

    /// <summary>
    /// The texts fail at different points: an empty file, 15 bytes, exactly 16 bytes, and a file
    /// that is encrypted correctly but holds a record of another class.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("no login at all")]
    [InlineData("sixteen letters.")]
    [InlineData("another record")]
    public void A_damaged_login_file_is_moved_away_and_reported(string content)
    {
        var config = ConfigService.Instance.Config;
        var bytes = content == "another record"
            ? EncryptHelper.Encrypt(NrbfWriter.Write(new TextKeyValue()), config.LoginEncryptKey, config.LoginEncryptIv)!
            : System.Text.Encoding.UTF8.GetBytes(content);
        File.WriteAllBytes(SavePath, bytes);
        Login();
        Assert.False(Service.IsLogined);
        Assert.Contains("LoginError001", ErrorText);
        Assert.Empty(Server.Calls);
        // The only file left that begins with sp- still has the damaged bytes, so the content is
        // kept under a name with the same beginning. After the next login there are two: this one
        // and the new login file.
        Assert.Equal(bytes, File.ReadAllBytes(Assert.Single(Directory.GetFiles(Loop.Storage.Folder, "sp-*"))));
        Login();
        Assert.True(Service.IsLogined);
        Assert.Equal(2, Directory.GetFiles(Loop.Storage.Folder, "sp-*").Length);
    }

    /// <summary>
    /// The number counts the requests up to and including the failed one, so a request that fails
    /// with status 500 must not be repeated.
    /// </summary>
    [Theory]
    [InlineData("/api/account/create", 1)]
    [InlineData("/api/account/login", 2)]
    public void A_failed_request_ends_the_login(string path, int calls)
    {
        // The usual answer is kept in a variable, because a lambda that read Server.Answer when
        // called would call itself without end.
        var usual = Server.Answer;
        Server.Answer = call => call.Path == path ? new("Sorry", 500) : usual(call);
        Login();
        Assert.False(Service.IsLogined);
        Assert.NotNull(ErrorText);
        Assert.Equal(calls, Server.Calls.Count);
    }

    [Fact]
    public void A_developer_can_log_in_as_any_user()
    {
        ConfigService.Instance.Config.UseDebugLogin = true;
        DebugLoginView.Context? context = null;
        ViewService.Instance.OnViewWillAdd += added =>
        {
            context = added.GetContext<DebugLoginView.Context>();
            return Array.Empty<object>().GetEnumerator();
        };
        // No function for the terms is passed, since the login by user ID does not ask for them.
        var login = Host.StartStep(Service.Login(null));
        FramesUntil(() => ViewService.Instance.GetView<DebugLoginView>() is { IsLoaded: true });
        Frames(5);
        Assert.False(login.HasEnded);
        var view = ViewService.Instance.GetView<DebugLoginView>()!;
        context!.OnInputedUserId!(77);
        ViewService.Instance.RemoveView(view);
        FramesUntil(() => login.HasEnded);
        Assert.True(Service.IsLogined);
        var step = APIService.Instance.Send("any", new EmptyStruct(), static _ => { });
        FramesUntil(() => step.HasEnded);
        // The single call shows that no account was created or logged in on the server. The chosen
        // user is sent in the body of the request.
        Assert.EndsWith("&user_id=77", Assert.Single(Server.Calls).Body);
    }

    private void Login()
    {
        var login = Host.StartStep(Service.Login(Ask));
        FramesUntil(() => login.HasEnded);
    }

    private IEnumerator Ask(Action<bool> onAgree)
    {
        questions.Add("terms");
        // Waiting before the answer makes the login go on over several frames, as it does with a
        // real question.
        yield return null;
        onAgree(agrees);
    }

    /// <summary>Replaces the login service with a new one, as a restart of the game does.</summary>
    private void ReplaceService()
    {
        // The object that holds the service is fetched first, because Service can't be used to
        // reach it after Destroy. Frames run before the new service is added, so that the old one
        // is gone by then. The server's calls are cleared so that later checks see only those of
        // the new service.
        var home = Service.Object;
        Service.Destroy();
        Frames();
        home.Add<LoginService>();
        Server.Calls.Clear();
    }

    private string[] Calls() => [.. Server.Calls.Select(call => $"{call.Path}{call.Query} {call.Body}")];
}
