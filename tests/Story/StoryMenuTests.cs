/*
 * Plays through the story menus with simulated taps, drags and the back key, and checks the views,
 * texts, marks and server requests that follow. Each test starts at the home screen, where the
 * constructor leads, and reaches its menu through Driver or ViewService. Server.Switches lets
 * requests fail or time pass, and a test that goes on after a fault sets it back to "normal"
 * first. Some tests edit the cached lists in UserService directly and then open a menu anew, so
 * that it is built from the changed data.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Story;

/// <summary>Tests the menus in which players choose a story, and the announcements of new stories.</summary>
public sealed class StoryMenuTests : PlayedGame
{
    public StoryMenuTests() => GoHome();

    [Theory]
    [InlineData(ScenarioUnlockPopupView.StoryType.Secret, "New Secret Story", nameof(SecretScenarioSelectView))]
    [InlineData(ScenarioUnlockPopupView.StoryType.Side, "New Side Story", nameof(SideScenarioSelectView))]
    [InlineData(ScenarioUnlockPopupView.StoryType.Event, "New Event Story", nameof(EventScenarioSelectView))]
    public void The_announcement_of_a_new_story_names_its_kind_and_leads_to_the_right_menu(ScenarioUnlockPopupView.StoryType type, string band, string menu)
    {
        // Counts the calls of OnClose over both announcements. The back key must add one, and
        // leaving through the menu button none, so the count is still 1 at the end.
        var closed = 0;
        Announce();
        Driver.ExpectText("Ribbon/Title", band);
        Driver.Press(KeyCode.Escape);
        // The second press comes while the popup may still be closing, and must not call OnClose
        // again.
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(ScenarioUnlockPopupView));
        Assert.Equal(1, closed);
        Announce();
        Driver.Tap("Buttons/Menu");
        Driver.View(menu);
        Assert.Equal(1, closed);

        void Announce()
        {
            ViewService.Instance.AddView(new ScenarioUnlockPopupView.Context { Title = "All In!", StoryType = type, OnClose = () => closed++ });
            Driver.View(nameof(ScenarioUnlockPopupView));
        }
    }

    [Theory]
    [InlineData(nameof(MainScenarioSelectView), "Rows/Part")]
    [InlineData(nameof(EventScenarioSelectView), "Rows/Event")]
    [InlineData(nameof(SideScenarioSelectView), "Buttons/Idol")]
    [InlineData(nameof(SecretScenarioSelectView), "Idol5/CharacterButton")]
    public void After_quick_taps_and_the_back_key_a_story_menu_shows_exactly_one_of_its_areas(string menu, string group)
    {
        // The number of frames with quick touches between the tap on a group and the back key.
        // Different lengths let the back key arrive at different moments of the menu's change from
        // one area to the next; with 0 it follows the tap directly.
        foreach (var frames in new[] { 0, 1, 4, 9, 12, 20, 28 })
        {
            Driver.Open(menu);
            Driver.Wait(1);
            // The menu of the main story opens with the chapters of a part. The back key leads from there to the list of parts.
            if (menu == nameof(MainScenarioSelectView)) Driver.Press(KeyCode.Escape);
            Driver.Tap(group);
            for (var i = 0; i < frames; i++)
            {
                // Even frames press and odd ones release, each 40 further to the right: down at
                // 180, up at 220, down at 260.
                Game.Input.Touch(0, i % 2 == 0 ? TouchPhase.Down : TouchPhase.Up, new(180 + i * 40, 420));
                Frames();
            }
            // After an odd number of frames, such as 1 or 9, the last touch was a press. Without
            // this release, the finger would stay down during the rest of the round.
            Game.Input.Touch(0, TouchPhase.Up, new(180, 420));
            Driver.Press(KeyCode.Escape);
            Driver.Press(KeyCode.Escape);
            Driver.Wait(2);
            Assert.False(InputService.Instance.IsLocked);
            // The pattern needs at least two views, so this closes the top one until a single view
            // is left. It stops early at a story that the quick touches have opened.
            while (ViewService.Instance.GetViews<ViewService.ViewBase>() is [_, .., var last])
            {
                if (last is ScenarioView) break;
                Driver.Press(KeyCode.Escape);
                Driver.Wait(1);
            }
            // Depending on the timing, the back key may have left the menu, or a story may be open
            // above it. Such a round only checks that input isn't locked.
            if (ViewService.Instance.GetViews<ViewService.ViewBase>() is not [var open] || open.GetType().Name != menu) continue;
            var seen = open.Object.GetAllBelow<CanvasGroup>()
                .Where(static area => area.Object.Find("Inside") is not null && area is { Alpha: 1, BlocksTouches: true }).ToList();
            // Exactly one area may be opaque and take touches. Its "Inside" must be opaque too, so
            // a fade that stopped halfway fails here.
            Assert.Equal(1, Assert.Single(seen).Object.Find("Inside")!.Get<CanvasGroup>()!.Alpha);
        }
    }

    [Theory]
    [InlineData(nameof(SideScenarioSelectView), "Buttons/Idol")]
    [InlineData(nameof(SecretScenarioSelectView), "Idol5/NameButton", "Rows/Card")]
    public void Story_menus_open_without_pictures_that_cannot_be_downloaded(string menu, params string[] way)
    {
        foreach (var fault in new[] { "drop", "quiet" })
        {
            Driver.Open(menu);
            // Set after the menu has been opened, so that the fault meets the pictures requested
            // on the way to the episodes.
            Server.Switches.Set($"{fault} AssetBundle/");
            foreach (var step in way)
            {
                Driver.Wait(1);
                Driver.Tap(step);
            }
            // After this wait, failed downloads may no longer hold anything up: input is unlocked,
            // and the episodes are listed without an error.
            Driver.Wait(12);
            Assert.False(InputService.Instance.IsLocked);
            Driver.Expect("Rows/Episode");
            Driver.ExpectNoError();
            Server.Switches.Set("normal");
        }
    }

    [Fact]
    public void The_main_storys_menu_reports_the_first_choices_of_a_part_and_then_opens_at_the_last_episode()
    {
        Driver.Open(nameof(ScenarioSelectView));
        Driver.Wait(1);
        Driver.Tap("Main");
        Driver.View(nameof(MainScenarioSelectView));
        Driver.Wait(1);
        // Discards the requests made so far, so that the first check in the loop sees only those
        // caused by choosing a part.
        TakeRequests();
        foreach (var part in new[] { "640,455", "640,230" })
        {
            Driver.Tap(part);
            Driver.Expect("Wheel/Middle/Frame/Selected");
            Driver.Wait(1);
            // The first choice of each part sends exactly this one request. Taking it also empties
            // the record for the next part.
            Assert.Equal(["scenario/access"], TakeRequests("/api/"));
            Driver.Tap("AllParts");
            Driver.Wait(1);
        }
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(ScenarioSelectView));
        Driver.Tap("Main");
        Driver.View(nameof(MainScenarioSelectView));
        // The title must be that of the episode, not that of the part.
        Driver.ExpectText("Part/Title", Server.Master.TitleOf("350010101"));
        // Both parts have been reported above, so opening the menu again must not report one a
        // second time.
        Assert.DoesNotContain("scenario/access", TakeRequests("/api/"));

        // If the player changes to another part, the menu opens the chapter that has the same number as the last one.
        var stories = UserService.Instance.StructCache.Get<MainScenarioList>()!.ListData;
        stories.Find(static story => story.ScenarioId == "350010201")!.IsUnlocked = true;
        // The new story is chapter 2 of part 2. It is chosen below only if the last chapter also
        // had the number 2, which is why a story of the first part is unlocked as well.
        stories.Add(new() { PartNo = 2, ChapterNo = 2, Title = "Far Ahead", IsUnlocked = true });
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        ViewService.Instance.ChangeView(new MainScenarioSelectView.Context());
        Driver.Wait(2);
        Driver.Tap("AllParts");
        Driver.Wait(1);
        Driver.Tap("640,230");
        Driver.Wait(1);
        Driver.ExpectText("Selected/ChapterTitle", "Far Ahead");
    }

    [Fact]
    public void The_wheel_of_chapters_hides_its_title_only_in_long_drags_and_says_what_unlocks_a_chapter()
    {
        Driver.Open(nameof(MainScenarioSelectView));
        Driver.Wait(1);
        Game.Input.Touch(0, TouchPhase.Down, new(300, 200));
        // Moves from 200 to 300 in 26 steps, one per frame. The finger is still down when the
        // title is checked, because it is hidden only during the drag.
        for (var y = 200; y <= 300; y += 4)
        {
            Game.Input.Touch(0, TouchPhase.Move, new(300, y));
            Frames();
        }
        Driver.ExpectNone("Selected/Number");
        Game.Input.Touch(0, TouchPhase.Up, new(300, 300));
        // The long drag has turned the wheel to a locked chapter, which shows its condition. The
        // quick drag below covers the same distance back to the chapter with a title.
        Driver.Expect("Selected/Padlock");
        Driver.Expect("Locked/Condition");
        // Drags back so quickly that the wheel has stopped before the title would be hidden.
        Driver.Drag("300,300", "300,200", 0.05);
        Driver.Wait(1);
        Driver.Expect("Selected/Number");
        Driver.Expect("\"A Hundred Days\"");
    }

    [Fact]
    public void The_story_menus_voice_button_shows_the_devices_setting_not_the_servers()
    {
        Driver.Open(nameof(ScenarioSelectView));
        Driver.Tap("VoiceButton");
        Driver.Expect("\"Voice Off\"");
        // The answer brings the server's settings while the device is muted. Neither the button
        // nor the stored value may follow them.
        Send("setting/get", new UserOptionSettingsStruct(PlatformHelper.PlatformType));
        Driver.Wait(0.2);
        Driver.Expect("\"Voice Off\"");
        Assert.True(LocalDataService.Instance.Data!.IsMuteVoice);
        Driver.Tap("VoiceButton");
        Driver.Expect("\"Voice On\"");
        // The options screen changes the same setting, and the button must show the new value.
        LocalDataService.Instance.Data!.IsMuteVoice = true;
        // Only the stored value has changed and nothing was tapped, so the button has to notice
        // the change by itself.
        Driver.Expect("\"Voice Off\"");
    }

    /// <summary>This story can be read only on the player's birthday, which is today.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_story_whose_time_runs_out_can_be_finished_but_no_longer_begun(bool hasBegun)
    {
        Driver.Open(nameof(EventScenarioSelectView));
        Driver.Tap("Rows/Event");
        Driver.Wait(1);
        // 86400 seconds are one day, so the birthday is over before the story is first tapped,
        // although the menu still lists it as open.
        if (!hasBegun) Server.Switches.Set("skip 86400");
        Driver.Tap("Rows/Episode");
        if (!hasBegun)
        {
            Driver.View(nameof(CommonConfirmView));
            Driver.Expect("\"Just Missed It\"");
            Driver.Press(KeyCode.Escape);
            Driver.Wait(2);
            // The first tap was answered with a message that the story was missed. By the second
            // one the menu must treat the story as locked and show its condition instead.
            Driver.Tap("Rows/Episode");
            Driver.View(nameof(MainScenarioSelectOpenConditionView));
            return;
        }
        Driver.View(nameof(ScenarioView));
        // Here the day ends while the story is already open, so finishing it must still count.
        Server.Switches.Set("skip 86400");
        Driver.Press(KeyCode.Escape);
        Driver.Tap("\"Yes\"");
        Driver.Expect("TheEnd");
        Driver.Wait(1);
        Driver.Tap("640,300");
        Driver.View(nameof(ItemAcceptPopupView));
        Driver.Press(KeyCode.Escape);
        Driver.Wait(2);
        // If no such story is in the list, Find returns null, the pattern doesn't match and the
        // test fails too.
        Assert.True(UserService.Instance.StructCache.Get<EventScenarioList>()!.ListData.Find(
            static story => story is { EventId: ScenarioSelectHelper.UserBirthdayEventId, ScenarioNo: 1 }) is { IsUnlocked: true, IsClear: true });
    }

    [Fact]
    public void A_story_that_fails_to_load_does_not_open_and_changes_nothing_in_the_story_menus()
    {
        // Finishes four stories, so that the menus have read marks that could get lost. The count
        // below makes sure that all four are visible before anything fails.
        foreach (var read in new[] { "350010101", "360010001", "371009011", "380001001" })
            Send("scenario/finish", new ScenarioProgressStruct { ScenarioId = read, ScenarioStatus = ScenarioStatusType.End });
        Driver.Open(nameof(ScenarioSelectView));
        Driver.Tap("VoiceButton");
        // Look ends in the side story menu with the stories of an idol open. The taps on
        // "Rows/Episode" below depend on that, so the order of its menus matters.
        var before = Look();
        Assert.Equal(4, before.Count(static line => line == "Read"));
        // The story is loaded and closed again. After a failed request, the data from the first tap must not be used.
        Driver.Tap("Rows/Episode");
        Driver.View(nameof(ScenarioView));
        ViewService.Instance.RemoveView(ViewService.Instance.GetView<ScenarioView>()!);
        Driver.ExpectNone(nameof(ScenarioView));
        Driver.Wait(1);
        Server.Switches.Set("drop scenario/play");
        Driver.Tap("Rows/Episode");
        Until(static () => ErrorService.Instance.IsShow);
        // Leaves time for a story that would open late, in spite of the error.
        Driver.Wait(2);
        Assert.Null(ViewService.Instance.GetView<ScenarioView>());
        Server.Switches.Set("normal");
        Restart(() => Driver.Tap("\"Start Again\""));
        GoHome();
        // Compares texts and marks in order, after a restart, so a change that was only kept in
        // memory or only stored would show up.
        Assert.Equal(before, Look());

        // Returns the texts and marks in each menu: first those of its groups, then those of the stories in one group.
        List<string> Look()
        {
            var seen = new List<string>();
            foreach (var (menu, way) in new (string, string[])[]
            {
                (nameof(ScenarioSelectView), []), (nameof(MainScenarioSelectView), []), (nameof(EventScenarioSelectView), ["900,450"]),
                (nameof(SecretScenarioSelectView), ["Idol9/NameButton", "Rows/Card"]), (nameof(SideScenarioSelectView), ["Buttons/Idol"]),
            })
            {
                Driver.Open(menu);
                Driver.Wait(1);
                See();
                foreach (var step in way)
                {
                    Driver.Tap(step);
                    Driver.Wait(1);
                }
                // Menus without further steps have been recorded already, and a second look would
                // only repeat their lines.
                if (way.Length > 0) See();
            }
            return seen;

            void See() => ViewService.Instance.GetViews<TivaneViewBase>()[0].Object.GetAllBelow<Component>().ForEach(part =>
            {
                if (part is StandardText text) seen.Add(text.Text);
                else if (part is Image && part.Object.Name is "New" or "Read" or "Lock") seen.Add(part.Object.Name);
            });
        }
    }

    [Fact]
    public void The_story_menus_work_with_missing_and_invalid_data_from_the_server()
    {
        Driver.Open(nameof(ScenarioSelectView));
        Driver.Wait(1);
        var lists = UserService.Instance.StructCache;
        // Counted before the invalid entries are added. Several stories can belong to one event,
        // hence Distinct.
        var events = lists.Get<EventScenarioList>()!.ListData.Select(static story => story.EventId).Distinct().Count();
        // Inserted at the front, so that the taps on the first row below meet the entry with the
        // odd dates and title.
        lists.Get<EventScenarioList>()!.ListData.InsertRange(0,
        [
            new() { EventId = "999999999", ScenarioNo = 1, StartDate = "-5", EndDate = "99999999999999", Title = "<b>{0}", CharacterIdList = ["77", "1"] },
            new() { EventId = "999999998", StartDate = "soon" }, new() { EventId = "0", ScenarioNo = 1 },
        ]);
        // CharacterId 5 belongs to the button "Idol5" tapped below, and position 0 makes this the
        // first card there.
        lists.Get<SecretScenarioList>()!.ListData.Insert(0,
            new() { CardId = "999999", CharacterId = "5", Rarity = 99, ScenarioNo = 1, IsUnlocked = true, Title = "Gone" });
        lists.Get<CharacterIntimacyList>()!.ListData.Clear();
        // Idol 1 is still in the cast of the first event added above, so the cast popup has to
        // open with an id that this list no longer holds.
        lists.Get<CharacterMstList>()!.ListData.RemoveAll(static idol => idol.CharacterId == "1");

        Change(new EventScenarioSelectView.Context());
        // Three entries with different event ids were added but only two more buttons are
        // expected, so one entry must be left out.
        Assert.Equal(events + 2, ViewService.Instance.GetViews<TivaneViewBase>()[0].Object.GetAllBelow<EventScenarioButton>().Count);
        Driver.Tap("Rows/Event");
        Driver.Wait(1);
        // The title must appear letter by letter, with "<b>" not taken as markup and "{0}" not as
        // a placeholder.
        Driver.Expect("\"<b>{0}\"");
        Driver.Tap("Rows/Episode/Cast");
        Driver.View(nameof(ScenarioAppearanceCharacterPopupView));
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(ScenarioAppearanceCharacterPopupView));
        Change(new SideScenarioSelectView.Context());
        Driver.Tap("Buttons/Idol");
        Driver.Expect("\"The Long Way\"");
        Change(new SecretScenarioSelectView.Context());
        Driver.Tap("Idol5/NameButton");
        Driver.Wait(1);
        Driver.Tap("Rows/Card");
        Driver.Expect("\"Gone\"");

        // Empty lists must lead to a notice in the menu, and the back key must still work from
        // there.
        lists.Get<EventScenarioList>()!.ListData.Clear();
        lists.Get<MainScenarioList>()!.ListData.Clear();
        Change(new EventScenarioSelectView.Context());
        Driver.Expect("Nothing");
        Change(new MainScenarioSelectView.Context());
        Driver.Expect("Nothing");
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(ScenarioSelectView));

        void Change(TivaneViewContext menu)
        {
            ViewService.Instance.ChangeView(menu);
            Driver.Wait(2);
        }
    }

    /// <summary>
    /// Sends a request without going through a menu and runs the game until the callback comes. The
    /// response itself is ignored, but the code after the call can rely on its arrival.
    /// </summary>
    private void Send<T>(string path, T request) where T : BaseStruct, new()
    {
        var isDone = false;
        APIService.Instance.Send(path, request, _ => isDone = true);
        Until(() => isDone);
    }
}
