/*
 * Plays through the idols' files and the picture album by tapping on a running game, with a test
 * server whose switches change the player's data or disturb requests. Each test starts at the home
 * screen; OpenFile goes from there to the first idol's file, and OpenPage changes its tab and
 * checks that the input is free again. Marks for new things are compared with the requests sent
 * when a book closes. A bare call of TakeRequests drops what was sent so far, so that the next one
 * returns only the requests of the step under test.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Collection;

/// <summary>Tests the books on the shelf (the idols' files and the picture album) with a player who has just got a new card.</summary>
public sealed class BookTests : PlayedGame
{
    /// <summary>
    /// The constructor gives the player this card, and the tests look for the New mark of this
    /// line. The two positions below must go on pointing at them.
    /// </summary>
    private const string Card = "100102", Line = "720011021";

    /// <summary>Positions of the card and the voice line in the idol's file, on the screen.</summary>
    private const string CardPlace = "870,420", LinePlace = "800,392";

    public BookTests()
    {
        Server.Switches.Set("player reader");
        // The shelf must have no mark before the card is given. Otherwise a mark seen later could
        // have come from the player's older data.
        GoHome();
        Driver.ExpectNone("Shelf/Picture/New");
        Server.Switches.Set($"give {Card} 1");
    }

    private static ViewService Views => ViewService.Instance;

    [Fact]
    public void Cards_and_voices_viewed_for_the_first_time_are_reported_once_when_the_book_closes()
    {
        OpenFile();
        OpenPage("VoicesTab");
        Driver.Tap(LinePlace);
        Driver.Wait(0.2);
        // The second tap plays a line that isn't new any more and must not add another report.
        Driver.Tap(LinePlace);
        OpenPage("CardsTab");
        // Playing the line clears the mark of the voices tab only. The card hasn't been opened, so
        // its tab keeps its mark.
        Driver.ExpectNone("VoicesNew");
        Driver.Expect("CardsNew");
        TakeRequests();
        Driver.Tap("Ways/Home");
        Driver.View(nameof(HomeView));
        // Only the voices are reported, because no new card was viewed. The filter leaves out
        // downloads of content.
        Assert.Equal(["book/updatevoice"], TakeRequests("/api/"));
        Driver.Wait(1);
        // The bookshelf still has its mark, because the new card hasn't been viewed yet.
        Driver.Expect("Shelf/Picture/New");

        OpenFile();
        OpenPage("CardsTab");
        // The card counts as viewed when its detail view opens, not when it is shown in the list.
        Driver.Tap(CardPlace);
        Driver.View(nameof(BookIdolFileCardDetailView));
        Driver.Wait(1);
        TakeRequests();
        Driver.Tap("Ways/Home");
        Driver.View(nameof(HomeView));
        Assert.Equal(["book/updatecard"], TakeRequests("/api/"));
        // With the line and the card both viewed, nothing new is left, and the shelf loses its
        // mark.
        Driver.ExpectNone("Shelf/Picture/New");

        // If the player has viewed nothing new in the idol's file, no request is sent.
        OpenFile();
        TakeRequests();
        Driver.Tap("Ways/Home");
        Driver.View(nameof(HomeView));
        Assert.Empty(TakeRequests("/api/"));
    }

    [Theory]
    [InlineData("drop", true)]
    [InlineData("lose", false)]
    public void A_played_voice_line_is_marked_as_new_again_only_if_the_report_never_reached_the_server(string fault, bool isNew)
    {
        OpenFile();
        OpenPage("VoicesTab");
        Driver.Tap(LinePlace);
        Driver.Wait(0.2);
        // The report is sent on the way home, so the fault is set only after the line has been
        // played. With "drop" the server never learns of it, and the line is new again after the
        // restart. With "lose" the server has noted it and only the answer is missing.
        Server.Switches.Set(fault + " book/updatevoice");
        Driver.Tap("Ways/Home");
        RestartAfterError();
        OpenFile();
        OpenPage("VoicesTab");
        Assert.Equal(isNew, RowOf(Line).Object.Find("New")!.Active);
    }

    [Fact]
    public void An_idols_voices_and_card_pictures_are_loaded_while_the_player_reads_her_profile()
    {
        // Slow downloads make the difference visible: if loading began only when a tab is tapped,
        // OpenPage would find the input locked or the pages without their files.
        Server.Switches.Set("slow 2 content/");
        OpenFile();
        Driver.Wait(6);
        OpenPage("VoicesTab");
        Driver.Tap(LinePlace);
        Driver.Wait(0.2);
        // The mark goes away only when the line really plays, so this shows that its sound was
        // there already.
        Assert.False(RowOf(Line).Object.Find("New")!.Active);
        OpenPage("CardsTab");
        Assert.All(Cards(), static card => Assert.Contains("/Card/Middle/", card));
    }

    [Theory, InlineData("quiet"), InlineData("drop"), InlineData("status 404")]
    public void Missing_files_of_an_idol_delay_her_pages_only_briefly_and_are_requested_again_later(string fault)
    {
        // Set before the file is opened, so the downloads that start with the profile fail as
        // well.
        Server.Switches.Set(fault + " content/");
        OpenFile();
        Driver.Tap("VoicesTab");
        // OpenPage isn't used here, because the page may wait for its missing files for longer
        // than that method allows, though not for 3 seconds.
        Driver.Wait(3);
        Assert.False(InputService.Instance.IsLocked);
        Driver.Tap(LinePlace);
        Driver.Wait(0.2);
        // A line whose sound is missing can't be heard, so it must stay new.
        Assert.True(RowOf(Line).Object.Find("New")!.Active);
        Driver.Tap("CardsTab");
        Driver.Wait(1);
        Assert.False(InputService.Instance.IsLocked);
        // The page opens with another picture in place of the missing one.
        Assert.DoesNotContain("/Card/Middle/", Cards()[0]);
        Driver.Wait(300);
        Server.Switches.Set("normal");
        // When the pages of the idol's file are opened again, their missing files are requested again.
        OpenPage("VoicesTab");
        Driver.Tap(LinePlace);
        Driver.Wait(0.5);
        Assert.False(RowOf(Line).Object.Find("New")!.Active);
        OpenPage("CardsTab");
        Assert.Contains("/Card/Middle/", Cards()[0]);
        // Failed downloads leave warnings, which are expected here. Entries of other kinds stay in
        // the list.
        Entries.RemoveAll(static entry => entry.Kind == LogKind.Warning);
    }

    [Fact]
    public void After_quick_changes_of_the_card_its_name_picture_and_figure_belong_together()
    {
        OpenFile();
        OpenPage("CardsTab");
        Driver.Tap(CardPlace);
        var view = Views.GetView<BookIdolFileCardDetailView>();
        // The view is fetched anew at each try, because it may not exist yet at the tap. When the
        // wait ends, the variable holds the loaded view.
        Until(() => (view = Views.GetView<BookIdolFileCardDetailView>()) is { IsLoaded: true });
        Driver.Wait(1);
        var card = view!.Object.GetBelow<CommonCharacterCard>()!;
        // The card's place and size at rest, which each way of putting it back must restore
        // exactly.
        var (place, size) = (card.Transform.LocalPosition, card.Transform.Size);
        for (var i = 0; i < 50; i++)
        {
            Driver.Tap("Thing/Next");
            // Gaps of 0 to 3 frames let the taps fall into different moments of a change, so that
            // loads overtake one another.
            Frames(i % 4);
        }
        Driver.Wait(1);
        // The idol has three unlocked cards, so 50 steps through them end two cards after the first one.
        Driver.Expect("\"Hinori: This Way to the Sea\"");
        // The name, the picture and the single figure are all checked, since each could be left
        // over from another of the 50 steps.
        Assert.EndsWith("/100101/card_01.png", card.Get<Image>()!.Sprite!.Path);
        Assert.Single(view.Object.GetBelow<BookMiniCharacter>()!.Object.Children);

        // The first tap enlarges the card, the second shows its other picture, and the third puts
        // it back with the first picture.
        foreach (var picture in (string[])["card_01", "card_02", "card_01"])
        {
            Driver.Tap("Zoom/Card");
            Assert.True(card.Get<Image>()!.Enabled);
            Driver.Wait(1);
            Assert.EndsWith($"/100101/{picture}.png", card.Get<Image>()!.Sprite!.Path);
        }
        Assert.Equal(place, card.Transform.LocalPosition);
        Assert.Equal(size, card.Transform.Size);
        Assert.True(GlobalMenuService.Instance.Header!.IsShowHeader);
        // The back key, or a tap beside the enlarged card, first returns the card to its place without closing the view.
        foreach (var putBack in (Action[])[() => Driver.Press(KeyCode.Escape), () => Driver.Tap("60,300")])
        {
            Driver.Tap("Zoom/Card");
            Driver.Wait(0.5);
            putBack();
            Driver.Wait(1);
            Assert.Equal(place, card.Transform.LocalPosition);
            Assert.Equal(size, card.Transform.Size);
        }
        // The card is back in its place, so the same key now closes the view.
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(BookIdolFileCardDetailView));
    }

    [Fact]
    public void Leaving_an_idols_list_of_voice_lines_stops_her_voice_and_unloads_the_sound_files()
    {
        Driver.Wait(1);
        // The two counts are compared by value at the end. They are taken at home, before any file
        // of the idol's voices is loaded.
        var before = new { Sheets = Loop.Sound.Sheets.Count, Packs = BindoraService.Instance.LoadedVerdoNames().Length };
        OpenFile();
        foreach (var way in (string[])["Next", "ProfileTab", "Ways/Back", "Ways/Home"])
        {
            // After some of the ways the list of lines is gone and must be opened again before the
            // next one can be tried.
            if (Views.GetView<BookIdolFileView>()!.Object.GetAllBelow<BookVoiceObject>().Count == 0)
            {
                // Without tabs, the view is back at the choice of idols, as after Ways/Back, and
                // an idol must be chosen first.
                if (Views.GetView<BookIdolFileView>()!.Object.GetBelow<TabGroup>() is null) Driver.Tap("Idol2");
                Driver.Wait(1);
                OpenPage("VoicesTab");
            }
            Driver.Tap("Rows/Voice");
            Frames(5);
            // A voice must be heard before the page is left. Otherwise the silence afterwards
            // would prove nothing.
            Assert.NotEmpty(Speaking());
            Driver.Tap(way);
            Frames(2);
            Assert.Empty(Speaking());
            Driver.Wait(1);
        }
        Driver.View(nameof(HomeView));
        Driver.Wait(1);
        Assert.Equal(before, new { Sheets = Loop.Sound.Sheets.Count, Packs = BindoraService.Instance.LoadedVerdoNames().Length });

        static IEnumerable<SoundUlvoPlayerBase> Speaking() =>
            CharacterVoiceService.Instance.Object.GetAllBelow<SoundUlvoVoicePlayer>().Where(static player => player.IsPlaying);
    }

    [Fact]
    public void The_album_shows_four_pictures_per_page_and_reports_which_new_ones_were_viewed()
    {
        var stills = Enumerable.Range(1, 10)
            .Select(static id => new BookStillStruct
            {
                StillId = $"{id}",
                Title = $"StillTitle{4 + id % 5}",
                IsUnlocked = id != 6,
                IsNew = id is 5 or 7,
                Description = "Read on.",
            }).ToList();
        Views.AddView(new BookStillAlbumView.Context { MainStillList = stills });
        Driver.View(nameof(BookStillAlbumView));
        Driver.Wait(1);
        // Ten pictures make pages of 4, 4 and 2. Picture 6 is locked and is expected as 0.
        Expect("1 / 3", 1, 2, 3, 4);
        Driver.ExpectNone("Cover/Prev");
        Turn("Cover/Next");
        Expect("2 / 3", 5, 0, 7, 8);
        Turn("Cover/Next");
        Expect("3 / 3", 9, 10);
        Driver.ExpectNone("Cover/Next");
        Turn("Cover/Prev");
        Expect("2 / 3", 5, 0, 7, 8);

        // The album picture grows from its place on the page to the size of the screen, and later shrinks back to the same place.
        var (place, picture) =
            (Tiles()[0].Picture, Views.GetView<BookStillAlbumView>()!.Object.GetAllBelow<RectMask>(includeInactive: true).Single().Transform);
        // The second page is open, so the first tile is picture 5, one of the two new ones.
        Driver.Tap("Stills/Still");
        Driver.Wait(1);
        Assert.Equal(new(1280, 720), picture.Size);
        Assert.False(GlobalMenuService.Instance.Header!.IsShowHeader);
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        Assert.True(GlobalMenuService.Instance.Header.IsShowHeader);
        Assert.Equal(place.Size, picture.Size);
        Assert.Equal(place.ToWorld(new(place.Rect.Center, 0)), picture.WorldPosition);
        // The view clears the mark in the list it was given. Picture 5 was enlarged, but 7 was
        // only seen on its page and stays new.
        Assert.Equal([7], stills.FindAll(static still => still.IsNew).Select(static still => int.Parse(still.StillId)));
        TakeRequests();
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Assert.Equal(["book/updatestill"], TakeRequests("/api/"));

        void Turn(string arrow)
        {
            Driver.Tap(arrow);
            Driver.Wait(1);
        }

        static List<BookStillObject> Tiles() => Views.GetView<BookStillAlbumView>()!.Object.GetAllBelow<BookStillObject>();

        void Expect(string page, params int[] shown)
        {
            Driver.ExpectText("PageText", page);
            // A tile with another name than "Still" has no unlocked picture and counts as 0, which
            // keeps its position in the comparison.
            Assert.Equal(shown, Tiles().Select(static tile => tile.Object.Name == "Still" ? int.Parse(tile.StillId) : 0));
        }
    }

    [Theory, InlineData("quiet"), InlineData("slow 5")]
    public void The_album_opens_even_if_its_pictures_cannot_be_downloaded(string fault)
    {
        Server.Switches.Set(fault + " content/");
        Driver.Tap("Room/Shelf");
        Driver.View(nameof(BookSelectView));
        Driver.Tap("StillAlbum");
        Driver.View(nameof(BookStillAlbumView));
        // This is shorter than the 5 of the slow downloads, so the album has to accept input
        // before its pictures are there.
        Driver.Wait(4);
        Assert.False(InputService.Instance.IsLocked);
        // The enlarged view shows the small version of the picture until the large one has arrived. With "quiet", it stays empty.
        Driver.Tap("Stills/Still");
        Driver.Wait(4);
        Assert.False(InputService.Instance.IsLocked);
        if (fault != "quiet") Driver.Expect("Window/Preview");
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        // With "slow 5" the first press only closes the enlarged picture and the second leaves the
        // album. With "quiet" the first press leaves it already.
        if (fault != "quiet") Driver.Press(KeyCode.Escape);
        Driver.View(nameof(BookSelectView));
        Entries.RemoveAll(static entry => entry.Kind == LogKind.Warning);
    }

    /// <summary>The data contains a card and a voice line of an idol without a profile, and album pictures whose story doesn't exist.</summary>
    [Fact]
    public void Incomplete_data_leaves_gaps_in_the_books_but_causes_no_error()
    {
        // Idol 1 has a profile but no card or voice, idol 2 has a card and a voice but no profile,
        // and idol 3 has only a name.
        Views.AddView(new BookIdolFileView.Context
        {
            ProfileList = [new() { CharacterId = "1" }],
            CardList = [new() { CardID = "999", CardName = "CardName999", CharacterId = "2", IsUnlocked = true }],
            VoiceList = [new() { VoiceId = "720029999", CharacterId = "2", Title = "VoiceTitle0001", Text = "Line", IsUnlocked = true, IsNew = true }],
            CharacterMstList = new() { ListData = [new() { CharacterId = "1", Name = "IdolName1", Cv = "IdolVoice1" },
                new() { CharacterId = "3", Name = "IdolName3" }] },
        });
        Driver.View(nameof(BookIdolFileView));
        Driver.Wait(1);
        // The second idol has no profile, so a tap on her must not open her file.
        Driver.Tap("Idol2");
        Driver.Wait(1);
        Driver.Expect("\"Choose an Idol\"");
        Driver.Tap("Idol1");
        Driver.Wait(1);
        Driver.Tap("File/Next");
        Driver.Wait(1);
        // The step to the next idol must work without a profile and must not leave the first
        // idol's name on the page.
        Driver.ExpectNone("\"Hinori Amabe\"");
        OpenPage("VoicesTab");
        Driver.Tap("Rows/Voice");
        Driver.Wait(0.5);
        // This voice line has no sound to play, so it stays new.
        Driver.Expect("Voice/New");
        OpenPage("CardsTab");
        Driver.Tap("Rows/Card");
        Driver.View(nameof(BookIdolFileCardDetailView));
        Driver.Wait(1);
        // The list holds a single card, so there is no other one to go to, and the tap must still
        // do no harm.
        Driver.Tap("Thing/Next");
        Driver.Tap("Ways/Home");
        Driver.View(nameof(HomeView));

        Views.AddView(new BookStillAlbumView.Context { MainStillList = [new() { StillId = "999", ScenarioId = "999", IsUnlocked = true },
            new() { StillId = "4", Title = "StillTitle4", ScenarioId = "999", IsUnlocked = true }] });
        Driver.View(nameof(BookStillAlbumView));
        Driver.Wait(1);
        // The driver throws if it can't tap its target. The album got only main pictures, so its
        // tab for events must not be usable.
        Assert.ThrowsAny<Exception>(() => Driver.Tap("EventTab"));
        Driver.Tap("Stills/Still");
        Driver.Wait(1);
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Entries.RemoveAll(static entry => entry.Kind == LogKind.Warning);
    }

    /// <summary>
    /// Returns the picture paths of the unlocked cards on the open page. The folder in a path tells
    /// whether the proper picture or a substitute is shown.
    /// </summary>
    private static string[] Cards() =>
        [.. Views.GetView<BookIdolFileView>()!.Object.GetAllBelow<BookCardObject>().Where(static tile => tile.IsUnlocked)
            .Select(static tile => tile.Object.Find("Unlocked/Face")!.Get<Image>()!.Sprite!.Path)];

    /// <summary>
    /// The voices tab must be open. Single throws if the line is missing or is shown twice.
    /// </summary>
    private static BookVoiceObject RowOf(string line) =>
        Views.GetView<BookIdolFileView>()!.Object.GetAllBelow<BookVoiceObject>().Single(row => row.VoiceId == line);

    /// <summary>
    /// Must be called at the home screen. It ends on the first idol's file, from where the tabs can
    /// be tapped.
    /// </summary>
    private void OpenFile()
    {
        Driver.Tap("Room/Shelf");
        Driver.View(nameof(BookSelectView));
        Driver.Tap("IdolFile");
        Driver.View(nameof(BookIdolFileView));
        Driver.Wait(0.5);
        Driver.Tap("Idol1");
        Driver.Wait(1);
    }

    /// <summary>Opens a page of the idol's file. The input may be locked only while the page turns, and about as long again.</summary>
    private void OpenPage(string tab)
    {
        Driver.Tap(tab);
        // After 0.54 seconds a lock can no longer come from the turning page, so it would mean
        // that the page is still waiting for files.
        Driver.Wait(0.24 + 0.3);
        Assert.False(InputService.Instance.IsLocked);
    }
}
