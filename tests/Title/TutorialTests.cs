/*
 * Checks the tutorial's progress numbers, the read marks of help topics and the filter for links
 * opened in a browser. The constructor adds a TutorialService to the test's scene, and the first
 * test runs its saving step frame by frame against a scripted server answer. The other tests call
 * static methods, whose results come back directly, from the shared user data or through the
 * device's OpenPage callback.
 */
using QIR.CORVANTE;
using Tivane.Tests.Api;

namespace Tivane.Tests.Title;

public sealed class TutorialTests : ApiTest
{
    private readonly TutorialService tutorial;

    public TutorialTests() => tutorial = new SceneObject("Tutorial", Scene).Add<TutorialService>();

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 1000)]
    [InlineData(1040, 2000)]
    [InlineData(2000, 2010)]
    [InlineData(3020, 4000)]
    [InlineData(4000, 99999)]
    [InlineData(104010, 99999999)]
    [InlineData(99999999, null)]
    public void Completing_a_step_of_the_tutorial_saves_the_next_one(int progress, int? next)
    {
        Server.Answer = static _ => new(Envelope(("TutorialProgressUpdateStruct", "{}")));
        var step = tutorial.StartStep(tutorial.SetNextProgress(progress));
        FramesUntil(() => step.HasEnded);
        // The body holds JSON as an escaped and percent-encoded string, so for 1 the pattern
        // stands for \":1} and its closing brace keeps 1 from matching 1000. Progress 99999999 has
        // no successor, so nothing may be sent.
        if (next is null) Assert.Empty(Server.Calls);
        else Assert.Contains($"TutorialProgress%5C%22%3A{next}%7D", Assert.Single(Server.Calls).Body);
    }

    /// <summary>
    /// A progress within a step goes back to its start, as 1010 does to 1000, but 1015 and 104011
    /// lead to 99999999.
    /// </summary>
    [Theory]
    [InlineData(-1, 1)]
    [InlineData(1010, 1000)]
    [InlineData(1015, 99999999)]
    [InlineData(1040, 1040)]
    [InlineData(2000, 2000)]
    [InlineData(2070, 2010)]
    [InlineData(3010, 3000)]
    [InlineData(4000, 3020)]
    [InlineData(104010, 99999)]
    [InlineData(104011, 99999999)]
    public void An_interrupted_tutorial_continues_at_the_beginning_of_a_step(int progress, int restart) =>
        Assert.Equal(restart, TutorialService.RestartOf(progress));

    [Fact]
    public void A_help_topic_counts_as_read_unless_the_server_lists_it_as_unread()
    {
        Assert.True(TutorialService.IsOnTutorialReadFlag(FlagType.TUTORIAL_HOME));
        UserService.Instance.StructCache.Update(new TutorialFlagTypesStruct { FlagTypes = [FlagType.TUTORIAL_HOME] });
        Assert.False(TutorialService.IsOnTutorialReadFlag(FlagType.TUTORIAL_HOME));
        Assert.True(TutorialService.IsOnTutorialReadFlag(FlagType.TUTORIAL_LIVE_SELECT));
    }

    [Theory]
    [InlineData("https://tivane.example/terms", true)]
    [InlineData("http://tivane.example/terms", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("xdg-open:x", false)]
    [InlineData("terms/", false)]
    public void Only_links_to_web_pages_are_opened_in_the_browser(string url, bool isOpened)
    {
        Uri? opened = null;
        Loop.Device.OpenPage = page => opened = page;
        UrlHelper.OpenUrlWithNewTab(url);
        Assert.Equal(isOpened, opened is not null);
    }
}
