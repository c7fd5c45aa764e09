/*
 * Checks that rewards of missions are received exactly once, whatever happens to the request or
 * its reply, and that every screen reached from a mission leads home. Tests start with the server
 * switched to "player diligent", whose missions have rewards to take. Open begins at home and
 * opens a screen there, and Close dismisses one pop-up with received rewards. The expected numbers
 * of rows come from the server's master data, while gold is read from the client's cache. Faults
 * are set only after the screen has opened, so that they hit the request for the reward.
 */
using QIR.CORVANTE;
using Tivane.SampleServer;

namespace Tivane.Tests.Social;

/// <summary>Tests the screens for missions and for First Steps, a card with the missions of a player's first days.</summary>
public sealed class MissionViewTests : PlayedGame
{
    public MissionViewTests() => Server.Switches.Set("player diligent");

    /// <summary>
    /// Searched anew at each use, so a count taken after a reward or a new week reflects the rows
    /// of that moment.
    /// </summary>
    private static List<MissionObject> Rows => ViewService.Instance.GetView<MissionView>()!.Object.GetAllBelow<MissionObject>();

    /// <summary>When all rewards of a tab have been taken, the tab says when there will be new missions.</summary>
    [Theory]
    [InlineData("Weekly", "DoneThisWeek", "Mission007")]
    [InlineData("Special", "DoneThisMonth", "Mission015")]
    public void Take_All_receives_all_rewards_of_a_tab_and_then_the_reward_for_completing_the_tab(string tab, string done, string words)
    {
        Open("MissionView StartTabType=" + tab);
        Assert.Equal(MissionsOf(tab), Rows.Count);
        Driver.Tap("\"Take All\"");
        // Two pop-ups follow each other here. This closes the one with the missions' rewards, and
        // the next one holds the reward for completing the tab.
        Close();
        Driver.View(nameof(ItemAcceptPopupView));
        Driver.Expect($"\"{LanguageService.Instance.Text("Mission005", LanguageService.Instance.Text("MissionGroup" + tab))}\"");
        Close();
        Driver.Expect(done);
        // The mark for a completed tab plays its entry animation only once. When the tab is opened again, the mark is already there.
        Driver.Tap("Tabs/Main");
        Driver.Wait(0.5);
        Driver.Tap("Tabs/" + tab);
        Driver.ExpectText(done + "/Words", LanguageService.Instance.Text(words));
        // A mark whose animator is off stands in its final state, so a disabled animator shows
        // that the entry animation isn't played again.
        Assert.False(ScreenObject(done).Get<Animator>()!.Enabled);
        GoHome();
        Open("MissionView StartTabType=" + tab);
        Driver.Expect(done);
    }

    [Fact]
    public void Taking_the_reward_of_an_expired_mission_shows_the_current_missions_instead()
    {
        Open("MissionView StartTabType=Weekly");
        // Seven days (604,800 seconds) pass while the screen still shows last week's missions, so
        // the tap below asks for a reward that has expired.
        Server.Switches.Set("skip 604800");
        Driver.Tap("Mission/Take");
        Driver.Wait(1);
        Assert.False(IsOpen<ItemAcceptPopupView>());
        Assert.Equal(MissionsOf("Weekly"), Rows.Count);
        // The new week's missions haven't been achieved yet, so an achieved one would be a
        // leftover from the old week.
        Assert.All(Rows, static row => Assert.False(row.Mission.IsAchieved));
    }

    [Theory, InlineData("lose"), InlineData("slow 30")]
    public void A_missions_reward_is_received_exactly_once_if_the_reply_is_lost_or_late(string fault)
    {
        Open("MissionView StartTabType=Weekly");
        var gold = Gold();
        Server.Switches.Set(fault + " mission/receivepresent");
        Driver.Tap("Mission/Take");
        RestartAfterError();
        // One reward is 3,000 gold. A request handled twice would give 6,000, and a lost one
        // nothing.
        Assert.Equal(gold + 3000, Gold());
        Driver.Open("MissionView StartTabType=Weekly");
        Driver.Wait(1);
        Assert.Equal(MissionsOf("Weekly") - 1, Rows.Count);
    }

    [Fact]
    public void The_back_key_leads_home_from_every_screen_that_a_mission_opens()
    {
        Server.Switches.Set("player trained");
        GoHome();
        foreach (var type in Enum.GetValues<MissionSceneType>())
        {
            // Some types of mission lead to no screen, so there is nothing to test for them.
            if (MissionView.ContextOf(type) is not { } place) continue;
            Driver.Open("MissionView StartTabType=Main");
            Driver.Wait(1);
            ViewService.Instance.ChangeView(place);
            // The class of a context is nested in the class of its view, so the declaring type
            // gives the name of the view to wait for.
            Driver.View(place.GetType().DeclaringType!.Name);
            Driver.Wait(1);
            // Some screens lie several steps away from home. The loop allows four presses and
            // stops as soon as home is open, so that no press reaches home itself.
            for (var i = 0; i < 4 && !IsOpen<HomeView>(); i++)
            {
                Driver.Press(KeyCode.Escape);
                Driver.Wait(1.5);
            }
            Assert.True(IsOpen<HomeView>(), $"{type} leads to no home.");
        }
    }

    [Fact]
    public void The_last_stamp_of_First_Steps_shows_the_new_song_before_the_player_can_leave()
    {
        GoHome();
        Driver.Expect("Beginner");
        Driver.Tap("Beginner");
        Driver.View(nameof(BeginnerMissionView));
        Driver.Wait(1);
        var panels = ViewService.Instance.GetView<BeginnerMissionView>()!.Object.GetAllBelow<BeginnerMissionContent>();
        foreach (var panel in panels)
        {
            Driver.Tap("\"Take\"");
            Driver.View(nameof(ItemAcceptPopupView));
            Driver.Press(KeyCode.Escape);
            Until(static () => !IsOpen<ItemAcceptPopupView>());
            // The player is in a hurry, and presses the back key again while the animation of the stamp still locks it.
            Driver.Press(KeyCode.Escape);
            // The other stamps get 1.2 seconds to finish before the next reward is taken. After
            // the last one there is no wait, so the early press of the back key must not have
            // closed the screen before the song appears.
            Driver.Wait(panel == panels[^1] ? 0 : 1.2);
        }
        Driver.Expect("\"Paper Crown Riot\"");
        Driver.Wait(0.5);
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Driver.Wait(1);
        Driver.ExpectNone("Beginner");
    }

    [Fact]
    public void First_Steps_promises_no_new_song_if_the_players_rank_has_already_unlocked_it()
    {
        Open(nameof(BeginnerMissionView));
        Driver.ExpectText("Promise", LanguageService.Instance.Text("BeginnerMission004"));
        // The rank is changed on the server, so the client must restart to learn of it.
        Server.Switches.Set("player rich");
        Restart();
        GoHome();
        Open(nameof(BeginnerMissionView));
        Driver.ExpectText("Promise", LanguageService.Instance.Text("BeginnerMission008"));
    }

    [Theory]
    [InlineData("MissionView StartTabType=Weekly", "Mission/Take")]
    [InlineData("BeginnerMissionView", "Panel/Do")]
    public void A_missions_reward_that_the_server_refuses_is_not_shown_and_can_still_be_taken(string view, string take)
    {
        Open(view);
        // This beginning of a path covers the requests of both cases, mission/receivepresent and
        // mission/receivepanelpresent.
        Server.Switches.Set("refuse 600 mission/receive");
        Driver.Tap(take);
        Driver.Wait(1);
        Assert.False(IsOpen<ItemAcceptPopupView>());
        // Ends the refusals, so the second tap on the same button must succeed.
        Server.Switches.Set("normal");
        Driver.Tap(take);
        Driver.View(nameof(ItemAcceptPopupView));
    }

    [Fact]
    public void A_reward_of_First_Steps_taken_on_another_device_is_stamped_when_it_is_refused()
    {
        Open(nameof(BeginnerMissionView));
        var first = CallServer("mission/collectpanel", new PanelMissionTopStruct()).PanelMissionGroupList.ListData[0].MissionList.ListData[0];
        // The request goes straight to the server, as from another device. The open screen doesn't
        // learn of it, so its first panel still has no stamp.
        CallServer("mission/receivepanelpresent", new PanelMissionPresentReceiveStruct(first.MissionId));
        Assert.False(IsStamped());
        Driver.Tap("Panel/Do");
        Driver.Wait(1);
        Assert.True(IsStamped());
        Assert.False(IsOpen<ItemAcceptPopupView>());

        static bool IsStamped() => ViewService.Instance.GetView<BeginnerMissionView>()!.Object.GetBelow<BeginnerMissionContent>()!.Object
            .GetAllBelow<Animator>().Exists(static animator => animator.Name == "Clear");
    }

    [Fact]
    public void A_stamp_of_First_Steps_plays_its_animation_only_once()
    {
        Open(nameof(BeginnerMissionView));
        Driver.Tap("Panel/Do");
        Close();
        Driver.Wait(0.1);
        // A tenth of a second after the pop-up has closed, the animation must still be running.
        // One second more is enough for it to end.
        Assert.True(Stamp().Enabled);
        Driver.Wait(1);
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Driver.Open(nameof(BeginnerMissionView));
        Driver.Wait(1);
        // The stamp is there again but its animator is off, so it appears without its animation.
        Assert.False(Stamp().Enabled);

        static Animator Stamp() =>
            Assert.Single(ViewService.Instance.GetView<BeginnerMissionView>()!.Object.GetAllBelow<Animator>(), static animator => animator.Name == "Clear");
    }

    private int MissionsOf(string group) => Server.Master.Of<Mission>().Count(mission => mission.MissionGroup == group);

    private static int Gold() => UserService.Instance.StructCache.Get<UserMoneyStruct>()!.Gold;

    /// <summary>
    /// Inactive objects are searched too, so a mark is found even while it is hidden. An unknown
    /// name ends in a null reference.
    /// </summary>
    private static SceneObject ScreenObject(string name) =>
        ViewService.Instance.GetView<MissionView>()!.Object.GetAllBelow<Animator>(includeInactive: true).Find(animator => animator.Name == name)!.Object;

    private void Open(string view)
    {
        // Going home first closes whatever is open, so that the view is created anew.
        GoHome();
        Driver.Open(view);
        Driver.Wait(1);
    }

    private void Close()
    {
        // The back key is pressed only once the pop-up is there, or it would close the screen
        // below. Waiting until it is gone keeps a following pop-up of the same class from being
        // mistaken for this one.
        Driver.View(nameof(ItemAcceptPopupView));
        Driver.Press(KeyCode.Escape);
        Until(static () => !IsOpen<ItemAcceptPopupView>());
    }
}
