using QIR.CORVANTE;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Api;

/// <summary>Base class with the services that communicate with the game server, and a server whose replies are written in the test.</summary>
public abstract class ApiTest : SceneTest
{
    private Scene services;

    protected ApiTest()
    {
        SceneTypes.Register(typeof(APIService).Assembly);
        Files["TivaneConfigProvider.asset"] = """<TivaneConfigProvider configSource="Config.asset" />""";
        Files["Config.asset"] = Config;
        foreach (var view in new[] { "MaintenanceView bodyText='#Text'", "UpdateRequiredPopupView informationText='#Text'",
            "DebugEnvironmentSelectView root='#Buttons' buttonSrc='#Button'",
                     "DebugLoginView userIdInputField='#Field' userIdLoginButton='#Button' spCreateButton='#Button' spLoginButton='#Button'" })
            Files[$"Views/{view.Split(' ')[0]}.scene"] = $"""
                <Scene><Object name="{view.Split(' ')[0]}"><{view} /><Object name="Text"><StandardText /></Object><Object name="Field"><StandardInputField /></Object>
                  <Object name="Buttons"><Object name="Button"><StandardButton /><Object name="Label"><StandardText /></Object></Object></Object></Object></Scene>
                """;
        Server = new(Clock);
        AtEnd(Server.Dispose);
        services = OpenServices();
        Host = new SceneObject("Host", Scene).Add<TestHost>();
    }

    protected WebServer Server { get; }

    protected Component Host { get; }

    protected virtual string Config => """
        <TivaneConfig Name="Test" IsDevelopment="true" LoginEncryptKey="0123456789abcdef0123456789abcdef" LoginEncryptIv="0123456789abcdef" />
        """;

    /// <summary>Text of the error pop-up; null while the pop-up is closed.</summary>
    protected string? ErrorText
    {
        get
        {
            var popup = services.Find("ErrorPopup/Popup");
            return popup is { Active: true } ? popup.Find("Body")!.Get<StandardText>()!.Text : null;
        }
    }

    /// <summary>Closes and opens all services, as the game does when it restarts after an error. The player's files stay.</summary>
    protected void Restart()
    {
        Loop.Scenes.Unload(services);
        Frames(3);
        services = OpenServices();
    }

    /// <summary>
    /// Returns an envelope, the JSON of a reply with several records, as the server writes it. Each record is given by its class name and its own
    /// JSON.
    /// </summary>
    protected static string Envelope(params (string Name, string Json)[] records)
    {
        var names = string.Join(',', records.Select(record => $"\"{record.Name}\""));
        var structs = string.Join(',', records.Select(record => $"\"{record.Json.Replace("\"", "\\\"")}\""));
        return $$"""{"CurrentTime":1800000000,"Guid":"7","StructNames":[{{names}}],"Structs":[{{structs}}]}""";
    }

    private Scene OpenServices()
    {
        var scene = Open("""
            <Object name="Services">
              <ConfigService /><TimeService /><HttpService /><LanguageService /><AssetBundleService /><BindoraService />
              <ViewService /><ViewProvideService /><InputService /><APIService /><UserService /><LoginService />
            </Object>
            <Object name="Errors"><Tivane.ErrorService errorPopup="#ErrorPopup" logReport="#Errors" /><QIR.CORVANTE.ErrorService /><LogReport fileName="reports" /></Object>
            <Object name="ErrorPopup">
              <ErrorPopup popup="#Popup" conditionText="#Title" bodyText="#Body" />
              <Object name="Popup" active="false"><Object name="Title"><StandardText /></Object><Object name="Body"><StandardText /></Object></Object>
            </Object>
            """);
        ConfigService.Instance.Environment = new() { Environment = "Test", BaseUrl = Server.Url };
        TimeService.Instance.TimeZoneSecond = 0;
        return scene;
    }

    private sealed class TestHost : Component;
}
