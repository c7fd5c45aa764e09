/*
 * Tests the path of a request from the client's API service to a local web server and back:
 * locking of the input, caching, receivers, callbacks, errors and the views that errors open. A
 * test sets the server's reply, starts a request as a step and runs frames until that step has
 * ended, because replies arrive only while frames run. Callbacks write to a shared list of events,
 * whose contents and order are then compared. The view at the end serves the test in which a
 * screen waits for a reply while it opens.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane.Tests.Api;

public sealed class ApiServiceTests : ApiTest
{
    /// <summary>
    /// Log of the callbacks that ran, in order. xUnit creates a new instance of the class for each
    /// test case, so it starts empty.
    /// </summary>
    private readonly List<string> events = [];

    [Fact]
    public void A_request_names_the_client_and_its_reply_reaches_cache_receivers_and_caller_in_this_order()
    {
        // The requested type occurs twice, to show which record the caller gets, and one name
        // belongs to no known type, which must not stop the records after it.
        Server.Answer = static _ => new(Envelope(
            ("UserMoneyStruct", "{}"), ("NoSuchStruct", "{}"), ("UserParameterStruct", """{"StatusCode":200}"""),
            ("UserMoneyStruct", """{"StatusCode":700}""")));
        var handler = new SceneObject("Handler", Scene).Add<APIReceiveHandler>();
        // Reads the cache inside the callback, since only this shows that a record is cached
        // before its receiver is called.
        handler.AddReceiver(new APIReceiver<UserMoneyStruct>
        {
            OnReceive = money => events.Add($"receiver {money.StatusCode} {Cached<UserMoneyStruct>()?.StatusCode}"),
        });
        UserMoneyStruct? arrived = null;
        var step = APIService.Instance.Send("user/usermoney", new UserMoneyStruct(), money =>
        {
            arrived = money;
            events.Add($"caller {InputService.Instance.IsLocked} {Cached<UserParameterStruct>()?.StatusCode} {TimeService.Instance.NowUnixTime}");
        });
        // No frame has run yet, so the lock must be taken by the call itself.
        Assert.True(InputService.Instance.IsLocked);
        FramesUntil(() => step.HasEnded);

        // The receiver runs once per record: the first has no status and gives 0, the second has
        // 700, which prints as UserCardOverLimit. The caller runs once, after the input is
        // unlocked, all records are cached and the clock has taken the envelope's CurrentTime.
        Assert.Equal(["receiver 0 0", "receiver UserCardOverLimit UserCardOverLimit", "caller False OK 1800000000"], events);
        // Of two records with the same type, the caller gets the later one, as the very object
        // that is in the cache.
        Assert.Same(arrived, Cached<UserMoneyStruct>());
        var call = Assert.Single(Server.Calls);
        // The session and the user id are empty because nobody has logged in.
        Assert.Equal(("POST", "/api/user/usermoney", $"?bin=googleplay&sess=&user_id=&client={GameOptions.ProgramVersion}"),
            (call.Method, call.Path, call.Query));
        var form = System.Web.HttpUtility.ParseQueryString(call.Body);
        Assert.Equal("data", Assert.Single(form.AllKeys));
        var envelope = APIStruct.GetDeserializeAPIStruct(System.Text.Encoding.UTF8.GetBytes(form["data"]!))!;
        Assert.Equal(["UserMoneyStruct"], envelope.StructNames);

        // Destroying the handler's object must also end its receiver, so the second request
        // reaches only the caller.
        handler.Object.Destroy();
        Frames();
        events.Clear();
        step = APIService.Instance.Send("user/usermoney", new UserMoneyStruct(), _ => events.Add("caller"));
        FramesUntil(() => step.HasEnded);
        Assert.Equal(["caller"], events);
    }

    [Theory]
    [InlineData("torn", "API Request Error [")]
    [InlineData("<h1>Sorry</h1>", "ServerError:user/usermoney:<h1>Sorry</h1>:")]
    [InlineData("", "ServerError:user/usermoney::")]
    [InlineData("null", "receive is null")]
    [InlineData("refused", "ServerError:77/No song")]
    [InlineData("other", "OnReceive [UserMoneyStruct] receive is null")]
    public void A_failed_request_shows_an_error_unlocks_the_input_and_calls_no_callback(string reply, string shown)
    {
        // The last case sends the text itself with status 500. The reply "null" is valid JSON
        // without an object, "other" lacks the requested type, and "refused" holds the requested
        // record as well as an error, so the error must win.
        Server.Answer = _ => reply switch
        {
            "torn" => new("", IsCutOff: true),
            "other" => new(Envelope(("UserParameterStruct", "{}"))),
            "refused" => new(Envelope(("UserMoneyStruct", "{}"), ("ErrorStruct", """{"ErrorCode":"77","Message":"No song"}"""))),
            _ => new(reply, 500),
        };
        var step = APIService.Instance.Send("user/usermoney", new UserMoneyStruct(), _ => events.Add("caller"));
        FramesUntil(() => step.HasEnded);
        Assert.Contains(shown, ErrorText);
        Assert.False(InputService.Instance.IsLocked);
        Assert.Empty(events);
        // Matters most for "refused", where the money record comes before the error and still must
        // not be cached.
        Assert.Null(Cached<UserMoneyStruct>());
    }

    [Theory]
    [InlineData("100", "MaintenanceView")]
    [InlineData("1001", "UpdateRequiredPopupView")]
    [InlineData("1004", "UpdateRequiredPopupView")]
    public void Maintenance_and_a_required_update_open_their_view_only_once(string code, string view)
    {
        Server.Answer = _ => new(Envelope(("ErrorStruct", $$"""{"ErrorCode":"{{code}}","Message":"Until noon"}""")));
        // The second request is refused while the view from the first is already open, and must
        // not add another.
        for (var i = 0; i < 2; i++)
        {
            var step = APIService.Instance.Send("user/usermoney", new UserMoneyStruct(), _ => events.Add("caller"));
            FramesUntil(() => step.HasEnded);
            Frames(10);
        }
        Assert.Equal(view, Assert.Single(ViewService.Instance.GetViews<TivaneViewBase>()).Name);
        Assert.Null(ErrorText);
        Assert.False(InputService.Instance.IsLocked);
        Assert.Empty(events);
    }

    [Theory]
    [InlineData("100", "MaintenanceView")]
    [InlineData("1001", "UpdateRequiredPopupView")]
    public void The_view_for_maintenance_or_a_required_update_stays_on_top_whatever_opens_or_closes(string code, string view)
    {
        Server.Answer = _ => new(Envelope(("ErrorStruct", $$"""{"ErrorCode":"{{code}}"}""")));
        Files["Views/Other.scene"] = """<Scene><Object name="Other"><GreenRoomView /></Object></Scene>""";
        var views = ViewService.Instance;
        // The order counts: the first change makes the request that opens the view, and the later
        // ones act on the views left by the one before. The last removes the top view, which by
        // then is the maintenance or update view itself.
        Action[] changes =
        [
            // The reply arrives in the middle of a change of views.
            () => APIService.Instance.Send("user/usermoney", new UserMoneyStruct(), _ => events.Add("caller")),
            static () => { },
            () => views.AddView("Views/Other.scene", null),
            () => views.RemoveView(views.GetViews<TivaneViewBase>()[^1]),
        ];
        foreach (var change in changes)
        {
            // Starts a change of views and doesn't wait for it, so that the next action falls in
            // the middle of it. The last action runs without one, to remove the view that is on
            // top.
            if (change != changes[^1]) views.ChangeView("Views/Other.scene", null);
            change();
            FramesUntil(() => !views.IsOpening && views.GetViews<TivaneViewBase>() is [.., { IsLoaded: true } top] && top.Name == view);
            // Leaves time for a view that opens late and might cover the expected one.
            Frames(30);
            var open = views.GetViews<TivaneViewBase>();
            Assert.Equal(view, open[^1].Name);
            Assert.Single(open, shown => shown.Name == view);
            // Maintenance must leave no other view open, while the update pop-up may have views
            // below it.
            Assert.True(code != "100" || open.Length == 1);
            Assert.False(InputService.Instance.IsLocked);
        }
    }

    [Fact]
    public void A_step_that_needs_a_reply_ends_without_one_and_releases_its_locks()
    {
        // Nested in the other step, so that the test shows a failed reply ending the whole chain
        // and not just the innermost part.
        IEnumerator Inner(string endPoint)
        {
            yield return APIService.Instance.SendAsync(endPoint, new UserMoneyStruct(), _ => events.Add("reply"));
            events.Add("after");
        }
        IEnumerator Flow(string endPoint)
        {
            // Held across the wait. After a failed reply the code never reaches the end of this
            // method, so the lock is released only if stopping the step disposes it.
            using var input = InputService.Instance.ScopeLock();
            yield return Inner(endPoint);
            events.Add("end");
        }
        // The endpoint "bad" gets text that isn't JSON. Endpoints are requested below "/api/".
        Server.Answer = static call => new(call.Path == "/api/good" ? Envelope(("UserMoneyStruct", "{}")) : "Sorry");
        var bad = Host.StartStep(Flow("bad"));
        FramesUntil(() => bad.HasEnded);
        Assert.Equal(StepState.Stopped, bad.State);
        Assert.Empty(events);
        Assert.False(InputService.Instance.IsLocked);
        var good = Host.StartStep(Flow("good"));
        FramesUntil(() => good.HasEnded);
        Assert.True(good.IsCompleted);
        Assert.Equal(["reply", "after", "end"], events);
    }

    [Fact]
    public void A_view_that_waits_for_a_refused_reply_is_replaced_by_the_maintenance_view()
    {
        Server.Answer = static _ => new(Envelope(("ErrorStruct", """{"ErrorCode":"100"}""")));
        Files["Views/PurseView.scene"] = """<Scene><Object name="PurseView"><PurseView /></Object></Scene>""";
        var opening = ViewService.Instance.AddView("Views/PurseView.scene", null);
        // The opening stops by itself when the reply is refused, but the maintenance view loads
        // separately, so both are awaited.
        FramesUntil(() => opening.HasEnded && ViewService.Instance.GetView<MaintenanceView>() is { IsLoaded: true });
        Frames(5);
        Assert.Equal(StepState.Stopped, opening.State);
        Assert.Single(ViewService.Instance.GetViews<TivaneViewBase>());
        Assert.False(InputService.Instance.IsLocked);
    }

    [Fact]
    public void Cached_data_is_not_requested_again_except_in_the_tutorial()
    {
        UserService.Instance.StructCache.Set(new UserMoneyStruct());
        Server.Answer = static _ => new(Envelope(("UserMoneyStruct", "{}")));
        // With cached data there is no step to wait for: the callback runs during the call and the
        // result is null.
        Assert.Null(APIHelper.SendOrFindCache("user/usermoney", new UserMoneyStruct(), _ => events.Add("known")));
        Assert.Equal(["known"], events);
        // The cache still holds the record here, so it's the tutorial endpoint that causes the
        // request.
        var step = APIHelper.SendOrFindCache("tutorial/getusermoney", new UserMoneyStruct(), _ => events.Add("asked"));
        FramesUntil(() => step!.HasEnded);
        var flow = Host.StartStep(APIHelper.SendOrFindCacheAsync("user/usermoney", new UserMoneyStruct(), _ => events.Add("known again")));
        // No frame has run since the start, which shows that cached data completes the waiting
        // variant at once too.
        Assert.True(flow.IsCompleted);
        Assert.Equal(["known", "asked", "known again"], events);
        Assert.Single(Server.Calls);
    }

    [Fact]
    public void A_destroyed_screen_gets_no_reply()
    {
        IEnumerator Flow()
        {
            yield return APIService.Instance.SendAsync("user/usermoney", new UserMoneyStruct(), _ => events.Add("reply"));
        }
        Server.Answer = static _ => new(Envelope(("UserMoneyStruct", "{}")));
        var screen = new SceneObject("Screen", Scene).Add<APIReceiveHandler>();
        var step = screen.StartStep(Flow());
        screen.Object.Destroy();
        // The step ends with its screen, so it can't tell when the reply is there. The request
        // itself goes on, and the filled cache and unlocked input show that it has been handled.
        FramesUntil(static () => Cached<UserMoneyStruct>() is not null && !InputService.Instance.IsLocked);
        Assert.True(step.HasEnded);
        Assert.Empty(events);
    }

    [Fact]
    public void A_receiver_added_twice_gets_each_record_once_and_is_removed_at_once()
    {
        Server.Answer = static _ => new(Envelope(("UserMoneyStruct", "{}")));
        var receiver = new APIReceiver<UserMoneyStruct> { OnReceive = _ => events.Add("receiver") };
        APIService.Instance.AddReceiver(receiver);
        APIService.Instance.AddReceiver(receiver);
        Ask();
        APIService.Instance.RemoveReceiver(receiver);
        Ask();
        // One event covers both rules: two would mean a double registration, or a receiver still
        // active after its removal.
        Assert.Equal(["receiver"], events);

        void Ask()
        {
            var step = APIService.Instance.Send("user/usermoney", new UserMoneyStruct(), static _ => { });
            FramesUntil(() => step.HasEnded);
        }
    }

    [Fact]
    public void Login_tokens_never_appear_in_the_log_or_in_error_reports()
    {
        // A number in place of the list of records makes the reply unreadable, so an error is
        // reported while the token is in the text received.
        Server.Answer = static _ => new("""{"AuthToken":"secret","Structs":7}""");
        var step = APIService.Instance.SendAccount<GuestStruct>("account/create", [], _ => events.Add("caller"));
        FramesUntil(() => step.HasEnded);
        Assert.Contains("account/create", ErrorText);
        Assert.DoesNotContain("secret", ErrorText);
        Assert.DoesNotContain(Entries, static entry => entry.Text.Contains("secret"));
        // Account requests carry no session, user id or client version in their query, unlike the
        // other requests.
        Assert.Equal("?bin=googleplay", Assert.Single(Server.Calls).Query);
    }

    /// <summary>
    /// Returns null as long as no record of the type has been stored.
    /// </summary>
    private static T? Cached<T>() where T : BaseStruct => UserService.Instance.StructCache.Get<T>();
}

/// <summary>A view that requests the player's money before it opens.</summary>
public sealed class PurseView : TivaneViewBase, IViewDidLoadHandler
{
    /// <summary>
    /// The view counts as loaded only after the reply, so a refused request stops its opening. The
    /// record is not needed here, hence no callback.
    /// </summary>
    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        yield return APIService.Instance.SendAsync("user/usermoney", new UserMoneyStruct());
    }
}
