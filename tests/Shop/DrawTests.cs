using QIR.CORVANTE;
using Tivane.Desktop;
using Tivane.SampleServer;

namespace Tivane.Tests.Shop;

/// <summary>Tests drawing cards in a lottery: the choice, the animation with the drawn cards, the result, and interruptions.</summary>
public sealed class DrawTests : PlayedGame
{
    /// <summary>Ids of ten cards with one to three stars. For such cards, the draw animation has no special effects that delay the player.</summary>
    private const string Plain = "100101 100104 100203 100302 100401 100502 100601 100704 100801 100904";

    private static int Stars => UserService.Instance.StructCache.Get<UserMoneyStruct>()!.FreeStone;

    private static List<string> Cards => UserService.Instance.StructCache.Get<UserCardList>()!.ListData.ConvertAll(static card => card.BaseCardId);

    private static List<SoundUlvoPlayerBase> Voices => SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Voice));

    /// <summary>
    /// If the draw is interrupted, the player must have either ten new cards and their price less, or the same cards and stars as before.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("lose", true)]
    [InlineData("slow 30", true)]
    [InlineData("cut", true)]
    [InlineData("kill", true)]
    [InlineData("drop", false)]
    public void A_draw_of_ten_cards_is_paid_and_received_once_or_not_at_all_even_if_interrupted(string fault, bool isDrawn)
    {
        OpenLottery("GachaId=1");
        var before = Cards;
        Server.Switches.Set("draw " + Plain);
        TapTwice("Draws/DrawButton", last: true);
        Driver.View(nameof(GachaConfirmationPopupView));
        Suffer(fault, "gacha/draw", () => TapTwice("Buttons/Decide"));
        if (fault.Length == 0)
        {
            Driver.View(nameof(GachaEffectView));
            Driver.Press(KeyCode.Escape);
            Driver.View(nameof(GachaResultView));
            Driver.Wait(1);
            Driver.ExpectNone("PresentWords");
            Restart();
        }
        OpenLottery("GachaId=1");
        Assert.Equal(isDrawn ? 50 : 300, Stars);
        Assert.Equal(isDrawn ? [.. before, .. Plain.Split(' ')] : before, Cards);
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("lose", true)]
    [InlineData("slow 30", true)]
    [InlineData("cut", true)]
    [InlineData("kill", true)]
    [InlineData("drop", false)]
    public void Cards_can_be_redrawn_until_the_player_keeps_them_and_only_those_are_paid(string fault, bool isKept)
    {
        OpenLottery("GachaId=7");
        var before = Cards;
        Driver.Tap("\"Draw 10\"");
        Driver.Tap("Buttons/Decide");
        string[] last = [];
        for (var i = 0; i < 3; i++)
        {
            last = SkipShow();
            Assert.Equal(new { Stars = 300, Cards = before.Count, Drawn = 10 }, new { Stars, Cards = Cards.Count, Drawn = last.Length });
            if (i == 2) break;
            Driver.Tap("Draws/Redraw");
            TapTwice("\"Yes\"");
        }
        // The back key asks whether to leave without the cards. If the player says no, the cards can still be kept.
        Driver.Press(KeyCode.Escape);
        Driver.Tap("\"No\"");
        Driver.ExpectNone(nameof(CommonConfirmView));
        TapTwice("Draws/Keep");
        Suffer(fault, "gacha/decide", () => TapTwice("\"Yes\""));
        if (fault.Length > 0) OpenLottery("Index=0");
        Driver.View(nameof(GachaSelectView));
        if (isKept) Driver.ExpectNone("\"Your First Wishes\"");
        else Driver.Expect("\"Your First Wishes\"");
        Assert.Equal(isKept ? 250 : 300, Stars);
        Assert.Equal(isKept ? [.. before, .. last] : before, Cards);
    }

    /// <summary>The player hasn't kept any cards yet. So the interrupted draw must cost nothing, and the next one works as usual.</summary>
    [Theory]
    [InlineData("lose")]
    [InlineData("slow 30")]
    [InlineData("cut")]
    [InlineData("kill")]
    [InlineData("drop")]
    public void A_repeatable_draw_that_is_interrupted_costs_nothing(string fault)
    {
        OpenLottery("GachaId=7");
        var before = Cards;
        Driver.Tap("\"Draw 10\"");
        Driver.Tap("Buttons/Decide");
        SkipShow();
        Driver.Tap("Draws/Redraw");
        Suffer(fault, "gacha/draw", () => TapTwice("\"Yes\""));
        OpenLottery("GachaId=7");
        Assert.Equal(new { Stars = 300, Cards = before.Count }, new { Stars, Cards = Cards.Count });
        Driver.Tap("\"Draw 10\"");
        Driver.Tap("Buttons/Decide");
        var kept = SkipShow();
        Driver.Tap("Draws/Keep");
        Driver.Tap("\"Yes\"");
        Driver.View(nameof(GachaSelectView));
        Assert.Equal(250, Stars);
        Assert.Equal([.. before, .. kept], Cards);
    }

    [Theory]
    [InlineData(195, "PresentWords")]
    [InlineData(200, "")]
    public void Drawn_cards_without_space_in_the_card_list_become_presents_and_a_full_list_stops_draws(int cards, string words)
    {
        OpenLottery("GachaId=1");
        Server.Switches.Set($"give cards {cards - Cards.Count}");
        OpenLottery("GachaId=1");
        Driver.Tap("\"Draw 10\"");
        if (words.Length == 0)
        {
            Driver.View(nameof(CardMaxConfirmPopupView));
            Driver.Tap("Buttons/Decide");
            Driver.View(nameof(IdolMenuWithdrawalPopupView));
            Assert.Equal(300, Stars);
            return;
        }
        Driver.Tap("Buttons/Decide");
        Driver.View(nameof(GachaEffectView));
        Driver.Tap("\"Skip\"");
        Driver.View(nameof(GachaResultView));
        Driver.Expect(words);
        Assert.Equal(200, Cards.Count);
    }

    [Fact]
    public void The_presents_of_a_draw_are_shown_even_if_the_player_skips_its_animation()
    {
        Server.Switches.Set("give 103 25");
        OpenLottery("Index=2");
        Driver.Tap("\"Draw 1\"");
        Driver.Tap("Buttons/Decide");
        Driver.View(nameof(GachaEffectView));
        Driver.Press(KeyCode.Escape);
        Until(IsOpen<GachaResultView>);
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(ItemAcceptPopupView));
        Assert.True(IsOpen<GachaResultView>());
    }

    /// <summary>Each of these draws costs more bought stars or tickets than the player has.</summary>
    [Theory]
    [InlineData("Index=2", "Draw 1", nameof(StoneShortageConfirmationPopupView))]
    [InlineData("GachaId=5", "Draw 1", nameof(CommonConfirmView))]
    [InlineData("GachaId=4", "Draw 10", nameof(CommonConfirmView))]
    public void Without_enough_stars_or_tickets_no_draw_starts_until_the_player_gets_some(string lottery, string button, string told)
    {
        OpenLottery(lottery);
        Driver.Tap($"\"{button}\"");
        Driver.View(told);
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(told);
        foreach (var gift in (string[])["102 25", "1 7", "2 1"]) Server.Switches.Set("give " + gift);
        APIService.Instance.Send("user/user", new UserStruct(), static _ => { });
        Driver.Wait(0.5);
        Driver.Tap($"\"{button}\"");
        Driver.View(nameof(GachaConfirmationPopupView));
    }

    [Fact]
    public void A_draw_for_bought_stars_says_how_many_are_missing_if_the_player_has_only_free_ones()
    {
        OpenLottery("Index=2");
        Driver.Expect("\"25 bought stars\"");
        Driver.Tap("\"Draw 1\"");
        Driver.Expect("\"You need 25 more bought stars.\"");
    }

    /// <summary>The files that the draw animation needs are loaded within these two seconds.</summary>
    [Fact]
    public void The_animation_for_ten_drawn_cards_starts_within_two_seconds()
    {
        OpenLottery("GachaId=1");
        Driver.Tap("\"Draw 10\"");
        Driver.Tap("Buttons/Decide");
        var begin = Game.Time.Now;
        Driver.View(nameof(GachaEffectView));
        Assert.InRange(Game.Time.Now - begin, 0, 2);
    }

    /// <summary>
    /// The connection has 1 MB/s, and no files of the cards are on the device yet. A loading indicator shows the progress of their download.
    /// </summary>
    [Fact]
    public void On_a_slow_connection_the_draw_screen_is_preloaded_and_ten_cards_load_in_eight_seconds()
    {
        Server.Switches.Set("draw " + Plain);
        GoHome();
        Driver.Wait(3);
        TakeRequests();
        Server.Switches.Set("rate 1024");
        Server.Switches.Set("slow 0.3");
        OpenLottery("GachaId=1");
        Assert.DoesNotContain(TakeRequests(), static path => path.StartsWith("/content/"));
        Driver.Tap("\"Draw 10\"");
        Driver.Tap("Buttons/Decide");
        var begin = Game.Time.Now;
        Until(static () => LoadingService.Instance.MiddleLoading is { IsShow: true, Value: > 3 });
        Driver.View(nameof(GachaEffectView));
        Assert.InRange(Game.Time.Now - begin, 2, 8);
        Assert.False(LoadingService.Instance.MiddleLoading!.IsShow);
    }

    /// <summary>With 30 KB/s, some files alone take longer than the 20 seconds after which a screen opens without data.</summary>
    [Fact]
    public void A_draw_waits_for_all_pictures_and_voices_as_long_as_data_arrives()
    {
        OpenLottery("GachaId=1");
        Server.Switches.Set("draw " + Plain);
        Driver.Tap("\"Draw 10\"");
        Server.Switches.Set("rate 30");
        Driver.Tap("Buttons/Decide");
        Driver.View(nameof(GachaEffectView), 300);
        TakeRequests();
        // Requests everything that is still missing.
        Driver.Tap("Prompt/Start");
        Driver.Wait(1);
        Assert.DoesNotContain(TakeRequests(), static path => path.Contains("card", StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>
    /// A new player opens the draw screen at once after the first download, with a connection of 300 KB/s. The files for this screen are still being
    /// downloaded in the background.
    /// </summary>
    [Fact]
    public void A_new_player_on_a_slow_connection_sees_a_lottery_soon_and_a_loading_sign_at_each_wait()
    {
        GoToDownload();
        WaitForDownload();
        Driver.Tap("Ready/Start");
        Server.Switches.Set("rate 300");
        Driver.Home();
        TakeRequests();
        var begin = Game.Time.Now;
        Driver.Tap("Footer/Menu/Row/Gacha");
        Driver.View(nameof(GachaSelectView));
        Assert.InRange(Game.Time.Now - begin, 0, 6);
        Driver.Tap("\"Draw 10\"");
        Driver.Tap("Buttons/Decide");
        var unexplained = 0f;
        Until(() =>
        {
            unexplained = InputService.Instance.IsLocked && !IsSignSeen() ? unexplained + Game.Time.Delta : 0;
            Assert.InRange(unexplained, 0, 0.5f);
            return IsOpen<GachaEffectView>() && !InputService.Instance.IsLocked;
        });
        var fetched = TakeRequests().ToList();
        // The picture of the first lottery, which has just been opened, may come earlier. This is the picture of the second one.
        Assert.InRange(fetched.FindIndex(static path => path.Contains("View-Gacha-Effect-Image")), 0,
            fetched.FindIndex(static path => path.EndsWith("GachaKeyVisual-1")));
    }

    /// <summary>The connection fails after the player has paid, until the draw animation waits for the player's first tap.</summary>
    [Theory]
    [InlineData("quiet /content/", 22)]
    [InlineData("drop /content/", 4)]
    public void Files_of_drawn_cards_that_failed_to_load_are_requested_again_at_the_players_first_tap(string fault, double longest)
    {
        OpenLottery("GachaId=1");
        Server.Switches.Set("draw " + Plain);
        Driver.Tap("\"Draw 10\"");
        Driver.Tap("Buttons/Decide");
        Until(() => Server.Requests.All.Any(static request => request.Path.EndsWith("gacha/draw")));
        Server.Switches.Set(fault);
        var begin = Game.Time.Now;
        Driver.View(nameof(GachaEffectView), 60);
        Assert.InRange(Game.Time.Now - begin, 0, longest);
        Driver.Wait(1);
        Server.Switches.Set("normal");
        Driver.Tap("Prompt/Start");
        var (shown, figures) = (new HashSet<Sprite>(), new HashSet<MiniCharacter>());
        TapUntil(() =>
        {
            // Once the draw animation is running, no loading indicator may interrupt it.
            Assert.False(IsOpen<GachaEffectView>() && IsSignSeen());
            if (ViewService.Instance.GetView<GachaEffectView>() is not { } show) return IsOpen<GachaResultView>();
            shown.UnionWith(show.Object.GetAllBelow<Image>()
                .Where(static image => image.Object.PathInScene.EndsWith("Reveal/Card/Picture", StringComparison.Ordinal))
                .Select(static image => image.Sprite).OfType<Sprite>());
            figures.UnionWith(show.Object.GetAllBelow<MiniCharacter>().FindAll(static figure => figure.Character?.Get<Animator>() is { Controller: not null }));
            return false;
        });
        Assert.Equal(new { Pictures = 10, Figures = 10 }, new { Pictures = shown.Count, Figures = figures.Count });
    }

    [Fact]
    public void A_lotterys_missing_picture_is_requested_again_whenever_its_tab_is_opened()
    {
        Server.Switches.Set("drop GachaKeyVisual");
        OpenLottery("Index=0");
        Driver.Tap("Tab2");
        Driver.Wait(2);
        Assert.False(HasPicture());
        Server.Switches.Set("normal");
        Driver.Tap("Tab1");
        Until(HasPicture);
        Driver.Tap("Tab2");
        Until(HasPicture);

        // Whether the open page shows its lottery's picture.
        static bool HasPicture() => ViewService.Instance.GetView<GachaSelectView>()!.Object.GetAllBelow<Image>()
            .Exists(static image => image is { Name: "KeyVisual", Sprite: not null });
    }

    [Fact]
    public void A_player_who_keeps_tapping_has_seen_ten_drawn_cards_within_twelve_seconds()
    {
        OpenShow(Plain, 10);
        var begin = Game.Time.Now;
        TapUntil(IsOpen<GachaResultView>);
        Assert.InRange(Game.Time.Now - begin, 4, 12);
    }

    [Theory]
    [InlineData("GachaSelectView GachaId=1")]
    [InlineData("GachaEffectView")]
    [InlineData("GachaResultView")]
    public void Screens_for_drawing_cards_allocate_no_memory_while_they_wait_for_the_player(string view)
    {
        Driver.Open(view);
        Driver.Wait(2);
        // Stops the music and all sounds. With the manual clock, they are decoded on the main thread, and the memory that this allocates must not be
        // counted.
        BgmService.Instance.Stop(0);
        foreach (var noise in SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Se))) noise.Stop();
        Driver.Wait(8);
        Assert.Equal(0, Garbage.BytesAllocatedBy(() => Frames(30)));
    }

    /// <summary>A view that is opened by its name draws no cards. The animation then shows some cards that the player already owns.</summary>
    [Fact]
    public void The_draw_animation_can_be_opened_by_its_name_even_if_the_players_card_list_is_full()
    {
        Server.Switches.Set("player collector");
        Driver.Open(nameof(GachaEffectView));
        TakeRequests();
        TapUntil(IsOpen<GachaResultView>);
        Assert.DoesNotContain(TakeRequests(), static path => path.EndsWith("gacha/draw"));
        Driver.ExpectNoError();
    }

    [Fact]
    public void The_draw_animation_loads_nothing_after_it_has_started()
    {
        OpenLottery("GachaId=1");
        OpenShow(Plain, 10);
        Until(static () => !BgmService.Instance.IsPlaying);
        Driver.Wait(1);
        TapUntil(static () =>
        {
            Assert.Equal(0, BindoraService.Instance.RequestCount() + HttpService.Instance.RequestCount());
            return BgmService.Instance.IsPlaying;
        });
    }

    /// <summary>The server may return fewer cards than the player has asked for. The draw animation must not wait for the missing ones.</summary>
    [Theory]
    [InlineData("100105", 1, 10)]
    [InlineData("100102 100205 100304 100405 100504 100604 100705 100804 100902 100105", 10, 10)]
    [InlineData("100105", 1, 1)]
    public void The_draw_animation_ends_with_any_number_of_cards_and_leaves_no_objects_behind(string cards, int drawn, int announced)
    {
        Server.Switches.Set("give 101 500");
        var before = Show();
        Assert.Equal(before, Show());
        Driver.ExpectNoError();

        Resources Show()
        {
            OpenShow(cards, drawn, announced);
            TapUntil(IsOpen<GachaResultView>);
            Assert.Equal(drawn, ViewService.Instance.GetView<GachaResultView>()!.Object.GetAllBelow<GachaAcceptCardObject>().Count);
            OpenLottery("GachaId=1");
            Driver.Wait(3);
            return CountResources();
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.1)]
    [InlineData(1.6)]
    [InlineData(3)]
    public void The_back_key_skips_the_draw_animation_at_any_moment_but_not_the_result(double seconds)
    {
        OpenShow(Plain, 10);
        Driver.Tap("Prompt/Start");
        Driver.Wait(seconds);
        TakeRequests();
        Driver.Press(KeyCode.Escape);
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(GachaResultView));
        Driver.Wait(1);
        Assert.True(IsOpen<GachaResultView>());
        Assert.Empty(TakeRequests("/api/"));
        // The back key leads from the result to the first lottery. The cards were drawn from the second one.
        Driver.Press(KeyCode.Escape);
        Driver.Expect("Page1/Fit/Rates");
    }

    /// <summary>In one of nine draws, a letter shows a lower rarity at first. The test repeats the draw until this happens.</summary>
    [Fact]
    public void The_letter_of_a_rare_card_may_show_a_lower_rarity_first_and_rise_at_a_tap()
    {
        Server.Switches.Set("give 101 50000");
        Animator letter;
        do
        {
            OpenShow(Plain.Replace("100104", "100102"), 10);
            Driver.Tap("Prompt/Start");
            TapUntil(static () => Letter() is not null);
            letter = Letter()!;
        }
        while (letter.GetInt("Rarity") == 4);
        Assert.Equal(3, letter.GetInt("Rarity"));
        Driver.Wait(1);
        Assert.True(letter.IsPlaying("3"));
        Driver.Tap("Desk/Touch");
        Driver.Wait(0.3);
        Assert.True(letter.IsPlaying("4"));
        Driver.Tap("Desk/Touch");
        Driver.Wait(0.1);
        Assert.True(letter.IsPlaying("4") && letter.NormalizedTime() >= 1);
        Driver.Tap("Desk/Touch");
        Driver.Expect("Cards/Touch");

        // Returns the second letter on the desk, or null until it has landed and shows its rarity.
        static Animator? Letter() =>
            ViewService.Instance.GetView<GachaEffectView>()!.Object.GetAllBelow<Animator>()
                .Find(static letter => letter.Object.PathInScene.EndsWith("/Letters/Place2/Note", StringComparison.Ordinal) && letter.GetInt("Rarity") > 0);
    }

    [Fact]
    public void The_draw_screen_can_be_left_if_there_are_no_lotteries()
    {
        Server.Switches.Set("refuse 1 gacha/lineup");
        Driver.Open(nameof(GachaSelectView));
        Driver.Expect("Empty");
        Driver.Wait(0.5);
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Driver.ExpectNoError();
    }

    /// <summary>The player has paid, and must learn which cards were drawn, even if some or all of their files can't be downloaded.</summary>
    [Theory]
    [InlineData("status 404 Card-Large")]
    [InlineData("cut Card-Large")]
    [InlineData("drop Card-Middle")]
    [InlineData("drop MiniCharacter-Character")]
    [InlineData("cut voice-card")]
    [InlineData("status 404 /content/")]
    [InlineData("drop /content/")]
    [InlineData("quiet /content/")]
    public void The_draw_animation_goes_on_without_files_that_cannot_be_downloaded(string fault)
    {
        OpenLottery("GachaId=1");
        Server.Switches.Set("draw 100105 " + Plain[..^7]);
        Driver.Tap("\"Draw 10\"");
        Driver.Tap("Buttons/Decide");
        Until(() => Server.Requests.All.Any(static request => request.Path.EndsWith("gacha/draw")));
        Server.Switches.Set(fault);
        Server.Requests.Clear();
        TapUntil(IsOpen<GachaResultView>);
        Driver.Wait(1);
        Assert.Contains(TakeRequests(), path => path.Contains(fault.Split(' ')[^1]));
        Driver.Expect("\"NEW\"");
        Driver.Expect($"\"{LanguageService.Instance.Text("CardName100105")}\"");
        Assert.False(ErrorService.Instance.IsShow);
        Driver.ExpectNoError();
    }

    [Theory]
    [InlineData("drop Card-Large", "Reveal/Card/Picture")]
    [InlineData("status 503 Card-Large", "Reveal/Card/Picture")]
    public void Card_pictures_that_failed_to_load_once_are_shown_after_a_second_request(string fault, string place)
    {
        OpenLottery("GachaId=1");
        Server.Switches.Set("draw " + Plain);
        Server.Switches.Set(fault);
        Driver.Tap("\"Draw 10\"");
        Driver.Tap("Buttons/Decide");
        Until(() => Server.Requests.All.Count(static request => request.Path.Contains("Card-Large")) == 10);
        Server.Switches.Set("normal");
        Driver.View(nameof(GachaEffectView));
        TapUntil(() => ViewService.Instance.GetView<GachaEffectView>()!.Object.GetAllBelow<Image>()
            .Exists(image => image.Object.PathInScene.EndsWith(place, StringComparison.Ordinal) && image.Sprite is not null));
    }

    /// <summary>The server has refused the request, so the player's stars and cards must be unchanged.</summary>
    [Theory]
    [InlineData("GachaId=1", "draw", 300)]
    [InlineData("GachaId=7", "decide", 300)]
    public void A_draw_that_the_server_refuses_shows_an_error_and_costs_nothing(string lottery, string call, int stars)
    {
        OpenLottery(lottery);
        var before = Cards;
        if (call == "draw") Server.Switches.Set("refuse 600 gacha/draw");
        Driver.Tap("\"Draw 10\"");
        Driver.Tap("Buttons/Decide");
        if (call == "decide")
        {
            Driver.View(nameof(GachaEffectView));
            Driver.Tap("\"Skip\"");
            Driver.View(nameof(GachaResultView));
            Driver.Wait(1);
            Driver.Tap("Draws/Keep");
            Server.Switches.Set("refuse 600 gacha/decide");
            Driver.Tap("\"Yes\"");
        }
        Until(static () => ErrorService.Instance.IsShow);
        Entries.Clear();
        RestartAfterError();
        OpenLottery(lottery);
        Assert.Equal(stars, Stars);
        Assert.Equal(before, Cards);
    }

    [Fact]
    public void Leaving_the_draw_animation_stops_a_cards_voice_and_restores_the_musics_volume()
    {
        OpenShow("100105", 1);
        TapUntil(static () => Voices.Exists(static voice => voice.IsPlaying));
        var music = BgmService.Instance.Player.MivraAtomSource.Player;
        Driver.Wait(0.3);
        Assert.True(music.Share < 0.6);
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(GachaResultView));
        Assert.DoesNotContain(Voices, static voice => voice.IsPlaying);
        Driver.Wait(1);
        Assert.True(BgmService.Instance.IsPlaying);
        Assert.Equal(1, music.Share);
    }

    [Fact]
    public void The_effect_for_the_rarest_cards_lasts_as_long_as_their_longest_voice_line()
    {
        var show = AnimatorController.Read("Line.anim", File.ReadAllBytes(Path.Combine(ProgramFolders.Content, "Tivane/View/Gacha/Effect/Line.anim")))
            .Find("LinesEffect", 0)!.Length;
        var longest = Server.Master.Of<Card>().Where(static card => card.Rarity == RarityType.UR).Max(static card =>
        {
            var sheet = Engine.CueSheet.Read(card.CardId,
                File.ReadAllBytes(Path.Combine(BuiltContent.Packs, PathHelper.CardVoiceCueSheetPath(card.CardId))));
            return sheet.LengthOf($"720{card.CardId[2..4]}1{card.CardId[4..]}1") / 1000d;
        });
        Assert.InRange(show, longest + 0.1, longest + 0.7);
    }

    /// <summary>The player taps six times per second throughout the draw animation, and goes on tapping when the result appears.</summary>
    [Fact]
    public void Tapping_on_after_the_draw_animation_opens_no_card_before_all_have_appeared()
    {
        OpenShow(Plain, 10);
        TapUntil(IsOpen<GachaResultView>);
        var end = Game.Time.Now + 0.8;
        TapUntil(() => Game.Time.Now > end);
        Driver.Wait(1);
        Assert.False(IsOpen<IdolMenuCardDetailView>());
        Driver.Tap("Cards/DrawnCard");
        Driver.View(nameof(IdolMenuCardDetailView));
    }

    /// <summary>In other draws, the tap on a letter starts the music. The cards for friend points appear without such a tap.</summary>
    [Fact]
    public void A_draw_for_friend_points_has_music_when_the_cards_appear()
    {
        OpenLottery("GachaId=6");
        Driver.Tap("\"Draw 10\"");
        Driver.Tap("Buttons/Decide");
        Driver.View(nameof(GachaEffectView));
        Driver.Wait(1);
        Assert.False(BgmService.Instance.IsPlaying);
        Driver.Tap("Prompt/Start");
        Driver.Expect("Cards/Touch");
        Assert.True(BgmService.Instance.IsPlaying);
    }

    /// <summary>Skips the draw animation, and returns the ids of the cards on the result screen.</summary>
    private string[] SkipShow()
    {
        Driver.View(nameof(GachaEffectView));
        Driver.Tap("\"Skip\"");
        Driver.View(nameof(GachaResultView));
        Driver.Wait(1);
        return [.. ViewService.Instance.GetView<GachaResultView>()!.Object.GetAllBelow<GachaAcceptCardObject>().Select(static card => card.CardId)];
    }

    /// <summary>
    /// Calls an action whose request fails, or during which the game is killed (if <paramref name="fault"/> is "kill"). Then restarts the game. The
    /// request must have been sent only once.
    /// </summary>
    private void Suffer(string fault, string call, Action action)
    {
        TakeRequests();
        if (fault.Length > 0) Server.Switches.Set(fault == "kill" ? $"slow 3 {call}" : $"{fault} {call}");
        action();
        Until(() => Server.Requests.All.Any(request => request.Path.EndsWith(call)));
        if (fault == "kill")
        {
            Kill();
            Server.Switches.Set("normal");
            GoHome();
        }
        else if (fault.Length > 0) RestartAfterError();
        else Driver.Wait(1);
        Assert.Single(TakeRequests("/api/"), call);
    }

    /// <summary>Taps a button several times so quickly that nothing can change in between. Only the first tap may count.</summary>
    /// <param name="target">The button's text in quotation marks, or the end of its path in the scene.</param>
    /// <param name="last">Whether to tap the last button that matches, instead of the first.</param>
    private void TapTwice(string target, bool last = false)
    {
        Driver.Expect(target);
        Driver.Wait(0.6);
        var buttons = Game.Scenes.Open.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAllBelow<StandardButton>())
            .Where(button => target[0] == '"' ? button.Object.GetAllBelow<StandardText>().Exists(text => text.Text == target.Trim('"'))
                : button.Object.PathInScene.EndsWith(target, StringComparison.Ordinal)).ToList();
        var button = buttons[last ? ^1 : 0];
        var place = Game.Display.ToScreen(button.Transform, button.Transform.Rect.Center);
        for (var i = 0; i < 3; i++)
        {
            Game.Input.Touch(0, TouchPhase.Down, place);
            Frames(2);
            Game.Input.Touch(0, TouchPhase.Up, place);
            Frames(2);
        }
    }

    /// <summary>Whether a loading indicator is visible, either the one with a progress bar or the one for short waits.</summary>
    private static bool IsSignSeen() => LoadingService.Instance.MiddleLoading is { IsShow: true }
        || LoadingService.Instance.Object.GetAllBelow<Animator>().Exists(static sign => sign.Name == "ShortLoading");

    private void OpenLottery(string which)
    {
        Driver.Open($"GachaSelectView {which}");
        Driver.Expect("Draws/DrawButton");
    }

    private void OpenShow(string cards, int drawn, int? announced = null)
    {
        Server.Switches.Set("draw " + cards);
        Driver.Open($"GachaEffectView GachaId=1 GachaPlayCountStruct.PlayCount={announced ?? drawn} GachaPlayCountStruct.No={(drawn == 1 ? 1 : 2)}");
    }

    /// <summary>Taps the middle of the screen six times per second, as an impatient player does, until the condition is true.</summary>
    private void TapUntil(Func<bool> isEnough) => Until(() =>
    {
        if (Game.Time.Frame % 10 == 0) Game.Input.Touch(0, TouchPhase.Down, Game.Screen.Size / 2);
        else if (Game.Time.Frame % 10 == 3) Game.Input.Touch(0, TouchPhase.Up, Game.Screen.Size / 2);
        return isEnough();
    });
}
