using QIR.CORVANTE;
using Tivane.Desktop;
using Tivane.SampleServer;

namespace Tivane.Tests.Shop;

/// <summary>From a lottery through the show to the cards that a player has then.</summary>
public sealed class DrawTests : PlayedGame
{
    /// <summary>No two of four stars and none of five: nothing of the show waits for anything but the player.</summary>
    private const string Plain = "100101 100104 100203 100302 100401 100502 100601 100704 100801 100904";

    private static int Stars => UserService.Instance.StructCache.Get<UserMoneyStruct>()!.FreeStone;

    private static List<string> Cards => UserService.Instance.StructCache.Get<UserCardList>()!.ListData.ConvertAll(static card => card.BaseCardId);

    private static List<SoundUlvoPlayerBase> Voices => SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Voice));

    /// <summary>Afterwards he has what he had before, or ten cards more for their price.</summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("lose", true)]
    [InlineData("cut", true)]
    [InlineData("kill", true)]
    [InlineData("drop", false)]
    public void Ten_cards_are_there_and_paid_once_or_neither(string fault, bool isDrawn)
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
    [InlineData("cut", true)]
    [InlineData("kill", true)]
    [InlineData("drop", false)]
    public void Cards_are_drawn_anew_until_he_keeps_some_and_pays_for_those(string fault, bool isKept)
    {
        OpenLottery("GachaId=7");
        var before = Cards;
        Driver.Tap("\"Draw 10\"");
        Driver.Tap("Buttons/Decide");
        string[] last = [];
        for (var i = 0; i < 3; i++)
        {
            last = SkipShow();
            Assert.Equal((300, before.Count, 10), (Stars, Cards.Count, last.Length));
            if (i == 2) break;
            Driver.Tap("Draws/Redraw");
            TapTwice("\"Yes\"");
        }
        // Who only looks back has lost nothing.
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

    /// <summary>None of them was his: he draws again, and pays for what he keeps.</summary>
    [Theory]
    [InlineData("lose")]
    [InlineData("cut")]
    [InlineData("kill")]
    [InlineData("drop")]
    public void A_draw_that_can_be_repeated_costs_nothing_when_it_breaks_off(string fault)
    {
        OpenLottery("GachaId=7");
        var before = Cards;
        Driver.Tap("\"Draw 10\"");
        Driver.Tap("Buttons/Decide");
        SkipShow();
        Driver.Tap("Draws/Redraw");
        Suffer(fault, "gacha/draw", () => TapTwice("\"Yes\""));
        OpenLottery("GachaId=7");
        Assert.Equal((300, before.Count), (Stars, Cards.Count));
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
    public void Cards_without_room_wait_as_presents_until_there_is_none_at_all(int cards, string words)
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
    public void What_comes_with_the_cards_is_told_to_hurried_players_too()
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

    /// <summary>The game ends as soon as he has paid: his list tells what he has got, until he has looked at it.</summary>
    [Fact]
    public void Who_has_missed_the_show_finds_the_new_cards_marked_in_his_list()
    {
        GoHome();
        OpenLottery("GachaId=1");
        Server.Switches.Set("draw 100105");
        Driver.Tap("\"Draw 1\"");
        Driver.Tap("Buttons/Decide");
        Until(() => Server.Requests.All.Any(static request => request.Path.EndsWith("gacha/draw")));
        Kill();
        GoHome();
        Assert.Equal(["100105"], New());
        ViewService.Instance.GetView<IdolMenuCardListView>()!.Object.GetAllBelow<IdolMenuCardData>().Single(static cell => cell.CardData!.IsNew)
            .Get<StandardButton>()!.OnSubmit();
        Driver.View(nameof(IdolMenuCardDetailView));
        Server.Switches.Set("slow 9 book/updatecard");
        var begin = Game.Time.RealNow;
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(IdolMenuCardListView));
        Assert.InRange(Game.Time.RealNow - begin, 0, 3);
        Assert.Empty(New());
        Restart();
        GoHome();
        Assert.Empty(New());

        // Those whose mark is seen.
        string[] New()
        {
            Driver.Open(nameof(IdolMenuCardListView));
            var list = ViewService.Instance.GetView<IdolMenuCardListView>()!.Object;
            Until(() => list.GetBelow<IdolMenuCardManager>()!.IsComplete);
            return [.. list.GetAllBelow<IdolMenuCardData>().Where(static cell => cell.Object.Find("Lifted/New") is { IsActive: true })
                .Select(static cell => cell.CardData!.CardId)];
        }
    }

    /// <summary>Each of them costs more than he has.</summary>
    [Theory]
    [InlineData("Index=2", "Draw 1", nameof(StoneShortageConfirmationPopupView))]
    [InlineData("GachaId=5", "Draw 1", nameof(CommonConfirmView))]
    [InlineData("GachaId=4", "Draw 10", nameof(CommonConfirmView))]
    public void Who_has_too_little_is_told_and_what_he_gets_then_counts_at_once(string lottery, string button, string told)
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
    public void Who_has_free_stars_alone_reads_that_only_bought_ones_count()
    {
        OpenLottery("Index=2");
        Driver.Expect("\"25 bought stars\"");
        Driver.Tap("\"Draw 1\"");
        Driver.Expect("\"You need 25 more bought stars.\"");
    }

    /// <summary>All that the show needs is loaded meanwhile.</summary>
    [Fact]
    public void Who_draws_ten_cards_waits_less_than_two_seconds_for_the_show()
    {
        OpenLottery("GachaId=1");
        Driver.Tap("\"Draw 10\"");
        Driver.Tap("Buttons/Decide");
        var begin = Game.Time.Now;
        Driver.View(nameof(GachaEffectView));
        Assert.InRange(Game.Time.Now - begin, 0, 2);
    }

    /// <summary>A megabyte a second, and nothing of the cards is on the device yet. A gauge tells how far they are.</summary>
    [Fact]
    public void On_a_slow_line_the_lotteries_are_there_before_he_comes_and_ten_cards_within_seven_seconds()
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

    /// <summary>
    /// He comes for the first time, on a line of 300 kilobytes a second, and goes straight to the lotteries. What is fetched ahead is still on its way
    /// when he needs it.
    /// </summary>
    [Fact]
    public void Who_has_just_arrived_sees_one_lottery_at_once_and_always_a_sign_where_he_waits()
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
        Assert.InRange(fetched.FindIndex(static path => path.Contains("View-Gacha-Effect-Image")), 0,
            fetched.FindIndex(static path => path.Contains("GachaKeyVisual")));
    }

    /// <summary>Nothing comes from the moment in which he has paid until the show waits for his tap.</summary>
    [Theory]
    [InlineData("quiet /content/", 22)]
    [InlineData("drop /content/", 4)]
    public void What_the_line_has_kept_back_is_asked_for_once_more_when_he_taps(string fault, double longest)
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
            // He watches, and waits for nothing.
            Assert.False(IsOpen<GachaEffectView>() && IsSignSeen());
            if (ViewService.Instance.GetView<GachaEffectView>() is not { } show) return IsOpen<GachaResultView>();
            shown.UnionWith(show.Object.GetAllBelow<Image>()
                .Where(static image => image.Object.PathInScene.EndsWith("Reveal/Card/Picture", StringComparison.Ordinal))
                .Select(static image => image.Sprite).OfType<Sprite>());
            figures.UnionWith(show.Object.GetAllBelow<MiniCharacter>().FindAll(static figure => figure.Character?.Get<Animator>() is { Controller: not null }));
            return false;
        });
        Assert.Equal((10, 10), (shown.Count, figures.Count));
    }

    [Fact]
    public void A_lottery_without_its_picture_has_it_asked_for_whenever_its_tab_is_opened()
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

        // The open page.
        static bool HasPicture() => ViewService.Instance.GetView<GachaSelectView>()!.Object.GetAllBelow<Image>()
            .Exists(static image => image is { Name: "KeyVisual", Sprite: not null });
    }

    [Fact]
    public void Who_taps_on_and_on_has_seen_ten_cards_in_twelve_seconds()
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
    public void What_waits_for_the_player_leaves_no_garbage(string view)
    {
        Driver.Open(view);
        Driver.Wait(2);
        // Music and the crickets are decoded with the frames of the manual clock, and that is another matter.
        BgmService.Instance.Stop(0);
        foreach (var noise in SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Se))) noise.Stop();
        Driver.Wait(8);
        Assert.Equal(0, Garbage.Of(() => Frames(30)));
    }

    /// <summary>Some of his own cards come to him once more.</summary>
    [Fact]
    public void By_its_name_alone_the_show_has_cards_for_who_has_no_room_for_more()
    {
        Server.Switches.Set("player collector");
        Driver.Open(nameof(GachaEffectView));
        TakeRequests();
        TapUntil(IsOpen<GachaResultView>);
        Assert.DoesNotContain(TakeRequests(), static path => path.EndsWith("gacha/draw"));
        Driver.ExpectNoError();
    }

    [Fact]
    public void Nothing_is_loaded_any_more_once_the_show_begins()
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

    /// <summary>One letter for ten, and a card less than was asked for: nobody waits for what never comes.</summary>
    [Theory]
    [InlineData("100105", 1, 10)]
    [InlineData("100102 100205 100304 100405 100504 100604 100705 100804 100902 100105", 10, 10)]
    [InlineData("100105", 1, 1)]
    public void The_show_ends_whatever_comes_and_leaves_nothing_behind(string cards, int drawn, int announced)
    {
        Server.Switches.Set("give 101 500");
        var before = Show();
        Assert.Equal(before, Show());
        Driver.ExpectNoError();

        (int, int, int, int, int, int) Show()
        {
            OpenShow(cards, drawn, announced);
            TapUntil(IsOpen<GachaResultView>);
            Assert.Equal(drawn, ViewService.Instance.GetView<GachaResultView>()!.Object.GetAllBelow<GachaAcceptCardObject>().Count);
            OpenLottery("GachaId=1");
            Driver.Wait(3);
            return Measure();
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.1)]
    [InlineData(1.6)]
    [InlineData(3)]
    public void The_show_can_be_left_at_any_moment_and_once(double seconds)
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
        // Back to the lottery that he has drawn from.
        Driver.Press(KeyCode.Escape);
        Driver.Expect("Page2/Fit/Rates");
    }

    /// <summary>One draw in nine has it.</summary>
    [Fact]
    public void A_rare_card_may_come_as_less_and_climb_before_the_player_goes_on()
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

        // The second one, once it lies there and shows its seal.
        static Animator? Letter() =>
            ViewService.Instance.GetView<GachaEffectView>()!.Object.GetAllBelow<Animator>()
                .Find(static letter => letter.Object.PathInScene.EndsWith("/Letters/Place2/Note", StringComparison.Ordinal) && letter.GetInt("Rarity") > 0);
    }

    [Fact]
    public void Without_lotteries_there_is_a_way_back()
    {
        Server.Switches.Set("refuse 1 gacha/lineup");
        Driver.Open(nameof(GachaSelectView));
        Driver.Expect("Empty");
        Driver.Wait(0.5);
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Driver.ExpectNoError();
    }

    /// <summary>He has paid, and learns what he has got whatever the line does: one piece is missing of all cards, or everything.</summary>
    [Theory]
    [InlineData("status 404 Card-Large")]
    [InlineData("cut Card-Large")]
    [InlineData("drop Card-Middle")]
    [InlineData("drop MiniCharacter-Character")]
    [InlineData("cut voice-card")]
    [InlineData("status 404 /content/")]
    [InlineData("drop /content/")]
    [InlineData("quiet /content/")]
    public void The_show_goes_on_without_what_cannot_be_had(string fault)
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
    public void What_the_line_has_lost_for_a_moment_is_there_after_a_second_try(string fault, string place)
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

    /// <summary>Nothing has happened, and nobody is told that it had.</summary>
    [Theory]
    [InlineData("GachaId=1", "draw", 300)]
    [InlineData("GachaId=7", "decide", 300)]
    public void A_refusal_is_told_and_costs_nothing(string lottery, string call, int stars)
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
        StartAgain();
        OpenLottery(lottery);
        Assert.Equal(stars, Stars);
        Assert.Equal(before, Cards);
    }

    [Fact]
    public void Who_leaves_in_the_middle_of_her_line_hears_music_and_no_voice()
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
        Assert.Equal((true, 1), (BgmService.Instance.IsPlaying, music.Share));
    }

    [Fact]
    public void The_dark_lasts_as_long_as_the_longest_line()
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

    /// <summary>He taps six times a second, and the last card leaves in the middle of it.</summary>
    [Fact]
    public void Who_taps_on_over_his_new_cards_opens_none_of_them_before_they_lie_there()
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

    /// <summary>They come without a tap that could bring it in.</summary>
    [Fact]
    public void Friends_cards_come_with_music()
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

    /// <summary>To the end of the show. Gives the cards that lie there.</summary>
    private string[] SkipShow()
    {
        Driver.View(nameof(GachaEffectView));
        Driver.Tap("\"Skip\"");
        Driver.View(nameof(GachaResultView));
        Driver.Wait(1);
        return [.. ViewService.Instance.GetView<GachaResultView>()!.Object.GetAllBelow<GachaAcceptCardObject>().Select(static card => card.CardId)];
    }

    /// <summary>Does something whose request goes wrong, or in the midst of which the game ends, and starts anew. Nothing is asked for twice.</summary>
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
        else if (fault.Length > 0) StartAgain();
        else Driver.Wait(1);
        Assert.Single(TakeRequests("/api/"), call);
    }

    /// <summary>And once more, before anything has had time to change.</summary>
    /// <param name="target">As for a tap.</param>
    /// <param name="last">The last of several with this name.</param>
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

    /// <summary>The small one, or the screen of long loads.</summary>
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

    /// <summary>As somebody does who has seen it all: six times a second.</summary>
    private void TapUntil(Func<bool> isEnough) => Until(() =>
    {
        if (Game.Time.Frame % 10 == 0) Game.Input.Touch(0, TouchPhase.Down, Game.Screen.Size / 2);
        else if (Game.Time.Frame % 10 == 3) Game.Input.Touch(0, TouchPhase.Up, Game.Screen.Size / 2);
        return isEnough();
    });
}
