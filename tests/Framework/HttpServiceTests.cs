/*
 * Runs HttpService against a local web server and checks its queue, connection limits, retries,
 * errors and disposal. The shared tests sit in an abstract class whose two subclasses pass either
 * no clock, for manual time, or the system clock. Host runs the steps that the service returns,
 * while the callbacks write into the events list, whose texts and length the tests compare. Tests
 * that need exact frames or long waits exist for the manual clock alone. The last class opens a
 * scene from markup to set the connection limit of a group.
 */
using QIR.CORVANTE;
using Tivane.Tests.Scenes;
using static QIR.CORVANTE.HttpService;

namespace Tivane.Tests.Framework;

/// <summary>Tests of the request queue, which run once with the manual clock and once with the real one.</summary>
public abstract class HttpServiceTests : GameTest
{
    private readonly HttpService service;
    private readonly WebServer server;
    private readonly Host host;
    private readonly List<string> events = [];

    protected HttpServiceTests(TimeProvider? clock) : base(clock)
    {
        // The server takes its delays from the clock of the game, so reply times and timeouts are
        // measured alike on both clocks.
        server = new(Loop.Options.Clock);
        AtEnd(server.Dispose);
        service = new SceneObject("Services", Scene).Add<HttpService>();
        host = new SceneObject("Host", Scene).Add<Host>();
        Frames();
    }

    [Fact]
    public void A_request_group_runs_four_requests_at_once_and_the_oldest_first()
    {
        // The delay keeps the replies away long enough for the counts after the first frame to be
        // read.
        server.Answer = static _ => new("", Seconds: 0.05);
        var requesters = Enumerable.Range(0, 6).Select(number => Get(number.ToString())).ToList();
        var other = Get("other");
        // Each group has its own limit. Group 0 gets four of its six requests connected and two
        // wait, while this one connects at once in group 7.
        other.Group = 7;
        foreach (var requester in requesters) host.StartStep(service.Request(requester));
        host.StartStep(service.Request(other));
        // Starting the steps only queues the requests; connections are opened in the next frame.
        Assert.Equal(new { Waiting = 7, Connected = 0, All = 7 },
            new { Waiting = service.WaitCount, Connected = service.ConnectionCountAll(), All = service.RequestCount() });
        Frames();
        Assert.Equal(new { Waiting = 2, ConnectedInGroup0 = 4, ConnectedInGroup7 = 1 },
            new { Waiting = service.WaitCount, ConnectedInGroup0 = service.ConnectionCount(0), ConnectedInGroup7 = service.ConnectionCount(7) });
        Assert.All(requesters.Take(4), requester => Assert.Equal(RequestState.Connection, requester.State));
        FramesUntil(() =>
        {
            // The limit must hold in each frame while waiting requests move up, not just at the
            // start.
            Assert.InRange(service.ConnectionCount(0), 0, 4);
            return service.RequestCount() == 0;
        });
        Assert.Equal(7, events.Count(text => text.StartsWith("done")));
        Assert.All(requesters, requester => Assert.True(requester.IsDone));
    }

    [Fact]
    public void Any_HTTP_reply_counts_as_success_and_a_missing_reply_is_an_error()
    {
        server.Answer = static call => call.Path == "/torn" ? new("", IsCutOff: true) : new("Sorry", 500);
        byte[] body = [];
        // The value holds both separators of a form and a letter outside ASCII, so it must arrive
        // escaped: & as %26, = as %3D and ü as its two UTF-8 bytes.
        var answered = new HttpPostRequester(server.Url + "broken", new Dictionary<string, string> { ["data"] = "a&b=ü" }, bytes => body = bytes);
        answered.RequestHeader["X-Troupe"] = "nine";
        // Status 500 is still a reply, so IsError stays false; the length 5 is that of the word
        // Sorry.
        answered.OnDone += requester => events.Add($"{requester.ResponseCode} {requester.IsError} {requester.ResponseHeader!["content-length"]}");
        Finish(answered);
        Assert.Equal("Sorry"u8.ToArray(), body);
        Assert.Equal(["500 False 5"], events);
        var call = Assert.Single(server.Calls);
        Assert.Equal(("POST", "data=a%26b%3D%C3%BC", "nine"), (call.Method, call.Body, call.Headers["X-Troupe"]));

        events.Clear();
        // Four ways to get no reply: one that is cut off, a port where nobody listens, text that
        // is no address and a scheme that is not HTTP.
        foreach (var url in new[] { server.Url + "torn", $"http://127.0.0.1:{WebServer.FreePort()}/", "no address", "file:///nowhere/at/all" })
        {
            var requester = Listen(new HttpGetRequester(url, _ => events.Add("called")));
            Finish(requester);
            Assert.True(requester.IsError);
        }
        // One event for each address, all of them errors, shows that the data callback was not
        // called. Each error must also carry a text.
        Assert.Equal(4, events.Count);
        Assert.All(events, text => Assert.StartsWith("error", text));
        Assert.All(events, text => Assert.True(text.Length > "error ".Length));
    }

    [Fact]
    public void Only_a_timed_out_request_is_repeated_up_to_its_number_of_retries()
    {
        server.Answer = call => call.Path switch
        {
            "/slow" => new("late", Seconds: server.Calls.Count(other => other.Path == "/slow") == 3 ? 0 : 5),
            "/never" => new("", Seconds: 60),
            _ => new("", IsCutOff: true),
        };
        var slow = Get("slow");
        slow.Retry = 5;
        // Retry keeps its default here, so the first timeout is final and the server sees a single
        // call.
        var never = Get("never");
        var torn = Get("torn");
        torn.Retry = 3;
        foreach (var requester in new[] { slow, never, torn })
        {
            requester.TimeoutSecond = 1;
            host.StartStep(service.Request(requester));
        }
        FramesUntil(() => service.RequestCount() == 0);
        Assert.Contains("done slow late", events);
        Assert.Contains("error Request timeout", events);
        // Each request ends with exactly one event, however many attempts it took. The third event
        // is the error of the torn request.
        Assert.Equal(3, events.Count);
        Assert.Equal(new { SlowCalls = 3, NeverCalls = 1 }, new { SlowCalls = CallsOf("/slow"), NeverCalls = CallsOf("/never") });
    }

    [Fact]
    public void A_request_whose_callback_throws_frees_its_place_in_the_queue()
    {
        // Five failures are one more than the four places of a group. If a failed request kept its
        // place, the request after the loop would never get a connection.
        for (var i = 0; i < 5; i++)
        {
            var requester = Get("reply");
            requester.OnDone += _ => throw new FormatException("torn");
            var step = host.StartStep(service.Request(requester));
            FramesUntil(() => step.HasEnded);
            Assert.Contains("torn", TakeFailure().Text);
        }
        Assert.Equal(0, service.RequestCount());
        Finish(Get("reply"));
        // The data callback runs before OnDone throws, so the five failed requests have left a
        // done event as well.
        Assert.Equal(6, events.Count);
    }

    [Fact]
    public void A_disposed_or_stopped_request_never_calls_its_callbacks_again()
    {
        server.Answer = static _ => new("", Seconds: 0.2);
        var requesters = Enumerable.Range(0, 6).Select(number => Get(number.ToString())).ToList();
        foreach (var requester in requesters) requester.OnDispose += _ => events.Add("disposed");
        var steps = requesters.Select(requester => host.StartStep(service.Request(requester))).ToList();
        // Now requests 0 to 3 are connected and 4 and 5 are waiting, so the calls below dispose
        // one of each kind.
        Frames(2);
        service.Dispose(requesters[0]);
        service.Dispose(requesters[5]);
        // Disposing again must not raise the event again; the third disposed event comes from
        // stopping step 1.
        service.Dispose(requesters[5]);
        steps[1].Stop();
        Assert.Equal(["disposed", "disposed", "disposed"], events);
        Assert.Equal(3, service.RequestCount());
        FramesUntil(() => steps.All(step => step.HasEnded));
        Assert.Equal(3, events.Count(text => text.StartsWith("done")));
        Finish(requesters[0]);
        // Nine events are three done and six disposed, as requests 2 to 4 are also disposed when
        // they finish. Requesting the disposed requester 0 once more ends its step but adds
        // nothing.
        Assert.Equal(9, events.Count);
        Assert.Equal(0, service.RequestCount());
    }

    [Fact]
    public void A_request_handler_sums_up_progress_and_cancels_its_requests_when_destroyed()
    {
        server.Answer = static call => new("", Seconds: call.Path == "/long" ? 3 : 0);
        var handler = new SceneObject("Handler", Scene).Add<HttpRequestHandler>();
        var failing = Get("failing");
        failing.OnDone += _ => throw new FormatException("torn");
        handler.Request(Get("quick"));
        handler.Request(failing);
        var last = handler.Request(Get("long"));
        // Progress can be set for a request that the handler never started; it then counts as the
        // fourth one.
        handler.SetRequestedProgress(Get("someone else's"), 0.5f);
        FramesUntil(() => events.Count == 2);
        Frames();
        TakeFailure();
        Assert.Equal(4, handler.RequestCount());
        // The two finished requests count 1 each, even though a callback of one threw, the foreign
        // one counts 0.5, and the long one adds between 0 and 0.99.
        Assert.InRange(handler.TotalProgress(), 2.5f, 3.49f);
        Assert.Equal(1, service.RequestCount());
        handler.Object.Destroy();
        Frames();
        Assert.True(last.HasEnded);
        Assert.Equal(0, service.RequestCount());
        // The long request was cancelled together with the handler, so its callback has added no
        // third event.
        Assert.Equal(2, events.Count);
    }

    private HttpRequester Get(string name) =>
        Listen(new HttpGetRequester(server.Url + name, bytes => events.Add($"done {name} {System.Text.Encoding.UTF8.GetString(bytes)}")));

    private HttpRequester Listen(HttpRequester requester)
    {
        requester.OnError += failed => events.Add($"error {failed.Error}");
        return requester;
    }

    /// <summary>
    /// Runs frames until the step of the request ends, whether by success, error or disposal; the
    /// caller checks which it was.
    /// </summary>
    private void Finish(HttpRequester requester)
    {
        var step = host.StartStep(service.Request(requester));
        FramesUntil(() => step.HasEnded);
    }

    private int CallsOf(string path) => server.Calls.Count(call => call.Path == path);

    private sealed class Host : Component;
}

public sealed class HttpServiceOnManualClockTests() : HttpServiceTests(null)
{
    /// <summary>A run with the manual clock must be the same every time, however fast the server really replies.</summary>
    [Fact]
    public void A_reply_arrives_in_a_fixed_frame()
    {
        using var server = new WebServer(Clock);
        var arrivals = new List<int>();
        var progress = new List<float>();
        server.Answer = static call => new("", Seconds: call.Path == "/slow" ? 0.1 : 0);
        foreach (var name in new[] { "slow", "quick" })
        {
            var requester = new HttpGetRequester(server.Url + name, _ => arrivals.Add(Loop.Time.Frame));
            if (name == "slow") requester.OnProgress += (_, value) => progress.Add(value);
            new SceneObject(name, Scene).Add<HttpRequestHandler>().Request(requester);
        }
        Frames(10);
        // The quick reply comes first although it was requested second, because each handler has
        // its own request and neither waits for the other.
        Assert.Equal([4, 8], arrivals);
        // The delay of 0.1 seconds lasts six frames of 1/60 second, so progress grows by 1/6 per
        // frame. The comparison allows for rounding.
        Assert.Equal([0, 0, 1 / 3f, 0.5f, 2 / 3f, 5 / 6f], progress, (a, b) => Math.Abs(a - b) < 0.01f);
    }

    [Fact]
    public void After_a_long_loss_of_the_connection_a_repeated_request_waits_for_a_silent_server_only_as_long_as_other_calls()
    {
        using var server = new WebServer(Clock);
        var sentAt = new List<double>();
        server.Answer = _ =>
        {
            sentAt.Add(Loop.Time.RealNow);
            // The first 15 calls are cut off, the 16th never gets a reply and the 17th is answered
            // at once. This puts the silent server after a long series of failures.
            return new("", Seconds: sentAt.Count == 16 ? double.PositiveInfinity : 0, IsCutOff: sentAt.Count < 16);
        };
        var request = new HttpPostRequester(server.Url, new Dictionary<string, string>(), null) { IsRepeated = true };
        new SceneObject("Host", Scene).Add<HttpRequestHandler>().Request(request);
        while (!request.IsDone && Loop.Time.RealNow < 1000) Frames(1, 0.1);
        Assert.Equal(17, sentAt.Count);
        // The gap between calls 16 and 17 is the timeout plus the pause before the repetition, for
        // which 11 seconds are allowed. A timeout that had grown with the failures would exceed
        // this range.
        Assert.InRange(sentAt[16] - sentAt[15], Timeouts.Call, Timeouts.Call + 11);
    }
}

public sealed class HttpServiceOnRealClockTests() : HttpServiceTests(TimeProvider.System);

public sealed class HttpGroupTests : SceneTest
{
    [Fact]
    public void A_group_limited_to_one_request_at_a_time_keeps_the_order_of_its_requests()
    {
        // The types have to be registered before the scene opens, because the markup names them as
        // elements.
        SceneTypes.Register(typeof(HttpService).Assembly);
        using var server = new WebServer(Clock);
        Open("""<Object name="Services"><HttpService><maxConnections Group="1" Connection="1" /></HttpService><HttpRequestHandler /></Object>""");
        for (var i = 0; i < 5; i++) HttpService.Instance.Get<HttpRequestHandler>()!.Request(new HttpGetRequester($"{server.Url}{i}", null) { Group = 1 });
        FramesUntil(() =>
        {
            // With one connection at a time, a request can start only after the one before has
            // ended, so the server sees them in the order of the queue.
            Assert.InRange(HttpService.Instance.ConnectionCount(1), 0, 1);
            return HttpService.Instance.RequestCount() == 0;
        });
        Assert.Equal(["/0", "/1", "/2", "/3", "/4"], server.Calls.Select(call => call.Path));
    }
}
