/*
 * Tests how packs are queued, downloaded, shared between requests, opened and released. Most tests
 * begin with Start, which restarts the client and loads the server's index, and then drive the
 * service's routines frame by frame. The requests that the server has recorded show what was
 * really downloaded, and the names of loaded packs and the binder show what is open. Slow answers
 * keep downloads running long enough to act in the middle of them.
 */
namespace Tivane.Tests.Packs;

public sealed class PackServiceTests : PackTest
{
    [Fact]
    public void Packs_are_downloaded_three_at_a_time_in_the_order_of_their_requests()
    {
        for (var i = 3; i <= 5; i++) Sounds[$"Movie/Live/{i}.usm"] = $"movie {i}";
        Publish("1.0");
        Start();
        // Discards the requests that Start has made, so that the next call returns only those for
        // packs.
        TakeCalls();
        Server.Answer = Slowly(Server.Answer);
        var steps = Enumerable.Range(1, 5).Select(number => Host.StartStep(Service.LoadVerdo($"movie-live-{number}", downloadOnly: true))).ToArray();
        // Requests that still wait for their turn are counted too, not just the three that are
        // being downloaded.
        Assert.Equal(5, Service.RequestCount());
        Frames(5);
        // The first three run at the same time and can reach the server in any order, so the names
        // are sorted before they are compared.
        Assert.Equal(["movie-live-1", "movie-live-2", "movie-live-3"], TakeCalls().Order());
        FramesUntil(() => steps.All(step => step.HasEnded));
        Frames();
        Assert.Equal(["movie-live-4", "movie-live-5"], TakeCalls().Order());
        Assert.Equal(0, Service.RequestCount());
        Assert.Equal(5, Directory.GetFiles(CacheFolder).Length);
    }

    [Fact]
    public void A_pack_download_continues_when_the_component_that_started_it_is_destroyed()
    {
        Start();
        TakeCalls();
        Server.Answer = Slowly(Server.Answer);
        var cell = new SceneObject("Cell", Scene).Add<Cell>();
        cell.StartStep(Service.LoadVerdo("movie-live-1", downloadOnly: false));
        Frames(3);
        cell.Object.Destroy();
        Assert.Equal("first movie", Load("Movie/Live/1.usm"));
        // A single request shows that Load has joined the running download instead of starting a
        // second one, although the routine that began it ended with its cell.
        Assert.Equal(["movie-live-1"], TakeCalls());
        Frames();
        Assert.Equal(0, Service.RequestCount());
    }

    [Fact]
    public void A_file_can_be_loaded_while_another_request_only_downloads_its_pack()
    {
        Start();
        // This request and the next one want the same pack in different ways: one only fetches it,
        // the other also opens it. The pack must end up open for both.
        var fetching = Host.StartStep(Service.LoadVerdo("movie-live-1", downloadOnly: true));
        Assert.Equal("first movie", Load("Movie/Live/1.usm"));
        Assert.True(fetching.HasEnded);
        // Another request that only downloads the pack must not close it.
        Run(Service.LoadVerdo("movie-live-1", downloadOnly: true));
        Assert.Equal(["movie-live-1"], Service.LoadedVerdoNames());
        Assert.True(Service.Binder.Has("Movie/Live/1.usm"));
    }

    [Fact]
    public void Loading_a_pack_that_no_index_lists_logs_a_warning()
    {
        Start();
        var isGood = false;
        Run(Service.LoadVerdo("nothing", downloadOnly: false, onDone: loader => isGood = loader.ErrorKind == ErrorKind.Other));
        Assert.True(isGood);
        Assert.Contains(Entries, entry => entry is { Kind: LogKind.Warning, Text: "VerdoLoader.LoadVerdo GetManifest [nothing] is null" });
        Frames();
        Assert.Equal(0, Service.RequestCount());
        Assert.Null(ErrorText);
    }

    [Theory]
    [InlineData("Movie/Live/1.usm", "The pack of 'Movie/Live/1.usm' is not loaded")]
    [InlineData("Movie/Lives/1.usm", "There is no movie 'Movie/Lives/1.usm'; did you mean 'Movie/Live/1.usm'?")]
    public void A_movie_that_cannot_be_played_logs_the_reason(string path, string why)
    {
        Start();
        var player = Host.Object.Add<MovieKinevoPlayer>();
        player.Play(path);
        FramesUntil(player.IsPlayEnd);
        Assert.Contains(why, Entries.Last(static entry => entry.Kind == LogKind.Warning).Text);
    }

    [Fact]
    public void An_open_file_of_a_pack_can_be_read_to_its_end_after_the_pack_was_deleted()
    {
        Start();
        Run(Service.LoadFileAsync("Movie/Live/1.usm", onLoaded: null));
        Assert.True(Service.Binder.TryOpen("Movie/Live/1.usm", out var stream));
        using (stream)
        {
            // Skips the six bytes of "first ", so that "movie" remains to be read once the pack is
            // unbound and the cache is cleared.
            stream.Seek(6, SeekOrigin.Begin);
            Service.UnbindVerdoByFile("Movie/Live/1.usm");
            Assert.False(Service.Binder.Has("Movie/Live/1.usm"));
            BindoraHelper.ClearCache();
            Assert.Equal("movie", new StreamReader(stream).ReadToEnd());
        }
        // With the cache cleared, this has to download the pack again.
        Assert.Equal("first movie", Load("Movie/Live/1.usm"));
    }

    /// <summary>
    /// The group has five packs. "gone" is in no index and counts as finished in both cases. A
    /// plain 404 for livemusic-7 counts as finished as well, which gives 5 of 5, but a connection
    /// that is cut off does not, which leaves 4 of 5, a progress of 0.8 and a visible error.
    /// </summary>
    [Theory]
    [InlineData(true, 4)]
    [InlineData(false, 5)]
    public void A_group_of_packs_waits_for_interrupted_downloads_but_not_for_missing_packs(bool isTorn, int most)
    {
        Start();
        Instead["livemusic-7"] = new("", 404, IsCutOff: isTorn);
        var group = Group("""verdoNames="se-se gone" verdoPatterns="live se" """);
        // Packs given by name come first, then those that match a pattern. The pattern "se" finds
        // se-se again, but it is listed only once.
        Assert.Equal(["se-se", "gone", "livemusic-7", "movie-live-1", "movie-live-2"], group.GetVerdoNames());
        Assert.Equal(5, group.DownloadCount);
        Assert.Equal(0, group.RequestCount);
        Assert.Equal(0, group.Progress);
        group.Load(_ => true);
        FramesUntil(() => Service.RequestCount() == 0);
        Frames(3);
        Assert.Equal(5, group.RequestCount);
        Assert.Equal(most, group.TotalProgress);
        Assert.Equal(most / 5f, group.Progress);
        Assert.Equal(isTorn, ErrorText is not null);
        Assert.Equal(["se-se", "movie-live-1", "movie-live-2"], group.GetCachedVerdoNames());
        // Load(_ => true) has only put the packs into the cache; none of them is open. The call
        // without an argument below opens all four published packs.
        Assert.Empty(Service.LoadedVerdoNames());

        Start();
        Instead.Clear();
        group = Group("""verdoPatterns="." """);
        group.Load();
        FramesUntil(() => group.TotalProgress == group.DownloadCount);
        Assert.Equal(4, Service.LoadedVerdoNames().Length);
    }

    /// <summary>
    /// The previous answer is passed in as an argument and so is fixed before Server.Answer is
    /// replaced; otherwise the new function would call itself without end.
    /// </summary>
    private static Func<WebCall, WebAnswer> Slowly(Func<WebCall, WebAnswer> answer) => call => answer(call) with { Seconds = 0.2 };

    private VerdoGroupLoader Group(string fields) =>
        Open($"""<Object name="Group"><VerdoGroupLoader {fields}/></Object>""", "UI/Group.scene").Find("Group")!.Get<VerdoGroupLoader>()!;

    private sealed class Cell : Component;
}
