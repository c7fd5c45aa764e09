/*
 * Opens the result screen of a live without playing the song, and checks what the player sees and
 * what the server has counted. Sing does the groundwork for each test: it fetches the helpers,
 * sets the deck, starts a live and changes to the result view, leaving the reached score in a
 * field. Several tests then press the back key until the view they want appears. A test that needs
 * its own player sets that switch and goes home before Sing, because Sing chooses a player only
 * when the home screen is not open.
 */
using QIR.CORVANTE;
using Tivane.SampleServer;

namespace Tivane.Tests.Live;

/// <summary>Tests the result screen after a song, with its pop-ups and rewards.</summary>
public sealed class ResultTests : PlayedGame
{
    /// <summary>
    /// The first id is the song that Sing starts and whose record is read back later. The other two
    /// are helpers: a request to Popular is refused even without a fault, because that friend list
    /// is full.
    /// </summary>
    private const string ExpertOfEvent = "6100000014", Stranger = "700000002", Popular = "700000004";

    private readonly List<string> opened = [];
    /// <summary>
    /// Views that were seen before. Sing fills it with the views open at its start, so that Look
    /// lists only those that the result brings.
    /// </summary>
    private readonly HashSet<ViewService.ViewBase> known = [];
    /// <summary>
    /// Set by Sing to the lowest score of rank A, so the expected texts and records follow the
    /// server's data.
    /// </summary>
    private int score;

    /// <summary>The texts of the result screen when it was last visible, by the paths of their objects in the scene.</summary>
    private Dictionary<string, string> texts = [];

    /// <summary>Whether the result screen is on top and is still counting up a number, which a tap would skip.</summary>
    private static bool IsCounting =>
        ViewService.Instance.GetViews<ViewService.ViewBase>().Last() is LiveResultView result
            && result.Object.GetAllBelow<StandardButton>().Exists(static button => button.Name == "Skip");

    private static StructCache Player => UserService.Instance.StructCache;

    public enum Tempo
    {
        Patient,

        /// <summary>Taps or presses the back key in every frame.</summary>
        Hasty,

        /// <summary>The game's frames are so long that each number of the result is counted up within a single one.</summary>
        Stalling,
    }

    /// <summary>
    /// Plays the same result at three speeds and expects one outcome. Hasty input or very long
    /// frames must neither drop a pop-up nor leave a number half counted.
    /// </summary>
    [Theory]
    [InlineData(Tempo.Patient)]
    [InlineData(Tempo.Hasty)]
    [InlineData(Tempo.Stalling)]
    public void The_result_shows_the_same_numbers_and_pop_ups_to_patient_and_to_hasty_players(Tempo tempo)
    {
        Sing(Stranger, LiveBoostType.ThreeBoost);
        // The limit of 6000 frames turns a screen that got stuck into a failure with a dump of the
        // scene, instead of an endless loop.
        for (var frame = 0; !IsOpen<LiveSelectView>(); frame++)
        {
            Assert.True(frame < 6000, Engine.Driver.Dump());
            // Looks before the frame advances, because the result view is gone when the loop ends
            // and its texts can be read only while it exists.
            Look();
            if (tempo == Tempo.Stalling) Frames(1, seconds: 0.9);
            else Frames();
            if (ViewService.Instance.GetView<LiveResultView>() is not { IsLoaded: true } || InputService.Instance.IsLocked) continue;
            // A tap takes two of these frames: the first puts the finger down, the next finds a
            // touch and lifts it.
            if (tempo == Tempo.Hasty) Game.Input.Touch(0, Game.Input.Touches.Count > 0 ? TouchPhase.Up : TouchPhase.Down, new(960, 117));
            if (tempo == Tempo.Hasty || !IsCounting) Driver.Press(KeyCode.Escape);
        }
        // The player advances from rank 1 to rank 5. Each song that this unlocks is announced by a pop-up of its own.
        var songs = Enumerable.Repeat(nameof(LiveResultMusicUnlockView), Server.Master.Of<Music>().Count(static song => song.UnlockRank is > 1 and <= 5));
        // The order matters as well as the names. The unlock view occurs once for each song with
        // an unlock rank from 2 to 5, as each pop-up is a view of its own.
        Assert.Equal(
            [nameof(LiveMissionPopupView), nameof(ItemAcceptPopupView), nameof(LiveResultRankupPopupView), .. songs, nameof(LiveResultIntimacyupPopupView),
                nameof(LiveResultFriendRequestPopupView), nameof(LiveEventResultPopupView)],
            opened);
        // The server's values are read from the client's cache after the screen has closed, and
        // compared with the texts that Look saw last.
        var (parameter, money, points) = (Player.Get<UserParameterStruct>()!, Player.Get<UserMoneyStruct>()!, Player.Get<EventTotalPointStruct>()!);
        Assert.Equal(5, parameter.Rank);
        Assert.Equal("Rank 5", TextOf("Experience/RankNow"));
        Assert.Equal("420", TextOf("Experience/Now"));
        Assert.Equal("Next rank at 430", TextOf("Experience/NextExp"));
        Assert.Equal($"{money.Gold:N0}", TextOf("Gold/Now"));
        Assert.Equal($"{money.FriendPoint:N0}", TextOf("Friends/Now"));
        Assert.Equal($"{score}", TextOf("Panels/Score/Points/Score/Points"));
        Assert.Equal($"{score}", TextOf("Best/Score/Points"));
        Assert.Equal("Level 2", TextOf("Friend/Level"));
        Assert.Equal($"{points.TotalPoint}", TextOf("Count5/Score/Points"));
        Assert.Equal($"{points.NextReward!.RequiredPoint - points.TotalPoint:N0} points to go", TextOf("EventReward/Need"));
    }

    /// <summary>
    /// With "normal" the server works as usual and the refusal comes from the helper's full list,
    /// which has a message of its own. The second case makes the request itself fail, which gives
    /// only the general message.
    /// </summary>
    [Theory]
    [InlineData("normal", "kumo's friend list is full.")]
    [InlineData("refuse 600 friend/send", "That didn't work.\nPlease try again later.")]
    public void A_refused_friend_request_to_the_helper_is_explained_and_the_result_goes_on(string fault, string reason)
    {
        Sing(Popular, LiveBoostType.None);
        Until(() =>
        {
            // Checked before the key is pressed, since another press would act on the very pop-up
            // that the test is waiting for.
            if (IsOpen<LiveResultFriendRequestPopupView>()) return true;
            if (!InputService.Instance.IsLocked) Driver.Press(KeyCode.Escape);
            return false;
        });
        Server.Switches.Set(fault);
        Driver.Tap("Ask");
        Driver.Expect($"\"{reason}\"");
        Driver.Wait(0.5);
        Driver.Press(KeyCode.Escape);
        // The back key must close only the explanation. The request pop-up has to remain usable,
        // so that "Next" can lead on.
        Driver.ExpectNone(nameof(CommonConfirmView));
        Driver.Tap("Next");
        Driver.Wait(0.2);
        Driver.Expect("Event");
    }

    [Fact]
    public void An_idol_who_is_in_the_unit_twice_gets_friendship_points_only_once()
    {
        // Going home here keeps Sing from replacing this player with "player trained".
        Server.Switches.Set("player twins");
        GoHome();
        Sing(Stranger, LiveBoostType.None);
        Until(static () => IsOpen<LiveResultView>());
        var result = ViewService.Instance.GetView<LiveResultView>()!.Object;
        // Two points for the leader, who is also in the fifth slot, and one for each of the four others.
        Assert.Contains(result.GetAllBelow<StandardText>(), static text => text.Text == "Together +6");
    }

    /// <summary>A server may be newer than the client, and send idols, dresses, items and songs for which the client has no pictures.</summary>
    [Fact]
    public void Idols_and_rewards_without_pictures_do_not_stop_the_result_screen()
    {
        Server.Switches.Set("player trained");
        GoHome();
        // Registered before the live starts, so that it can change the reply to the finished live.
        // Coming back to the song selection is the proof that nothing in the changed reply stopped
        // the screen.
        APIService.Instance.AddReceiver(new APIReceiver<LiveFinishStruct> { OnReceive = AddUnknown });
        Sing(Stranger, LiveBoostType.None);
        Until(() =>
        {
            if (IsOpen<LiveResultView>() && !InputService.Instance.IsLocked) Driver.Press(KeyCode.Escape);
            return IsOpen<LiveSelectView>();
        });

        static void AddUnknown(LiveFinishStruct finish)
        {
            // Spoils a different property in each of four idols, so that one bad entry cannot hide
            // another. The quantity is close to the largest int, 2,147,483,647, and the song's
            // title holds an opening tag that is never closed.
            var idols = finish.LiveResultCharacterList!.ListData;
            (idols[0].DressId, idols[1].DressId, idols[2].CharacterId, idols[3].SlotIndex) = ("9999", "", "77", 9);
            finish.Items!.ListData.Add(new() { Icon = "424242", Quantity = 2_000_000_000 });
            finish.RankUp!.UnLockMusicList!.ListData.Add(new() { Icon = "none", Title = "<b>None" });
        }
    }

    [Fact]
    public void The_reward_of_a_song_mission_is_shown_with_its_name_and_description()
    {
        Sing(Stranger, LiveBoostType.None);
        Driver.View(nameof(ItemAcceptPopupView), 20);
        Driver.Expect("\"Stars\"");
        // The description is looked up in the game's own texts, so the test holds in whatever
        // language the game runs.
        Driver.Expect($"\"{LanguageService.Instance.Text("ItemDescription101")}\"");
    }

    /// <summary>
    /// In each case the first attempts bring no usable reply in time, and the client has to send
    /// the result again. The server may already have counted an attempt whose reply went missing,
    /// so the record and the money show whether a repetition was counted again.
    /// </summary>
    [Theory]
    [InlineData("drop")]
    [InlineData("lose")]
    [InlineData("cut")]
    [InlineData("quiet")]
    [InlineData("slow 30")]
    [InlineData("lose", true)]
    [InlineData("slow 30", true)]
    public void A_result_is_sent_until_a_reply_arrives_and_counted_once_even_if_the_player_restarts(string fault, bool isRestarted = false)
    {
        Server.Switches.Set("player trained");
        GoHome();
        // Taken before the song as the baseline for the reward at the end.
        var gold = Player.Get<UserMoneyStruct>()!.Gold;
        // Set only after the home screen is open, and limited to the call that finishes a live, so
        // the other requests of Sing get through.
        Server.Switches.Set(fault + " live/livefinish");
        Sing(Stranger, LiveBoostType.None);
        // The notice proves that the fault has taken effect. Only then is the server repaired,
        // otherwise the first attempt might succeed and nothing would be repeated.
        Driver.ExpectText("SilenceNotice/Notice/Message", LanguageService.Instance.Text("Embed.SilenceNotice002"));
        Server.Switches.Set("normal");
        if (isRestarted)
        {
            Restart(() => Driver.Tap("\"Start Again\""));
            GoHome();
        }
        else Driver.View(nameof(LiveResultView), 60);
        // Asks for the song list anew, because the record must come from the server. The null
        // marks a reply that is still to come.
        SelectMusicList? songs = null;
        APIService.Instance.Send("music/selectmusiclistnew", new SelectMusicList(), list => songs = list);
        Until(() => songs is not null);
        var record = songs!.ListData.SelectMany(static music => music.PlaymusicList.ListData)
            .First(static song => song.PlaymusicId == ExpertOfEvent).UserPlaymusicRecord;
        // AttainsCount is the number that a result counted twice would raise; the best score and
        // combo would look the same.
        Assert.Equal(new { MaxScore = score, MaxCombo = 300, AttainsCount = 1, ScoreRank = RankType.A },
            new { record.MaxScore, record.MaxCombo, record.AttainsCount, record.ScoreRank });
        // Without a boost this player gets to rank 3, whereas three boosts lead the same player to
        // rank 5 in the first test.
        Assert.Equal(3, Player.Get<UserParameterStruct>()!.Rank);
        var owned = Player.Get<UserMoneyStruct>()!.Gold;
        Assert.True(owned > gold);
        // The client's cache and a fresh answer of the server must agree, even after a restart or
        // a repeated request.
        Assert.Equal(CallServer("user/usermoney", new UserMoneyStruct()).Gold, owned);
    }

    /// <summary>
    /// An answer that reports a failure is still an answer. Unlike a missing reply it must not be
    /// followed by another attempt, but by the error screen.
    /// </summary>
    [Theory]
    [InlineData("status 500")]
    [InlineData("refuse 600")]
    public void A_result_that_the_server_answers_with_a_failure_is_sent_only_once_and_shows_an_error(string fault)
    {
        Server.Switches.Set("player trained");
        GoHome();
        Server.Switches.Set(fault + " live/livefinish");
        Sing(Stranger, LiveBoostType.None);
        Until(static () => ErrorService.Instance.IsShow);
        // Leaves time for a second attempt, which would otherwise come too late to be noticed.
        Driver.Wait(10);
        // Other requests may be in the list; only this one has to occur exactly once.
        Assert.Single(TakeRequests("/api/"), "live/livefinishstructnew");
        RestartAfterError();
    }

    [Fact]
    public void A_chapter_unlocked_by_a_song_is_announced_and_can_be_opened_from_the_announcement()
    {
        Server.Switches.Set("player reader");
        GoHome();
        var isRead = false;
        // Finishes the scenario by a direct request instead of reading it. The reply has to arrive
        // before the song starts, so that the server already knows of it when it works out what
        // the song unlocks.
        APIService.Instance.Send("scenario/finish",
            new ScenarioProgressStruct { ScenarioId = TutorialService.TutorialScenarioId005, ScenarioStatus = ScenarioStatusType.End }, _ => isRead = true);
        Until(() => isRead);
        Sing(Stranger, LiveBoostType.None);
        Until(() =>
        {
            if (IsOpen<ScenarioUnlockPopupView>()) return true;
            if (!InputService.Instance.IsLocked) Driver.Press(KeyCode.Escape);
            return false;
        });
        Driver.Expect("\"Nine Keys\"");
        Driver.Tap("Menu");
        Driver.View(nameof(MainScenarioSelectView));
        Driver.ExpectText("Episodes/Ribbon/Title", "Nine Keys");
    }

    /// <summary>
    /// The added slash makes the match begin at a whole object name, so "Gold/Now" does not find a
    /// parent whose name merely ends in "Gold". A path without any text makes First throw.
    /// </summary>
    private string TextOf(string path) => texts.First(text => text.Key.EndsWith("/" + path, StringComparison.Ordinal)).Value;

    /// <summary>
    /// Has to run in every frame of interest: a pop-up that opens and closes between two calls
    /// would be missing from the list.
    /// </summary>
    private void Look()
    {
        foreach (var view in ViewService.Instance.GetViews<ViewService.ViewBase>())
            if (known.Add(view) && view is not (LiveResultView or LiveSelectView)) opened.Add(view.GetType().Name);
        // Replaces the whole snapshot each time. Objects with equal names under one parent share a
        // path, so the first text of each group is kept; without the grouping, ToDictionary would
        // throw on the second.
        if (ViewService.Instance.GetView<LiveResultView>() is { } result)
            texts = result.Object.GetAllBelow<StandardText>(includeInactive: true).GroupBy(static text => text.Object.PathInScene)
                .ToDictionary(static text => text.Key, static text => text.First().Text);
    }

    /// <summary>Starts a live with a helper, and opens the result screen as if the song had been played with 300 perfect notes and rank A.</summary>
    private void Sing(string helper, LiveBoostType boost)
    {
        if (!IsOpen<HomeView>())
        {
            Server.Switches.Set("player trained");
            GoHome();
        }
        known.UnionWith(ViewService.Instance.GetViews<ViewService.ViewBase>());
        SupportSelectDisplayStruct? helpers = null;
        LiveStartStruct? start = null;
        APIService.Instance.Send("supporter/supportselectdisplaystructnew", new SupportSelectDisplayStruct(), reply => helpers = reply);
        Until(() => helpers is not null);
        // The live is started inside the deck's reply, because it must be played with the helper
        // chosen there. The list's version from the request before goes along with the choice.
        APIService.Instance.Send("deck/collectdeckselectdeck",
            new DeckSelectDisplayStruct { SupporterListVersion = helpers!.SupporterListVersion, SupporterPlayerId = helper }, _ =>
            APIService.Instance.Send("live/livestartstructnew", new LiveStartStruct(ExpertOfEvent, new(1), new(), isAuto: false, boost),
                reply => start = reply));
        Until(() => start is not null);
        // Uses the score at which rank A begins, which also tests that the limit itself belongs to
        // the rank.
        score = start!.LiveMusic!.LiveScoreRankList!.ListData.Find(static rank => rank.Rank == RankType.A)!.Score;
        ViewService.Instance.ChangeView(new LiveResultView.Context
        {
            LiveStartStruct = start,
            Perfect = 300,
            Great = 20,
            Good = 5,
            Miss = 2,
            MaxCombo = 300,
            Score = score,
        });
    }
}
