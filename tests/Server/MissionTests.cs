/*
 * Plays against a test server as a client does and checks what it says about missions and pays for
 * them. Each test case has its own server and player. Tests move the server's clock with the
 * switch "skip", which adds seconds or, if negative, takes them away, and use "player diligent" to
 * have missions fulfilled without play. The helpers at the end fetch missions, receive rewards and
 * sing songs. What Weekly and Panels return is the state at that moment, so tests fetch it again
 * to see a change.
 */
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>Missions: what players have to do, and the rewards.</summary>
public sealed class MissionTests : IDisposable
{
    /// <summary>
    /// In seconds, the unit of the switch "skip".
    /// </summary>
    private const int Day = 86_400;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public MissionTests() => player = new TestPlayer(server).Begin();

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_weekly_mission_gives_its_reward_once_and_restarts_on_Monday()
    {
        // Kept until the end of the test, where it serves as the outdated list of a client that
        // missed the change of the week.
        var week = Weekly();
        var songs = week.MissionList.ListData[0].NeedCount;
        Assert.Equal($"Sing {songs} songs", Text(week.MissionList.ListData[0]));
        Assert.Equal(0, week.MissionList.ListData[0].Count);
        // Nothing has been sung yet, so the reward must be refused.
        Assert.Equal(StatusCode.Error, Receive(week.MissionList.ListData[0]));
        Sing(songs);
        Assert.Equal(1, player.NoticesOf(MenuType.Mission));
        var song = Weekly().MissionList.ListData[0];
        // Read before the reward is received, because the check below compares the sum before and
        // after. It takes the mission's first goods to be gold.
        var gold = player.Call<UserMoneyStruct>("user/usermoney").Gold;
        Assert.Equal(StatusCode.OK, Receive(song));
        Assert.Equal(gold + song.Present.PresentGoodsList.ListData[0].Quantity, player.Last<UserMoneyStruct>().Gold);
        // The client repeats the request, as after a lost reply.
        Assert.Equal(StatusCode.Error, Receive(song));
        Assert.Equal(0, player.NoticesOf(MenuType.Mission));
        Assert.True(Weekly().MissionList.ListData.Find(mission => mission.MissionId == song.MissionId)!.IsReceived);

        // The date is sent as text with Unix seconds.
        var end = long.Parse(song.ExpireDate);
        Assert.Equal("Sunday 23:59", $"{DateTime.UnixEpoch.AddSeconds(end):dddd HH:mm}");
        // Goes to the very last second of the week, in which the received mission must still be
        // listed. The skip by 1 below then begins the new week.
        server.Running.Switches.Set($"skip {end - player.ServerTime}");
        Assert.Equal(song.MissionId, Weekly().MissionList.ListData.Find(static mission => mission.IsReceived)!.MissionId);
        server.Running.Switches.Set("skip 1");
        // Fulfills the mission of the new week too. So the two refusals that follow are due to the
        // old ids, and the last request, with the new group's id, has something to receive.
        Sing(songs);
        // The client still shows the missions of last week, whose rewards can't be received any more.
        Assert.Equal(StatusCode.Error, Receive(song));
        Assert.Equal(StatusCode.Error, ReceiveAll(week));
        Assert.Equal(StatusCode.OK, ReceiveAll(Weekly()));
    }

    [Fact]
    public void A_weekly_mission_pays_once_per_week_even_if_the_clock_was_ahead_in_between()
    {
        // The first reward is received in a week that lies two weeks ahead. After the way back,
        // the current week must start from zero and pay by itself.
        server.Running.Switches.Set($"skip {14 * Day}");
        player.LogIn();
        var songs = Weekly().MissionList.ListData[0].NeedCount;
        Sing(songs);
        Assert.Equal(StatusCode.OK, Receive(Weekly().MissionList.ListData[0]));
        server.Running.Switches.Set($"skip -{14 * Day}");
        player.LogIn();
        Assert.All(Weekly().MissionList.ListData,
            static mission => Assert.Equal(new { Count = 0, IsReceived = false }, new { mission.Count, mission.IsReceived }));
        Sing(songs);
        Assert.Equal(StatusCode.OK, Receive(Weekly().MissionList.ListData[0]));
        // Back in the week ahead, where the songs and the reward from before must still be known:
        // one more song makes songs + 1, and the mission still counts as received.
        server.Running.Switches.Set($"skip {14 * Day}");
        Sing(1);
        Assert.Equal(songs + 1, Assert.Single(Weekly().MissionList.ListData, static mission => mission.IsReceived).Count);
    }

    /// <summary>The server's clock starts on Wednesday, the first of April 2026.</summary>
    /// <param name="first">How many days later the player starts.</param>
    /// <param name="wrong">By how many days the clock is ahead at the player's very first visit.</param>
    /// <param name="goals">On how many days the two weekly missions and the monthly one ask the player to visit.</param>
    [Theory]
    [InlineData(0, 0, "3 5 20")]
    [InlineData(24, 0, "1 2 6")]
    [InlineData(0, -9000, "3 5 20")]
    [InlineData(0, 365, "3 5 20")]
    [InlineData(24, -3, "2 3 7")]
    public void Missions_that_count_visits_ask_new_players_only_for_the_remaining_days(int first, int wrong, string goals)
    {
        // The first visit is made with the wrong clock, and then the clock is put right. With 24
        // and -3 that is the 22nd of April, then the 25th, a Saturday. Two days of the week and
        // six of the month remain, and the visit on the 22nd counts in both, which gives the goals
        // 3 and 7. With -9000 or 365 the early visit lies in another week and month and changes
        // nothing.
        Skip(first + wrong);
        using var newcomer = new TestPlayer(server).Begin();
        // With a correct clock, the first visit is the one in the loop.
        if (wrong != 0) Come();
        Skip(-wrong);
        List<MissionStruct> visits;
        do
        {
            visits = Come();
            // The goals must stay the same on each day of the first week, not shrink as days pass.
            Assert.Equal(goals, string.Join(' ', visits.Select(static mission => mission.NeedCount)));
            Assert.All(visits, mission => Assert.Equal($"Come by on {mission.NeedCount} {(mission.NeedCount == 1 ? "day" : "days")}", Text(mission)));
            // ServerTime in the condition is still the time of the visit just made, not of the day
            // skipped to. So Sunday's visit takes place before the loop ends, and the clock then
            // shows Monday.
            Skip(1);
        }
        while (DateTime.UnixEpoch.AddSeconds(newcomer.ServerTime).DayOfWeek != DayOfWeek.Sunday);
        // The monthly mission, the last of the three, can't be fulfilled yet.
        Assert.All(visits.SkipLast(1), static mission => Assert.True(mission.IsWaiting));
        // In the second week the player isn't new any more, so the missions ask for all visits although Monday was missed.
        Skip(1);
        Assert.Equal([3, 6], Come().SkipLast(1).Select(static mission => mission.NeedCount));

        // Visits the home screen, which is what counts as coming by, and returns the two weekly
        // missions and the monthly one, in the order of the goals. An id begins with the number of
        // the mission's row, followed by a hyphen.
        List<MissionStruct> Come()
        {
            newcomer.LogIn().Call<HomeStruct>("home/collect");
            var top = newcomer.Call<MissionTopStruct>("mission/collect");
            var all = top.WeeklyMission!.MissionList.ListData.Concat(top.SpecialMission!.MissionList.ListData).ToList();
            return [.. new[] { "107-", "108-", "4-" }.Select(id => all.Find(mission => mission.MissionId.StartsWith(id))!)];
        }

        void Skip(int days) => server.Running.Switches.Set($"skip {days * Day}");
    }

    /// <param name="absence">How many days pass between the player's first and second visit.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(45)]
    public void No_two_missions_of_a_group_ask_for_the_same_on_whatever_day_a_player_starts(int absence)
    {
        var rows = server.Running.Master.Of<Mission>();
        // Each round is played by a new player and starts one day after the last: the clock goes
        // forward by the absence, then by 1 - absence. With 45, that is 45 days on and 44 back. 31
        // rounds cover each day of a month and each weekday.
        for (var day = 0; day < 31; day++)
        {
            using var newcomer = new TestPlayer(server).Begin();
            newcomer.LogIn().Call<HomeStruct>("home/collect");
            server.Running.Switches.Set($"skip {absence * Day}");
            newcomer.LogIn().Call<HomeStruct>("home/collect");
            var top = newcomer.Call<MissionTopStruct>("mission/collect");
            foreach (var group in new[] { top.WeeklyMission!, top.SpecialMission!, top.MainMission! })
            {
                Assert.All(group.MissionList.ListData, static mission => Assert.InRange(mission.NeedCount, 1, 1000));
                // Missions may share a deed or a number, but not both. The part of the id before
                // the hyphen is the key of the row that holds the deed.
                Assert.Distinct(group.MissionList.ListData.Select(mission => (rows[mission.MissionId.Split('-')[0]].Deed, mission.NeedCount)));
            }
            server.Running.Switches.Set($"skip {(1 - absence) * Day}");
        }
    }

    [Fact]
    public void On_a_Sunday_a_new_player_has_one_mission_less_and_can_still_complete_the_group()
    {
        // From Wednesday, the first of April, to Sunday, the fifth.
        server.Running.Switches.Set($"skip {4 * Day}");
        server.Running.Switches.Set("player diligent");
        player.LogIn();
        var group = Weekly();
        // On the last day of the week both missions that count visits could only ask for one day,
        // so just one of them may be there. That is why the next line expects one mission less
        // than there are rows.
        Assert.Single(group.MissionList.ListData, mission => Text(mission) == "Come by on 1 day");
        Assert.Equal(server.Running.Master.Of<Mission>().Count(static row => row.MissionGroup == MissionGroup.Weekly) - 1, group.MissionList.ListData.Count);
        Assert.Equal(StatusCode.OK, ReceiveAll(group));
        Assert.True(Weekly().IsReceived);
    }

    [Fact]
    public void Receiving_the_last_reward_of_a_mission_group_also_gives_the_groups_reward()
    {
        server.Running.Switches.Set("player diligent");
        player.LogIn();
        // Both must be fetched before anything is received: the goods of the whole group are added
        // up from this list and compared with the growth of the stars.
        var (group, stars) = (Weekly(), player.Call<UserMoneyStruct>("user/usermoney").FreeStone);
        Assert.All(group.MissionList.ListData, static mission => Assert.True(mission.IsWaiting));
        foreach (var mission in group.MissionList.ListData.SkipLast(1)) Receive(mission);
        // With one reward left, the group must not be paid yet.
        Assert.False(Weekly().IsReceived);
        Receive(group.MissionList.ListData[^1]);
        Assert.True(Weekly().IsReceived);
        var goods =
            group.MissionList.ListData.SelectMany(static mission => mission.Present.PresentGoodsList.ListData).Concat(group.Present.PresentGoodsList.ListData);
        // The goods with the id 101 are paid out as free stones. The sum includes those of the
        // missions and of the group.
        Assert.Equal(stars + goods.Where(static thing => thing.Id == "101").Sum(static thing => thing.Quantity),
            player.Call<UserMoneyStruct>("user/usermoney").FreeStone);
    }

    [Theory]
    [InlineData("normal")]
    [InlineData("drop mission/receivepresent")]
    [InlineData("lose mission/receivepresent")]
    public void Lemonade_from_a_mission_is_put_into_the_present_box_once_even_if_the_reply_is_lost(string fault)
    {
        server.Running.Switches.Set("player diligent");
        player.LogIn();
        // Takes the first mission whose first goods are of the type Stamina.
        var mission = Weekly().MissionList.ListData.Find(static mission => mission.Present.PresentGoodsList.ListData[0].Type == PresentType.Stamina)!;
        Assert.Equal("LoginBonus006", mission.Present.PresentGoodsList.ListData[0].Description);
        var (stamina, drinks) = (Stamina(), Drinks());
        server.Running.Switches.Set(fault);
        // Both faults must make the call throw, and without a fault it must not. Afterwards the
        // player can't know whether the reward was given, so the rest has to hold in either case.
        Assert.Equal(fault == "normal", Record.Exception(() => Receive(mission)) is null);
        server.Running.Switches.Set("normal");
        player.LogIn();
        // Repeats the request like an impatient player. The status is ignored, because a refusal
        // is right if the reward was already given.
        for (var tap = 0; tap < 2; tap++) Receive(mission);
        // The drink must wait in the present box instead of filling up the stamina at once, and
        // there must be one more of it, not two or three.
        Assert.Equal(stamina, Stamina());
        Assert.Equal(drinks + 1, Drinks());

        int Stamina() => player.Call<UserParameterStruct>("user/userparameter").Stamina;

        int Drinks() => player.Call<PresentBoxStruct>("present/collect").PresentList.ListData
            .Where(present => present.PresentGoods.Id == mission.Present.PresentGoodsList.ListData[0].Id).Sum(static present => present.PresentGoods.Quantity);
    }

    [Fact]
    public void Completing_all_panel_missions_unlocks_their_song_and_is_reported_to_the_home_screen()
    {
        server.Running.Switches.Set("player diligent");
        player.LogIn();
        Assert.Single(Locked(), static text => text.Contains("First Steps"));
        var panels = Panels();
        Assert.Equal(server.Running.Master.Of<Mission>().Count(static mission => mission.MissionGroup == MissionGroup.Beginner), panels.MissionList.Count);
        Assert.Equal("Paper Crown Riot", TextOf(panels.PresentText));
        Assert.DoesNotContain(panels.MissionList.ListData, static mission => mission.SceneType is MissionSceneType.None or MissionSceneType.Offer);
        // The home screen is asked before each reward, so it must not report completion while even
        // one is missing. The second request for the same mission must be refused.
        foreach (var mission in panels.MissionList.ListData)
        {
            Assert.False(player.Call<HomeStruct>("home/collect").IsCompletePanelMission);
            Assert.Equal(StatusCode.OK, player.Call("mission/receivepanelpresent", new PanelMissionPresentReceiveStruct(mission.MissionId)).StatusCode);
            Assert.Equal(StatusCode.Error, player.Call("mission/receivepanelpresent", new PanelMissionPresentReceiveStruct(mission.MissionId)).StatusCode);
        }
        Assert.True(player.Call<HomeStruct>("home/collect").IsCompletePanelMission);
        Assert.DoesNotContain(Locked(), static text => text.Contains("First Steps"));
    }

    [Fact]
    public void Every_mission_has_a_text_a_screen_to_open_and_a_reward_without_cards()
    {
        var top = player.Call<MissionTopStruct>("mission/collect");
        foreach (var mission in new[] { top.MainMission!, top.WeeklyMission!, top.SpecialMission! }.SelectMany(static group => group.MissionList.ListData)
            .Concat(Panels().MissionList.ListData))
        {
            Assert.NotEqual(MissionSceneType.None, mission.SceneType);
            Assert.NotEmpty(mission.Present.PresentGoodsList.ListData);
            Assert.DoesNotContain(mission.Present.PresentGoodsList.ListData, static goods => goods.Type == PresentType.Card);
            Assert.DoesNotContain("Deed", Text(mission));
        }
    }

    /// <summary>
    /// Asks the server anew on each call.
    /// </summary>
    private MissionGroupStruct Weekly() => player.Call<MissionTopStruct>("mission/collect").WeeklyMission!;

    private MissionGroupStruct Panels() => player.Call<PanelMissionTopStruct>("mission/collectpanel").PanelMissionGroupList.ListData[0];

    /// <summary>
    /// A single reward is named by its mission, with the group left empty; ReceiveAll does it the
    /// other way round.
    /// </summary>
    private StatusCode Receive(MissionStruct mission) =>
        player.Call("mission/receivepresent", new MissionPresentReceiveStruct(MissionPresentReceiveType.Select, "", mission.MissionId)).StatusCode;

    private StatusCode ReceiveAll(MissionGroupStruct group) =>
        player.Call("mission/receivepresent", new MissionPresentReceiveStruct(MissionPresentReceiveType.All, group.MissionGroupId, "")).StatusCode;

    /// <summary>
    /// Songs without an unlock text are open, so these are the conditions of the locked ones.
    /// </summary>
    private IEnumerable<string> Locked() =>
        player.Call<SelectMusicList>("music/selectmusiclistnew").ListData.Select(static song => song.UnlockText).Where(static text => text.Length > 0);

    private string Text(MissionStruct mission) => TextOf(mission.Text);

    /// <summary>
    /// Looks up a text in the data that comes with the reply to data/update. Ids and values are two
    /// lists in the same order. An unknown id gives the index -1 and so an exception, which makes
    /// the test fail.
    /// </summary>
    private string TextOf(string id)
    {
        player.Call<EmptyStruct>("data/update");
        var texts = player.Last<TextMstStruct>();
        return texts.Values[texts.Ids.IndexOf(id)];
    }

    private void Sing(int songs)
    {
        for (var i = 0; i < songs; i++)
        {
            player.Call("live/livestartstructnew", new LiveStartStruct("6100000011", new(1), new(), false, LiveBoostType.None));
            player.Call("live/livefinishstructnew", new LiveFinishStruct(50, 20, 10, 5, 90_000, 40));
        }
    }
}
