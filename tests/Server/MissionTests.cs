using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>What there is to do, and what it brings.</summary>
public sealed class MissionTests : IDisposable
{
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
    public void What_a_player_has_achieved_is_his_once_and_begins_anew_on_monday()
    {
        var week = Weekly();
        var songs = week.MissionList.ListData[0].NeedCount;
        Assert.Equal(($"Sing {songs} songs", 0), (Text(week.MissionList.ListData[0]), week.MissionList.ListData[0].Count));
        Assert.Equal(StatusCode.Error, Receive(week.MissionList.ListData[0]));
        Sing(songs);
        Assert.Equal(1, player.NoticesOf(MenuType.Mission));
        var song = Weekly().MissionList.ListData[0];
        var gold = player.Call<UserMoneyStruct>("user/usermoney").Gold;
        Assert.Equal(StatusCode.OK, Receive(song));
        Assert.Equal(gold + song.Present.PresentGoodsList.ListData[0].Quantity, player.Last<UserMoneyStruct>().Gold);
        // The answer was lost, and he tries again.
        Assert.Equal(StatusCode.Error, Receive(song));
        Assert.Equal((0, true),
            (player.NoticesOf(MenuType.Mission), Weekly().MissionList.ListData.Find(mission => mission.MissionId == song.MissionId)!.IsReceived));

        var end = long.Parse(song.ExpireDate);
        Assert.Equal("Sunday 23:59", $"{DateTime.UnixEpoch.AddSeconds(end):dddd HH:mm}");
        server.Running.Switches.Set($"skip {end - player.ServerTime}");
        Assert.Equal(song.MissionId, Weekly().MissionList.ListData.Find(static mission => mission.IsReceived)!.MissionId);
        server.Running.Switches.Set("skip 1");
        Sing(songs);
        // He still looks at last week's.
        Assert.Equal(StatusCode.Error, Receive(song));
        Assert.Equal(StatusCode.Error, ReceiveAll(week));
        Assert.Equal(StatusCode.OK, ReceiveAll(Weekly()));
    }

    [Fact]
    public void Each_week_pays_once_whatever_the_clock_has_shown_between()
    {
        server.Running.Switches.Set($"skip {14 * Day}");
        player.LogIn();
        var songs = Weekly().MissionList.ListData[0].NeedCount;
        Sing(songs);
        Assert.Equal(StatusCode.OK, Receive(Weekly().MissionList.ListData[0]));
        server.Running.Switches.Set($"skip -{14 * Day}");
        player.LogIn();
        Assert.All(Weekly().MissionList.ListData, static mission => Assert.Equal((0, false), (mission.Count, mission.IsReceived)));
        Sing(songs);
        Assert.Equal(StatusCode.OK, Receive(Weekly().MissionList.ListData[0]));
        server.Running.Switches.Set($"skip {14 * Day}");
        Sing(1);
        Assert.Equal(songs + 1, Assert.Single(Weekly().MissionList.ListData, static mission => mission.IsReceived).Count);
    }

    /// <summary>The server's clock begins on Wednesday, the first of April 2026. The one of the very first visit may have been wrong.</summary>
    [Theory]
    [InlineData(0, 0, "3 5 20")]
    [InlineData(24, 0, "2 2 6")]
    [InlineData(0, -9000, "3 5 20")]
    [InlineData(0, 365, "3 5 20")]
    [InlineData(24, -3, "3 3 7")]
    public void Nobody_is_asked_for_days_that_were_over_before_he_came(int first, int wrong, string goals)
    {
        Skip(first + wrong);
        using var newcomer = new TestPlayer(server).Begin();
        if (wrong != 0) Come();
        Skip(-wrong);
        List<MissionStruct> visits;
        do
        {
            visits = Come();
            Assert.Equal(goals, string.Join(' ', visits.Select(static mission => mission.NeedCount)));
            Assert.All(visits, mission => Assert.Equal($"Come by on {mission.NeedCount} days", Text(mission)));
            Skip(1);
        }
        while (DateTime.UnixEpoch.AddSeconds(newcomer.ServerTime).DayOfWeek != DayOfWeek.Sunday);
        Assert.All(visits.SkipLast(1), static mission => Assert.True(mission.IsWaiting));
        // He is no newcomer any more, and has missed Monday.
        Skip(1);
        Assert.Equal([3, 6], Come().SkipLast(1).Select(static mission => mission.NeedCount));

        List<MissionStruct> Come()
        {
            newcomer.LogIn().Call<HomeStruct>("home/collect");
            var top = newcomer.Call<MissionTopStruct>("mission/collect");
            var all = top.WeeklyMission!.MissionList.ListData.Concat(top.SpecialMission!.MissionList.ListData).ToList();
            return [.. new[] { "107-", "108-", "4-" }.Select(id => all.Find(mission => mission.MissionId.StartsWith(id))!)];
        }

        void Skip(int days) => server.Running.Switches.Set($"skip {days * Day}");
    }

    [Fact]
    public void The_last_of_a_group_brings_what_there_is_for_all()
    {
        server.Running.Switches.Set("player diligent");
        player.LogIn();
        var (group, stars) = (Weekly(), player.Call<UserMoneyStruct>("user/usermoney").FreeStone);
        Assert.All(group.MissionList.ListData, static mission => Assert.True(mission.IsWaiting));
        foreach (var mission in group.MissionList.ListData.SkipLast(1)) Receive(mission);
        Assert.False(Weekly().IsReceived);
        Receive(group.MissionList.ListData[^1]);
        Assert.True(Weekly().IsReceived);
        var goods =
            group.MissionList.ListData.SelectMany(static mission => mission.Present.PresentGoodsList.ListData).Concat(group.Present.PresentGoodsList.ListData);
        Assert.Equal(stars + goods.Where(static thing => thing.Id == "101").Sum(static thing => thing.Quantity),
            player.Call<UserMoneyStruct>("user/usermoney").FreeStone);
    }

    [Theory]
    [InlineData("normal")]
    [InlineData("drop mission/receivepresent")]
    [InlineData("lose mission/receivepresent")]
    public void A_missions_drink_waits_in_the_present_box_once_whatever_becomes_of_the_answer(string fault)
    {
        server.Running.Switches.Set("player diligent");
        player.LogIn();
        var mission = Weekly().MissionList.ListData.Find(static mission => mission.Present.PresentGoodsList.ListData[0].Type == PresentType.Stamina)!;
        Assert.Equal("LoginBonus006", mission.Present.PresentGoodsList.ListData[0].Description);
        var (stamina, drinks) = (Stamina(), Drinks());
        server.Running.Switches.Set(fault);
        Assert.Equal(fault == "normal", Record.Exception(() => Receive(mission)) is null);
        server.Running.Switches.Set("normal");
        player.LogIn();
        for (var tap = 0; tap < 2; tap++) Receive(mission);
        Assert.Equal((stamina, drinks + 1), (Stamina(), Drinks()));

        int Stamina() => player.Call<UserParameterStruct>("user/userparameter").Stamina;

        int Drinks() => player.Call<PresentBoxStruct>("present/collect").PresentList.ListData
            .Where(present => present.PresentGoods.Id == mission.Present.PresentGoodsList.ListData[0].Id).Sum(static present => present.PresentGoods.Quantity);
    }

    [Fact]
    public void The_last_panel_opens_its_song_and_home_hears_of_it()
    {
        server.Running.Switches.Set("player diligent");
        player.LogIn();
        Assert.Single(Locked(), static text => text.Contains("First Steps"));
        var panels = Panels();
        Assert.Equal((server.Running.Master.Of<Mission>().Count(static mission => mission.MissionGroup == MissionGroup.Beginner), "Paper Crown Riot"),
            (panels.MissionList.Count, TextOf(panels.PresentText)));
        Assert.DoesNotContain(panels.MissionList.ListData, static mission => mission.SceneType is MissionSceneType.None or MissionSceneType.Offer);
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
    public void Missions_give_no_cards_and_each_leads_somewhere()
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

    private MissionGroupStruct Weekly() => player.Call<MissionTopStruct>("mission/collect").WeeklyMission!;

    private MissionGroupStruct Panels() => player.Call<PanelMissionTopStruct>("mission/collectpanel").PanelMissionGroupList.ListData[0];

    private StatusCode Receive(MissionStruct mission) =>
        player.Call("mission/receivepresent", new MissionPresentReceiveStruct(MissionPresentReceiveType.Select, "", mission.MissionId)).StatusCode;

    private StatusCode ReceiveAll(MissionGroupStruct group) =>
        player.Call("mission/receivepresent", new MissionPresentReceiveStruct(MissionPresentReceiveType.All, group.MissionGroupId, "")).StatusCode;

    private IEnumerable<string> Locked() =>
        player.Call<SelectMusicList>("music/selectmusiclistnew").ListData.Select(static song => song.UnlockText).Where(static text => text.Length > 0);

    private string Text(MissionStruct mission) => TextOf(mission.Text);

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
