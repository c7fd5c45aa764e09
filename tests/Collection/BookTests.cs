using QIR.CORVANTE;

namespace Tivane.Tests.Collection;

/// <summary>The books on the shelf in the hands of a player who has just got a card.</summary>
public sealed class BookTests : PlayedGame
{
    private const string Card = "100102", Line = "720011021";

    /// <summary>Where they lie in her file.</summary>
    private const string CardPlace = "870,420", LinePlace = "800,392";

    public BookTests()
    {
        Server.Switches.Set("player reader");
        GoHome();
        Driver.ExpectNone("Shelf/Picture/New");
        Server.Switches.Set($"give {Card} 1");
    }

    private static ViewService Views => ViewService.Instance;

    [Fact]
    public void Whatever_way_he_leaves_the_server_hears_once_what_he_has_seen()
    {
        OpenFile();
        OpenPage("VoicesTab");
        Driver.Tap(LinePlace);
        Driver.Wait(0.2);
        Driver.Tap(LinePlace);
        OpenPage("CardsTab");
        Driver.ExpectNone("VoicesNew");
        Driver.Expect("CardsNew");
        TakeRequests();
        Driver.Tap("Ways/Home");
        Driver.View(nameof(HomeView));
        Assert.Equal(["book/updatevoice"], TakeRequests("/api/"));
        Driver.Wait(1);
        // The card itself is still new.
        Driver.Expect("Shelf/Picture/New");

        OpenFile();
        OpenPage("CardsTab");
        Driver.Tap(CardPlace);
        Driver.View(nameof(BookIdolFileCardDetailView));
        Driver.Wait(1);
        TakeRequests();
        Driver.Tap("Ways/Home");
        Driver.View(nameof(HomeView));
        Assert.Equal(["book/updatecard"], TakeRequests("/api/"));
        Driver.ExpectNone("Shelf/Picture/New");

        // Nothing has been looked at for the first time.
        OpenFile();
        TakeRequests();
        Driver.Tap("Ways/Home");
        Driver.View(nameof(HomeView));
        Assert.Empty(TakeRequests("/api/"));
    }

    [Theory]
    [InlineData("drop", true)]
    [InlineData("lose", false)]
    public void A_line_is_new_again_unless_the_server_has_heard_of_it(string fault, bool isNew)
    {
        OpenFile();
        OpenPage("VoicesTab");
        Driver.Tap(LinePlace);
        Driver.Wait(0.2);
        Server.Switches.Set(fault + " book/updatevoice");
        Driver.Tap("Ways/Home");
        StartAgain();
        OpenFile();
        OpenPage("VoicesTab");
        Assert.Equal(isNew, RowOf(Line).Object.Find("New")!.Active);
    }

    [Fact]
    public void Her_sounds_and_pictures_come_while_her_profile_is_read()
    {
        Server.Switches.Set("slow 2 content/");
        OpenFile();
        Driver.Wait(6);
        OpenPage("VoicesTab");
        Driver.Tap(LinePlace);
        Driver.Wait(0.2);
        Assert.False(RowOf(Line).Object.Find("New")!.Active);
        OpenPage("CardsTab");
        Assert.All(Cards(), static card => Assert.Contains("/Card/Middle/", card));
    }

    [Theory, InlineData("quiet"), InlineData("drop"), InlineData("status 404")]
    public void What_does_not_come_is_missing_after_some_seconds_and_ends_nothing(string fault)
    {
        Server.Switches.Set(fault + " content/");
        OpenFile();
        Driver.Tap("VoicesTab");
        Driver.Wait(3);
        Assert.False(InputService.Instance.IsLocked);
        Driver.Tap(LinePlace);
        Driver.Wait(0.2);
        Assert.True(RowOf(Line).Object.Find("New")!.Active);
        Driver.Tap("CardsTab");
        Driver.Wait(1);
        Assert.False(InputService.Instance.IsLocked);
        Assert.DoesNotContain("/Card/Middle/", Cards()[0]);
        Driver.Wait(300);
        Server.Switches.Set("normal");
        // Asked for once more, all of it is there.
        OpenPage("VoicesTab");
        Driver.Tap(LinePlace);
        Driver.Wait(0.5);
        Assert.False(RowOf(Line).Object.Find("New")!.Active);
        OpenPage("CardsTab");
        Assert.Contains("/Card/Middle/", Cards()[0]);
        Entries.RemoveAll(static entry => entry.Kind == LogKind.Warning);
    }

    [Fact]
    public void Quick_fingers_end_with_one_figure_and_the_picture_that_belongs_to_the_name()
    {
        OpenFile();
        OpenPage("CardsTab");
        Driver.Tap(CardPlace);
        var view = Views.GetView<BookIdolFileCardDetailView>();
        Until(() => (view = Views.GetView<BookIdolFileCardDetailView>()) is { IsLoaded: true });
        Driver.Wait(1);
        var card = view!.Object.GetBelow<CommonCharacterCard>()!;
        var (place, size) = (card.Transform.LocalPosition, card.Transform.Size);
        for (var i = 0; i < 50; i++)
        {
            Driver.Tap("Thing/Next");
            Frames(i % 4);
        }
        Driver.Wait(1);
        // Three cards of hers are open, so that fifty steps lead two further.
        Driver.Expect("\"Hinori: This Way to the Sea\"");
        Assert.EndsWith("/100101/card_01.png", card.Get<Image>()!.Sprite!.Path);
        Assert.Single(view.Object.GetBelow<BookMiniCharacter>()!.Object.Children);

        foreach (var picture in (string[])["card_01", "card_02", "card_01"])
        {
            Driver.Tap("Zoom/Card");
            Assert.True(card.Get<Image>()!.Enabled);
            Driver.Wait(1);
            Assert.EndsWith($"/100101/{picture}.png", card.Get<Image>()!.Sprite!.Path);
        }
        Assert.Equal((place, size), (card.Transform.LocalPosition, card.Transform.Size));
        Assert.True(GlobalMenuService.Instance.Header!.IsShowHeader);
        // The back key puts a card back first, and so does a tap beside it.
        foreach (var putBack in (Action[])[() => Driver.Press(KeyCode.Escape), () => Driver.Tap("60,300")])
        {
            Driver.Tap("Zoom/Card");
            Driver.Wait(0.5);
            putBack();
            Driver.Wait(1);
            Assert.Equal((place, size), (card.Transform.LocalPosition, card.Transform.Size));
        }
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(BookIdolFileCardDetailView));
    }

    [Fact]
    public void Voices_and_sheets_go_with_their_list()
    {
        Driver.Wait(1);
        var before = (Loop.Sound.Sheets.Count, BindoraService.Instance.LoadedVerdoNames().Length);
        OpenFile();
        foreach (var way in (string[])["Next", "ProfileTab", "Ways/Back", "Ways/Home"])
        {
            if (Views.GetView<BookIdolFileView>()!.Object.GetAllBelow<BookVoiceObject>().Count == 0)
            {
                if (Views.GetView<BookIdolFileView>()!.Object.GetBelow<TabGroup>() is null) Driver.Tap("Idol2");
                Driver.Wait(1);
                OpenPage("VoicesTab");
            }
            Driver.Tap("Rows/Voice");
            Frames(5);
            Assert.NotEmpty(Speaking());
            Driver.Tap(way);
            Frames(2);
            Assert.Empty(Speaking());
            Driver.Wait(1);
        }
        Driver.View(nameof(HomeView));
        Driver.Wait(1);
        Assert.Equal(before, (Loop.Sound.Sheets.Count, BindoraService.Instance.LoadedVerdoNames().Length));

        static IEnumerable<SoundUlvoPlayerBase> Speaking() =>
            CharacterVoiceService.Instance.Object.GetAllBelow<SoundUlvoVoicePlayer>().Where(static player => player.IsPlaying);
    }

    [Fact]
    public void An_album_has_four_stills_on_a_page_and_tells_which_have_been_seen()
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
        Expect("1 / 3", 1, 2, 3, 4);
        Driver.ExpectNone("Cover/Prev");
        Turn("Cover/Next");
        Expect("2 / 3", 5, 0, 7, 8);
        Turn("Cover/Next");
        Expect("3 / 3", 9, 10);
        Driver.ExpectNone("Cover/Next");
        Turn("Cover/Prev");
        Expect("2 / 3", 5, 0, 7, 8);

        // It grows out of its place and shrinks back there.
        var (place, picture) =
            (Tiles()[0].Picture, Views.GetView<BookStillAlbumView>()!.Object.GetAllBelow<RectMask>(includeInactive: true).Single().Transform);
        Driver.Tap("Stills/Still");
        Driver.Wait(1);
        Assert.Equal(new(1280, 720), picture.Size);
        Assert.False(GlobalMenuService.Instance.Header!.IsShowHeader);
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        Assert.True(GlobalMenuService.Instance.Header.IsShowHeader);
        Assert.Equal(place.Size, picture.Size);
        Assert.Equal(place.ToWorld(new(place.Rect.Center, 0)), picture.WorldPosition);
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
            Assert.Equal(shown, Tiles().Select(static tile => tile.Object.Name == "Still" ? int.Parse(tile.StillId) : 0));
        }
    }

    [Theory, InlineData("quiet"), InlineData("slow 5")]
    public void An_album_opens_without_pictures_that_don_t_come(string fault)
    {
        Server.Switches.Set(fault + " content/");
        Driver.Tap("Room/Shelf");
        Driver.View(nameof(BookSelectView));
        Driver.Tap("StillAlbum");
        Driver.View(nameof(BookStillAlbumView));
        Driver.Wait(4);
        Assert.False(InputService.Instance.IsLocked);
        // Looked at closely, it is the small one that is there, or none.
        Driver.Tap("Stills/Still");
        Driver.Wait(4);
        Assert.False(InputService.Instance.IsLocked);
        if (fault != "quiet") Driver.Expect("Window/Preview");
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        if (fault != "quiet") Driver.Press(KeyCode.Escape);
        Driver.View(nameof(BookSelectView));
        Entries.RemoveAll(static entry => entry.Kind == LogKind.Warning);
    }

    /// <summary>An idol of whom only her card is known, and a still whose story nobody has.</summary>
    [Fact]
    public void What_is_missing_stays_empty_and_nothing_breaks_off()
    {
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
        // She has no profile, so that her file can't be opened from here.
        Driver.Tap("Idol2");
        Driver.Wait(1);
        Driver.Expect("\"Choose an Idol\"");
        Driver.Tap("Idol1");
        Driver.Wait(1);
        Driver.Tap("File/Next");
        Driver.Wait(1);
        Driver.ExpectNone("\"Hinori Amabe\"");
        OpenPage("VoicesTab");
        Driver.Tap("Rows/Voice");
        Driver.Wait(0.5);
        Driver.Expect("Voice/New");
        OpenPage("CardsTab");
        Driver.Tap("Rows/Card");
        Driver.View(nameof(BookIdolFileCardDetailView));
        Driver.Wait(1);
        Driver.Tap("Thing/Next");
        Driver.Tap("Ways/Home");
        Driver.View(nameof(HomeView));

        Views.AddView(new BookStillAlbumView.Context { MainStillList = [new() { StillId = "999", ScenarioId = "999", IsUnlocked = true },
            new() { StillId = "4", Title = "StillTitle4", ScenarioId = "999", IsUnlocked = true }] });
        Driver.View(nameof(BookStillAlbumView));
        Driver.Wait(1);
        Assert.ThrowsAny<Exception>(() => Driver.Tap("EventTab"));
        Driver.Tap("Stills/Still");
        Driver.Wait(1);
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Entries.RemoveAll(static entry => entry.Kind == LogKind.Warning);
    }

    private static string[] Cards() =>
        [.. Views.GetView<BookIdolFileView>()!.Object.GetAllBelow<BookCardObject>().Where(static tile => tile.IsUnlocked)
            .Select(static tile => tile.Object.Find("Unlocked/Face")!.Get<Image>()!.Sprite!.Path)];

    private static BookVoiceObject RowOf(string line) =>
        Views.GetView<BookIdolFileView>()!.Object.GetAllBelow<BookVoiceObject>().Single(row => row.VoiceId == line);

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

    /// <summary>Nobody waits for it longer than for the leaf to be turned and as much again.</summary>
    private void OpenPage(string tab)
    {
        Driver.Tap(tab);
        Driver.Wait(0.24 + 0.3);
        Assert.False(InputService.Instance.IsLocked);
    }
}
