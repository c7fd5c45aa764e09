using QIR.CORVANTE;
using Tivane.SampleServer;

namespace Tivane.Tests.Live;

/// <summary>What a player is shown, told and given after a song.</summary>
public sealed class ResultTests : PlayedGame
{
    private const string ExpertOfEvent = "6100000014", Stranger = "700000002", Popular = "700000004";

    private readonly List<string> opened = [];
    private readonly HashSet<ViewService.ViewBase> known = [];
    private int score;

    /// <summary>What stood on the result when it was last seen.</summary>
    private Dictionary<string, string> texts = [];

    /// <summary>Nothing lies over the result, and a tap would shorten a count.</summary>
    private static bool IsCounting =>
        ViewService.Instance.GetViews<ViewService.ViewBase>().Last() is LiveResultView result
            && result.Object.GetAllBelow<StandardButton>().Exists(static button => button.Name == "Skip");

    private static StructCache Player => UserService.Instance.StructCache;

    public enum Tempo
    {
        Patient,

        /// <summary>Taps and goes back in every single frame.</summary>
        Hasty,

        /// <summary>Every count is over within one frame.</summary>
        Stalling,
    }

    [Theory]
    [InlineData(Tempo.Patient)]
    [InlineData(Tempo.Hasty)]
    [InlineData(Tempo.Stalling)]
    public void Everybody_sees_the_same_numbers_and_is_told_of_everything_once(Tempo tempo)
    {
        Sing(Stranger, LiveBoostType.ThreeBoost);
        for (var frame = 0; !IsOpen<LiveSelectView>(); frame++)
        {
            Assert.True(frame < 6000, Engine.Driver.Dump());
            Look();
            if (tempo == Tempo.Stalling) Frames(1, seconds: 0.9);
            else Frames();
            if (ViewService.Instance.GetView<LiveResultView>() is not { IsLoaded: true } || InputService.Instance.IsLocked) continue;
            if (tempo == Tempo.Hasty) Game.Input.Touch(0, Game.Input.Touches.Count > 0 ? TouchPhase.Up : TouchPhase.Down, new(960, 117));
            if (tempo == Tempo.Hasty || !IsCounting) Driver.Press(KeyCode.Escape);
        }
        // He comes from the first rank to the fifth.
        var songs = Enumerable.Repeat(nameof(LiveResultMusicUnlockView), Server.Master.Of<Music>().Count(static song => song.UnlockRank is > 1 and <= 5));
        Assert.Equal(
            [nameof(LiveMissionPopupView), nameof(ItemAcceptPopupView), nameof(LiveResultRankupPopupView), .. songs, nameof(LiveResultIntimacyupPopupView),
                nameof(LiveResultFriendRequestPopupView), nameof(LiveEventResultPopupView)],
            opened);
        var (parameter, money, points) = (Player.Get<UserParameterStruct>()!, Player.Get<UserMoneyStruct>()!, Player.Get<EventTotalPointStruct>()!);
        Assert.Equal(5, parameter.Rank);
        Assert.Equal(("Rank 5", "420", "Next rank at 430"), (TextOf("Experience/RankNow"), TextOf("Experience/Now"), TextOf("Experience/NextExp")));
        Assert.Equal(($"{money.Gold:N0}", $"{money.FriendPoint:N0}"), (TextOf("Gold/Now"), TextOf("Friends/Now")));
        Assert.Equal(($"{score}", $"{score}"), (TextOf("Panels/Score/Points/Score/Points"), TextOf("Best/Score/Points")));
        Assert.Equal("Level 2", TextOf("Friend/Level"));
        Assert.Equal(($"{points.TotalPoint}", $"{points.NextReward!.RequiredPoint - points.TotalPoint:N0} points to go"),
            (TextOf("Count5/Score/Points"), TextOf("EventReward/Need")));
    }

    [Fact]
    public void Whoever_asks_somebody_with_too_many_friends_is_told_so_and_goes_on()
    {
        Sing(Popular, LiveBoostType.None);
        Until(() =>
        {
            if (IsOpen<LiveResultFriendRequestPopupView>()) return true;
            if (!InputService.Instance.IsLocked) Driver.Press(KeyCode.Escape);
            return false;
        });
        Driver.Tap("Ask");
        Driver.Expect("\"kumo's friend list is full.\"");
        Driver.Wait(0.5);
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(CommonConfirmView));
        Driver.Tap("Next");
        Driver.Wait(0.2);
        Driver.Expect("Event");
    }

    /// <summary>A server may be newer than the client: it knows idols, dresses, things and songs without a picture here.</summary>
    [Fact]
    public void What_nobody_has_a_picture_of_stops_no_result()
    {
        Server.Switches.Set("player trained");
        GoHome();
        APIService.Instance.AddReceiver(new APIReceiver<LiveFinishStruct> { OnReceive = AddUnknown });
        Sing(Stranger, LiveBoostType.None);
        Until(() =>
        {
            if (IsOpen<LiveResultView>() && !InputService.Instance.IsLocked) Driver.Press(KeyCode.Escape);
            return IsOpen<LiveSelectView>();
        });

        static void AddUnknown(LiveFinishStruct finish)
        {
            var idols = finish.LiveResultCharacterList!.ListData;
            (idols[0].DressId, idols[1].DressId, idols[2].CharacterId, idols[3].SlotIndex) = ("9999", "", "77", 9);
            finish.Items!.ListData.Add(new() { Icon = "424242", Quantity = 2_000_000_000 });
            finish.RankUp!.UnLockMusicList!.ListData.Add(new() { Icon = "none", Title = "<b>None" });
        }
    }

    [Fact]
    public void What_a_mission_of_the_song_brings_has_its_name_and_its_use()
    {
        Sing(Stranger, LiveBoostType.None);
        Driver.View(nameof(ItemAcceptPopupView), 20);
        Driver.Expect("\"Stars\"");
        Driver.Expect($"\"{LanguageService.Instance.Text("ItemDescription101")}\"");
    }

    [Fact]
    public void A_result_whose_answer_is_lost_has_counted_exactly_once()
    {
        Server.Switches.Set("player trained");
        GoHome();
        var gold = Player.Get<UserMoneyStruct>()!.Gold;
        Server.Switches.Set("lose live/livefinish");
        Sing(Stranger, LiveBoostType.None);
        Driver.Expect("\"Start Again\"");
        Server.Switches.Set("normal");
        Restart(() => Driver.Tap("\"Start Again\""));
        GoHome();
        SelectMusicList? songs = null;
        APIService.Instance.Send("music/selectmusiclistnew", new SelectMusicList(), list => songs = list);
        Until(() => songs is not null);
        var record = songs!.ListData.SelectMany(static music => music.PlaymusicList.ListData)
            .First(static song => song.PlaymusicId == ExpertOfEvent).UserPlaymusicRecord;
        Assert.Equal((score, 300, 1, RankType.A), (record.MaxScore, record.MaxCombo, record.AttainsCount, record.ScoreRank));
        Assert.Equal(3, Player.Get<UserParameterStruct>()!.Rank);
        Assert.True(Player.Get<UserMoneyStruct>()!.Gold > gold);
    }

    [Fact]
    public void A_chapter_that_has_waited_for_a_song_is_announced_and_leads_to_itself()
    {
        Server.Switches.Set("player reader");
        GoHome();
        var isRead = false;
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

    private string TextOf(string path) => texts.First(text => text.Key.EndsWith("/" + path, StringComparison.Ordinal)).Value;

    private void Look()
    {
        foreach (var view in ViewService.Instance.GetViews<ViewService.ViewBase>())
            if (known.Add(view) && view is not (LiveResultView or LiveSelectView)) opened.Add(view.GetType().Name);
        if (ViewService.Instance.GetView<LiveResultView>() is { } result)
            texts = result.Object.GetAllBelow<StandardText>(includeInactive: true).GroupBy(static text => text.Object.PathInScene)
                .ToDictionary(static text => text.Key, static text => text.First().Text);
    }

    /// <summary>From the choice of a helper to the end of the song, which goes well.</summary>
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
        APIService.Instance.Send("deck/collectdeckselectdeck",
            new DeckSelectDisplayStruct { SupporterListVersion = helpers!.SupporterListVersion, SupporterPlayerId = helper }, _ =>
            APIService.Instance.Send("live/livestartstructnew", new LiveStartStruct(ExpertOfEvent, new(1), new(), isAuto: false, boost),
                reply => start = reply));
        Until(() => start is not null);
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
