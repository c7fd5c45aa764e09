using QIR.CORVANTE;

namespace Tivane.Tests.Driver;

/// <summary>Opens every view by its name alone, and checks that no frame is empty, no text lacks its words, and no picture is missing.</summary>
public sealed class EveryViewTests : PlayedGame
{
    /// <summary>The largest share of a pop-up's height that may be empty in one piece. Short lists leave half of it empty.</summary>
    private const float MostBare = 0.6f;

    /// <summary>The longest time in seconds that a view may take to open while its pictures and sounds can't be downloaded.</summary>
    private const double LongestWait = 30;

    /// <summary>
    /// The first view fails on purpose, as an example for developers. The second one has a text that is empty until the player taps something.
    /// </summary>
    private static readonly string[] failing = [nameof(MysteryTourView)], wordless = [nameof(DeckCenterChangePopupView)];

    /// <summary>Views into whose frames items drop while the player watches, so that the frames are empty at first.</summary>
    private static readonly string[] landing = [nameof(ItemAcceptPopupView), nameof(LiveResultIntimacyupPopupView)];

    /// <summary>Views that can't open without their packages: stories and songs need all of their files, and DownloadView downloads them.</summary>
    private static readonly string[] needing = [nameof(DownloadView), nameof(Event800000001View), nameof(ScenarioView), nameof(LiveView)];

    /// <summary>Parts of the names of packages and packs that contain only pictures or sounds, without which every view must work.</summary>
    private static readonly string[] onlyLookedAt =
        ["Card-", "StandCharacter-", "MiniCharacter-Character", "ScenarioBackground", "Still-", "Jacket-", "GachaKeyVisual", "Landscape-", "Event-Announcement",
            "Event-LoginBonus", "Event-Whiteboard", "voice-", "bgm-"];

    private static List<string> Views => [.. ViewNames.All.Where(static view => !failing.Contains(view.Name)).SelectMany(ViewNames.Of)];

    [Fact]
    public void Every_view_that_is_opened_by_its_name_shows_its_contents()
    {
        Driver.Home();
        var missing = new List<string>();
        foreach (var view in Views)
        {
            Entries.Clear();
            Driver.Open(view);
            Driver.Wait(1);
            missing.AddRange(WhatIsMissingIn(NameOf(view)).Select(what => $"{view}: {what}"));
        }
        Assert.True(missing.Count == 0, $"{string.Join('\n', missing)}\nThe sample data of a view is set in its context's FillSample.");
    }

    [Fact]
    public void No_view_is_visible_before_the_replies_that_fill_it_have_arrived()
    {
        Driver.Home();
        Server.Switches.Set("slow 1");
        var missing = new List<string>();
        foreach (var view in Views)
        {
            Until(() => ViewByName.TryOpen(view) is not null);
            HashSet<string> seen = [];
            for (var timeout = 0; timeout < 300 && !ViewByName.IsReady; timeout++)
            {
                Frames(6);
                Entries.Clear();
                if (!landing.Contains(NameOf(view)) && Game.Scenes.Find(NameOf(view)) is { IsShown: true }) seen.UnionWith(WhatIsMissingIn(NameOf(view)));
            }
            missing.AddRange(seen.Select(what => $"{view}: {what}"));
        }
        Assert.True(missing.Count == 0, $"{string.Join('\n', missing)}\nA view's load handlers must wait for the replies that fill it.");
    }

    /// <summary>
    /// Views over the home screen become visible when they are filled. Until then, the large loading indicator is shown on a dark background.
    /// </summary>
    [Theory]
    [InlineData(nameof(ShopGoldExchangeView))]
    [InlineData(nameof(MissionView))]
    public void No_screen_is_visible_without_its_pictures_or_a_loading_indicator(string name)
    {
        Driver.Open(name);
        Driver.Wait(2);
        var whole = CountPictures();
        Driver.Open(nameof(HomeView));
        Assert.Empty(CacheClearHelper.CacheClear());
        Server.Switches.Set("slow 3");
        Until(() => ViewByName.TryOpen(name) is not null);
        var (seen, bare) = (0d, 0d);
        Until(() =>
        {
            if (Game.Scenes.Find(name) is not { IsShown: true } || ViewService.Instance.Top is not { IsLoaded: true } top || top.Name != name) return false;
            seen += Game.Time.Delta;
            if (CountPictures() < whole * 0.75 && !LoadingService.Instance.Object.GetAllBelow<Animator>().Exists(static sign => sign.Name == "BareLoading"))
                bare += Game.Time.Delta;
            return seen > 5;
        });
        Assert.InRange(bare, 0, 0.7);

        int CountPictures() =>
            Game.Scenes.Find(name)!.Roots.Sum(static root => root.GetAllBelow<Image>().Count(static image => image.Sprite is not null && IsSeen(image)));
    }

    /// <summary>Cases: the server breaks off its replies for pictures and sounds, or never sends them.</summary>
    [Theory]
    [InlineData("drop")]
    [InlineData("quiet")]
    public void Missing_pictures_and_sounds_neither_delay_a_view_for_long_nor_cause_an_error(string fault)
    {
        // Plays the beginning of the event's story now, because it would otherwise open over the views that are tested.
        Driver.Open(nameof(Event800000001View));
        Driver.View(nameof(ScenarioView));
        Driver.Open(nameof(HomeView));
        foreach (var kind in onlyLookedAt) Server.Switches.Set($"{fault} {kind}");
        var held = new List<string>();
        // Leaves out the views for developers, because their scenes contain the pictures' paths and can't open without them.
        foreach (var view in Views.Where(static view => ViewByName.PathOf(NameOf(view)) is { } path && !path.Contains("/Debug/", StringComparison.Ordinal)
            && !path.Contains("/Sample/", StringComparison.Ordinal)).Except(needing))
        {
            Entries.Clear();
            Until(() => ViewByName.TryOpen(view) is not null);
            var begin = Game.Time.RealNow;
            Driver.Until(static () => ViewByName.IsReady || ErrorService.Instance.IsShow, () => $"{view} does not open.", 150);
            if (Game.Time.RealNow - begin is > LongestWait and var seconds) held.Add($"{view} opens after {seconds:0} s");
            Driver.Wait(3);
            if (!ErrorService.Instance.IsShow) continue;
            held.Add($"{view}: {Entries.First(static entry => entry.Text.Contains("views[", StringComparison.Ordinal)).Text}");
            break;
        }
        Entries.Clear();
        Assert.True(held.Count == 0, $"{string.Join('\n', held)}\nViews must open without their pictures and sounds.");
    }

    [Fact]
    public void A_large_loading_indicator_is_shown_only_when_the_next_screen_takes_long()
    {
        Driver.Open(nameof(HomeView));
        Driver.Wait(1);
        Server.Switches.Set("slow 3");
        Driver.Tap("Footer/Menu/Row/Gacha");
        Driver.Wait(1.9);
        Assert.Equal(["ShortLoading"], Indicators());
        Driver.Wait(0.4);
        Assert.Equal(["ShortLoading", "BareLoading"], Indicators());

        static IEnumerable<string> Indicators() =>
            LoadingService.Instance.Object.GetAllBelow<Animator>().Select(static sign => sign.Name).Where(static name => name.EndsWith("Loading"));
    }

    [Fact]
    public void Views_open_within_ten_seconds_when_card_pictures_do_not_arrive()
    {
        Driver.Home();
        Server.Switches.Set("quiet Tivane-Card");
        foreach (var view in new[]
        {
            nameof(FriendApplyConfirmPopup), nameof(LiveSelectSupporterView), nameof(OtherUserCardDetailPopupView), nameof(OtherUserInformationPopupView),
            nameof(ProfileView), nameof(ScenarioSelectView),
        })
        {
            var begin = Game.Time.RealNow;
            Driver.Open(view);
            Assert.InRange(Game.Time.RealNow - begin, 0, 10);
        }
        Driver.ExpectNoError();
    }

    [Fact]
    public void The_check_for_missing_contents_detects_views_without_sample_data()
    {
        Driver.Home();
        foreach (var context in new TivaneViewContext[]
        {
            new AnnouncementPopupView.Context(), new CommonConfirmView.YesContext(), new ItemAcceptPopupView.Context(),
            new IdolMenuWithdrawalConfirmPopupView.Context(),
            new LiveMissionPopupView.LiveSelectContext(), new LiveResultMusicUnlockView.Context(), new ScenarioUnlockPopupView.Context(),
        })
        {
            Entries.Clear();
            ViewService.Instance.AddView(context);
            var name = Path.GetFileNameWithoutExtension(context.GetViewPath());
            Driver.View(name);
            Driver.Wait(1);
            Assert.True(WhatIsMissingIn(name).Any(), $"Nothing is found missing in {context}.");
        }
    }

    private static string NameOf(string view) => view.Split(' ', '.')[0];

    /// <param name="name">Name of the view to check. Another view may have opened over it meanwhile, such as a calendar of login bonuses.</param>
    private IEnumerable<string> WhatIsMissingIn(string name)
    {
        var views = ViewService.Instance.GetViews<ViewService.ViewBase>();
        var view = Array.FindLast(views, view => view.Name == name) ?? views[^1];
        foreach (var entry in Entries.Where(static entry => entry.Kind != LogKind.Line)) yield return entry.Text;
        foreach (var text in view.Object.GetAllBelow<StandardText>().Where(IsSeen))
            if (text.Text.Contains("{0") || text.Text.Contains("is not exist")
                || text.Text.Length == 0 && view is FramedPopupView && !wordless.Contains(view.Name))
                yield return $"{text.Object.PathInScene} shows '{text.Text}'";
        if (view is FramedPopupView && view.Object.GetBelow<CommonPopup>() is { ContentArea: { Object.Children.Count: > 0 } area } popup
            && IsSeen(popup.TitleText) && BareShare(area, popup.ButtonArea) is > MostBare and var share)
            yield return $"{share:P0} of the frame is bare";
    }

    /// <summary>Returns the highest part of a frame without any text or picture, as a share of the frame's height.</summary>
    private static float BareShare(Transform area, Transform buttons)
    {
        var frame = area.Object.Parent!;
        var (end, top) = HeightsOf(area);
        var (height, widest) = (top - end, 0f);
        foreach (var (low, high) in frame.GetAllBelow<Graphic>()
            .Where(graphic => graphic.Object != frame && !graphic.Object.IsBelow(buttons.Object) && IsSeen(graphic)).Select(HeightsOf)
            .OrderBy(static heights => heights.Low))
        {
            widest = Math.Max(widest, Math.Min(low, top) - end);
            end = Math.Max(end, high);
        }
        return Math.Max(widest, top - end) / height;
    }

    private static (float Low, float High) HeightsOf(Graphic graphic)
    {
        var (low, high) = HeightsOf(graphic.Transform);
        if (graphic is not Label label) return (low, high);
        // The text is vertically centred in its label, which may be higher than the text.
        var rest = Math.Max(0, high - low - label.PreferredHeight) / 2;
        return (low + rest, high - rest);
    }

    private static (float Low, float High) HeightsOf(Transform place) =>
        (Game.Display.ToScreen(place, place.Rect.Min).Y, Game.Display.ToScreen(place, place.Rect.Max).Y);

    private static bool IsSeen(Graphic graphic)
    {
        if (!graphic.IsActive || graphic is not (Label { Text.Length: > 0 } or StandardText or Image { Sprite: not null } or RawImage { Texture: not null }))
            return false;
        for (var at = graphic.Object; at is not null; at = at.Parent)
            if (at.Get<CanvasGroup>() is { Alpha: 0 }) return false;
        return graphic.Color.A > 0;
    }
}
