/*
 * Runs EnvironmentSelection against the test server and checks which entry of the server's list
 * ends up in ConfigService. Each test first sets the server's answer, then calls Select, which
 * resets the configuration and starts the step, and then runs frames until the step has ended.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Api;

public sealed class EnvironmentTests : ApiTest
{
    /// <summary>
    /// A target picks the first entry of exactly that name, so "b" does not find "B" and the first
    /// entry is used. Without a target, the developer is asked only if there are several entries.
    /// </summary>
    [Theory]
    [InlineData("A", "", true, "A")]
    [InlineData("A B B", "B", true, "B1")]
    [InlineData("A", "B", false, "A")]
    [InlineData("A B", "b", false, "A")]
    [InlineData("A B", "", true, "asks")]
    public void The_start_selects_one_server_environment_or_asks_a_developer(string names, string target, bool letsChoose, string expected)
    {
        // The index serves as BaseUrl, so that entries of the same name can be told apart: B1 is
        // the first of the two in "A B B".
        var list = names.Split(' ').Select((name, index) => $$"""{"Environment":"{{name}}","BaseUrl":"{{index}}"}""");
        Server.Answer = _ => new($$"""{"Environments":[{{string.Join(',', list)}}],"Unknown":1}""");
        DebugEnvironmentSelectView.Context? question = null;
        ViewService.Instance.OnViewWillAdd += added =>
        {
            question = added.GetContext<DebugEnvironmentSelectView.Context>();
            return Array.Empty<object>().GetEnumerator();
        };
        var step = Select(target, letsChoose);
        if (expected == "asks")
        {
            FramesUntil(() => question is not null);
            // Some more frames show that the step really waits for the choice.
            Frames(5);
            Assert.False(step.HasEnded);
            question!.OnSelected!(question.EnvironmentsStruct.Environments[1]);
            expected = "B1";
        }
        FramesUntil(() => step.HasEnded);
        Assert.True(step.IsCompleted);
        var chosen = ConfigService.Instance.Environment!;
        Assert.StartsWith(expected, chosen.Environment + chosen.BaseUrl);
        var call = Assert.Single(Server.Calls);
        Assert.Equal(("POST", "/list", "?build=token&bin=googleplay", ""), (call.Method, call.Path, call.Query, call.Body));
    }

    [Theory]
    [InlineData("{}")]
    [InlineData("Sorry")]
    [InlineData("torn")]
    public void Without_a_server_environment_the_start_ends_with_an_error(string reply)
    {
        Server.Answer = _ => new(reply, IsCutOff: reply == "torn");
        var step = Select("", false);
        FramesUntil(() => step.HasEnded);
        // Select has set Environment to null before the start, so the null checked below cannot
        // hide an environment left from earlier.
        Assert.Equal(StepState.Stopped, step.State);
        Assert.Null(ConfigService.Instance.Environment);
        Assert.Contains("no server environment", ErrorText);
    }

    private Step Select(string target, bool letsChoose)
    {
        ConfigService.Instance.Environment = null;
        var config = ConfigService.Instance.Config;
        (config.EnvironmentUrl, config.VersionToken) = (Server.Url + "list", "token");
        (config.TargetEnvironment, config.UseEnvironmentSelect) = (target, letsChoose);
        return Host.StartStep(EnvironmentSelection.Run());
    }
}
