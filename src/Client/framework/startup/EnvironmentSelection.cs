using System.Collections;
using System.Text;
using System.Text.Json;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Loads the list of server environments and selects one: the configured one, or else the one that a developer chooses, or else the first.
/// </summary>
internal static class EnvironmentSelection
{
    public static string Url => ClientOptions.Instance.ChooseEnvironmentUrl(ConfigService.Instance.Config.EnvironmentUrl);

    /// <summary>
    /// Selects the server environment. If none is available, the whole start-up ends here, because everything after this needs a server.
    /// </summary>
    public static IEnumerator Run()
    {
        var config = ConfigService.Instance.Config;
        EnvironmentsStruct? reply = null;
        var param = APIHelper.GetApiParamString(new() { ["build"] = config.VersionToken }, isBinaryType: true);
        var requester = new APIRequester(Url + param, new Dictionary<string, string>(), (_, body) => reply = Read(body));
        var (error, kind) = ("", ErrorKind.Other);
        requester.OnError += failed => (error, kind) = (failed.Error, failed.ErrorKind);
        requester.OnDone += done =>
        {
            if (done.ResponseCode == (int)System.Net.HttpStatusCode.InsufficientStorage) (error, kind) = ("The server's disk is full.", ErrorKind.DiskFull);
        };
        yield return HttpService.Instance.Request(requester);
        if (reply is not { Environments: { Count: > 0 } environments })
        {
            ErrorService.Instance.Error(ErrorId.ServerError, $"There is no server environment to choose. {error}", kind);
            yield return Step.GiveUp;
            // Never reached, as the step ends with GiveUp. But the compiler doesn't know that, and the code below needs the reply.
            yield break;
        }
        var target = config.TargetEnvironment;
        var named = target.Length > 0 ? environments.Find(environment => environment.Environment == target) : null;
        ConfigService.Instance.Environment = named ?? environments[0];
        if (named is null && config.UseEnvironmentSelect && environments.Count > 1) yield return LetChoose(reply);
    }

    private static EnvironmentsStruct? Read(byte[] body)
    {
        try
        {
            return FieldJson.Read<EnvironmentsStruct>(body);
        }
        catch (JsonException)
        {
            Game.Log.Line(Encoding.UTF8.GetString(body));
            return null;
        }
    }

    private static IEnumerator LetChoose(EnvironmentsStruct environments)
    {
        var isChosen = false;
        ViewService.Instance.AddView(new DebugEnvironmentSelectView.Context
        {
            EnvironmentsStruct = environments,
            OnSelected = environment =>
            {
                ConfigService.Instance.Environment = environment;
                isChosen = true;
            },
        });
        yield return Wait.Until(() => isChosen);
    }
}
