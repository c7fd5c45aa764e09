using QIR.CORVANTE;

namespace Tivane.Tests.Driver;

/// <summary>What somebody sees who opens a view by its name alone: no frame is empty, no text waits for its words, no picture is missing.</summary>
public sealed class EveryViewTests : PlayedGame
{
    /// <summary>How much of a frame may lie bare in one piece. Short lists leave half of it.</summary>
    private const float MostBare = 0.6f;

    /// <summary>In seconds. Where many things are awaited at once, the loading screen tells of it.</summary>
    private const double LongestWait = 30;

    /// <summary>They show what goes wrong, and what a tap brings.</summary>
    private static readonly string[] failing = [nameof(MysteryTourView)], wordless = [nameof(DeckCenterChangePopupView)];

    /// <summary>Things come down in it before the player's eyes.</summary>
    private static readonly string[] landing = [nameof(ItemAcceptPopupView), nameof(LiveResultIntimacyupPopupView)];

    /// <summary>Stories and songs begin with all that belongs to them, and the download is there for it.</summary>
    private static readonly string[] needing = [nameof(DownloadView), nameof(Event800000001View), nameof(ScenarioView), nameof(LiveView)];

    /// <summary>Packages and packs that hold nothing but pictures and sounds.</summary>
    private static readonly string[] onlyLookedAt =
        ["Card-", "StandCharacter-", "MiniCharacter-Character", "ScenarioBackground", "Still-", "Jacket-", "GachaKeyVisual", "Landscape-", "Event-Announcement",
            "Event-LoginBonus", "Event-Whiteboard", "voice-", "bgm-"];

    private static List<string> Views => [.. ViewNames.All.Where(static view => !failing.Contains(view.Name)).SelectMany(ViewNames.Of)];

    [Fact]
    public void Every_view_opens_by_its_name_with_something_in_it()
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
        Assert.True(missing.Count == 0, $"{string.Join('\n', missing)}\nA context says in its FillSample what the view lives on.");
    }

    [Fact]
    public void Nothing_shows_before_its_answers_have_come()
    {
        Driver.Home();
        Server.Switches.Set("slow 1");
        var missing = new List<string>();
        foreach (var view in Views)
        {
            Until(() => ViewByName.TryOpen(view) is not null);
            HashSet<string> seen = [];
            for (var patience = 0; patience < 300 && !ViewByName.IsReady; patience++)
            {
                Frames(6);
                Entries.Clear();
                if (!landing.Contains(NameOf(view)) && Game.Scenes.Find(NameOf(view)) is { IsShown: true }) seen.UnionWith(WhatIsMissingIn(NameOf(view)));
            }
            missing.AddRange(seen.Select(what => $"{view}: {what}"));
        }
        Assert.True(missing.Count == 0, $"{string.Join('\n', missing)}\nA view is seen when its handlers have ended: they fetch what it shows.");
    }

    /// <summary>Things over home come when they are filled, and until then the large sign stands in the dark room.</summary>
    [Theory]
    [InlineData(nameof(ShopGoldExchangeView))]
    [InlineData(nameof(MissionView))]
    public void No_screen_is_ever_bare(string name)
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

    /// <summary>The line is gone for them, or silent.</summary>
    [Theory]
    [InlineData("drop")]
    [InlineData("quiet")]
    public void No_view_waits_long_or_ends_the_game_for_what_is_only_looked_at_or_heard(string fault)
    {
        // Its story would begin over whatever lies over home.
        Driver.Open(nameof(Event800000001View));
        Driver.View(nameof(ScenarioView));
        Driver.Open(nameof(HomeView));
        foreach (var kind in onlyLookedAt) Server.Switches.Set($"{fault} {kind}");
        var held = new List<string>();
        // Developers' own have their pictures written into the scene.
        foreach (var view in Views.Where(static view => ViewByName.PathOf(NameOf(view)) is { } path && !path.Contains("/Debug/", StringComparison.Ordinal)
            && !path.Contains("/Sample/", StringComparison.Ordinal)).Except(needing))
        {
            Entries.Clear();
            Until(() => ViewByName.TryOpen(view) is not null);
            var begin = Game.Time.RealNow;
            Driver.Until(static () => ViewByName.IsReady || ErrorService.Instance.IsShow, () => $"{view} stays closed.", 150);
            if (Game.Time.RealNow - begin is > LongestWait and var seconds) held.Add($"{view} opens after {seconds:0} s");
            Driver.Wait(3);
            if (!ErrorService.Instance.IsShow) continue;
            held.Add($"{view}: {Entries.First(static entry => entry.Text.Contains("views[", StringComparison.Ordinal)).Text}");
            break;
        }
        Entries.Clear();
        Assert.True(held.Count == 0, $"{string.Join('\n', held)}\nWhat a player only looks at or hears is optional.");
    }

    [Fact]
    public void Between_two_screens_the_player_sees_that_something_comes()
    {
        Driver.Open(nameof(LiveSelectView));
        Driver.Wait(1);
        Server.Switches.Set("slow 1 api/");
        Driver.Tap("Information/Start");
        Driver.Expect("BareLoading");
        Driver.View(nameof(LiveSelectSupporterView));
        Driver.ExpectNone("BareLoading");
        // Home stays to be seen until then, with its idols in the middle.
        Driver.Open(nameof(HomeView));
        Driver.Wait(1);
        Server.Switches.Set("slow 3");
        Driver.Tap("Footer/Menu/Row/Gacha");
        Driver.Wait(2);
        Assert.Single(LoadingService.Instance.Object.GetAllBelow<Animator>(), static sign => sign.Name == "ShortLoading");
        Assert.DoesNotContain(LoadingService.Instance.Object.GetAllBelow<Animator>(), static sign => sign.Name == "BareLoading");
    }

    [Fact]
    public void Nobody_waits_long_for_a_picture_that_doesnt_come()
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
    public void Without_its_sample_a_view_is_found_empty()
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
            Assert.True(WhatIsMissingIn(name).Any(), $"{context} seems to have something in it.");
        }
    }

    private static string NameOf(string view) => view.Split(' ', '.')[0];

    /// <param name="name">The view's. A calendar below it may have opened something of its own meanwhile.</param>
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

    /// <summary>The highest piece of a frame in which neither a word nor a picture stands.</summary>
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
        // Its letters stand in the middle of it.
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
