/*
 * Opens the web window in the game's real scenes and lets it load pages from a local server. The
 * constructor mounts the content, starts the server and creates the services that the window
 * needs. Pages that would go to the browser are collected in opened, and Open counts in closed how
 * often the window reports its end. Tests follow links through Page and finish with ExpectClosed,
 * which also resets the count.
 */
using System.Numerics;
using QIR.CORVANTE;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.DeviceServices;

/// <summary>Tests web pages that are shown inside the game, with the game's real scenes.</summary>
public sealed class WebViewTests : GameTest
{
    private readonly WebServer server;
    private readonly Engine.Driver driver;
    private readonly List<string> opened = [];
    private int closed;

    public WebViewTests()
    {
        SceneTypes.Register(typeof(WebView).Assembly);
        Loop.Assets.Mount(new FolderSource(Desktop.ProgramFolders.Content));
        Loop.Device.OpenPage = page => opened.Add(page.AbsoluteUri);
        driver = new(() => Frames());
        AtEnd(driver.Dispose);
        // Only addresses below /info/ belong to the site. /elsewhere/ is on the same server but
        // outside that part, so a redirect to it has to leave the web window.
        server = new(Clock)
        {
            Answer = static call => call.Path switch
            {
                "/info/help/" => new("<h1>Questions</h1><p><a href='../more/'>More</a> or <a href='https://example.com/a'>outside</a></p>"),
                "/info/more/" => new("<h1>More</h1>"),
                "/info/moved/" => new("", Status: 302) { Location = "/info/more/" },
                "/info/outside/" => new("", Status: 302) { Location = "/elsewhere/" },
                "/elsewhere/" => new("<h1>Elsewhere</h1>"),
                _ => new("<h1>Nothing</h1>", Status: 404),
            },
        };
        AtEnd(server.Dispose);
        var services = new SceneObject("Services", Scene);
        services.Add<ConfigService>().Environment = new() { BaseUrl = server.Url };
        services.Add<AssetBundleService>();
        services.Add<ViewService>();
        services.Add<ViewProvideService>();
        services.Add<InputService>();
        Loop.Assets.Mount(new TextFiles { ["Texts.scene"] = """<Scene><Object><LanguageService embedTextFile="Tivane/Text/Embed.json" /></Object></Scene>""" });
        Loop.Scenes.Load("Texts.scene");
        Frames(3);
    }

    private const string Notice = "\"That page can't be opened right now. Please try again later.\"";

    /// <summary>
    /// Looked up anew at each use, because the page exists only while a window is open. Inactive
    /// objects are included so that a page can be found before it is visible.
    /// </summary>
    private static WebPage? Page => ViewService.Instance.GetView<WebView>()?.Object.GetBelow<WebPage>(includeInactive: true);

    [Fact]
    public void A_web_page_is_visible_when_it_has_loaded_and_closes_only_once()
    {
        Open("help/");
        FramesUntil(static () => Page is not null);
        Assert.False(Page!.IsVisible);
        FramesUntil(static () => Page!.IsVisible);
        driver.Expect("\"Questions\"");
        var window = ViewService.Instance.GetView<WebView>()!.Object.GetBelow<WebViewWindow>()!;
        window.OnClickCloseButton();
        window.OnClickCloseButton();
        ExpectClosed();
        Assert.Empty(opened);
    }

    /// <summary>
    /// The numbers are frames to wait once the window has loaded and accepts input, so Close is
    /// tapped at different moments of its opening.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    [InlineData(17)]
    public void A_web_window_can_be_closed_while_it_opens(int frames)
    {
        Open("help/");
        FramesUntil(static () => ViewService.Instance.GetView<WebView>() is { IsLoaded: true } && !InputService.Instance.IsLocked);
        Frames(frames);
        driver.Tap("Close");
        ExpectClosed();
    }

    [Fact]
    public void Links_within_the_site_open_in_the_web_window_and_others_in_the_browser()
    {
        Open("help/");
        FramesUntil(static () => Page is { IsVisible: true });
        Page!.Follow("https://example.com/a");
        // An address that is not a web page is dropped: it reaches neither the browser nor the web
        // window.
        Page!.Follow("file:///etc/passwd");
        Assert.Equal(["https://example.com/a"], opened);
        Page!.Follow("../more/");
        driver.Expect("\"More\"");
        Assert.True(Page!.IsVisible);
    }

    [Fact]
    public void A_missing_page_closes_the_window_and_a_broken_link_keeps_the_page_with_its_links()
    {
        Open("missing/");
        ExpectClosed();
        Open("help/");
        FramesUntil(static () => Page is { IsVisible: true });
        // The second round proves that the failed link has not become the base for relative links.
        // From /info/missing/much/deeper/ the later ../more/ would lead to
        // /info/missing/much/more/, which does not exist.
        for (var i = 0; i < 2; i++)
        {
            Page!.Follow("../missing/much/deeper/");
            driver.Expect(Notice);
            driver.Expect("\"Questions\"");
        }
        Page!.Follow("../more/");
        driver.Expect("\"More\"");
        driver.ExpectNone(Notice);
    }

    [Fact]
    public void A_page_that_has_moved_is_shown_at_its_new_place_or_opens_in_the_browser_if_it_has_left_the_site()
    {
        Open("moved/");
        driver.Expect("\"More\"");
        Page!.Follow("../outside/");
        FramesUntil(() => opened.Count > 0);
        // Gives the window time to change its page by mistake before the old text is checked.
        Frames(30);
        driver.Expect("\"More\"");
        Assert.Equal([server.Url + "elsewhere/"], opened);
        driver.Tap("Close");
        ExpectClosed();
    }

    [Theory]
    [InlineData("outside/")]
    [InlineData("https://example.com/")]
    public void The_web_window_closes_if_its_first_page_opens_in_the_browser(string action)
    {
        Open(action);
        ExpectClosed();
        Assert.Single(opened);
    }

    [Fact]
    public void A_web_page_keeps_its_margins_to_the_edges_of_the_screen()
    {
        // The screen is 1.5 times as large as the canvas of 1280 by 720, so 180 units at the sides
        // become 270 pixels.
        var margins = WebViewWindow.Margins(new(1920, 1080), new(1280, 720), Vector2.Zero, 180, 100);
        Assert.Equal(new { Left = 270, Top = 151, Right = 270, Bottom = 301 }, new { margins.Left, margins.Top, margins.Right, margins.Bottom });
        Loop.Screen.Resize(1920, 1080);
        Open("help/");
        FramesUntil(static () => Page is { IsVisible: true });
        Frames(60);
        var corner = Game.Display.ToScreen(Page!.Transform, Page.Transform.Rect.Min) * Game.Screen.PixelsPerUnit;
        var end = Game.Display.ToScreen(Page.Transform, Page.Transform.Rect.Max) * Game.Screen.PixelsPerUnit;
        // Screen positions count from the bottom left corner, so the right edge is 1920 - 270 =
        // 1650 and the top edge 1080 - 151 = 929.
        Assert.Equal(new { Left = 270f, Bottom = 301f, Right = 1650f, Top = 929f },
            new { Left = MathF.Round(corner.X), Bottom = MathF.Round(corner.Y), Right = MathF.Round(end.X), Top = MathF.Round(end.Y) });
    }

    [Fact]
    public void The_web_window_and_its_page_stay_within_the_safe_area()
    {
        // The safe area starts at y = 40 and is 820 high, so it ends at 860. The window keeps 48
        // to both edges.
        Loop.Screen.Resize(1280, 960, new(0, 40, 1280, 820));
        Open("help/");
        FramesUntil(static () => Page is { IsVisible: true });
        Frames(60);
        var (page, frame) = (PlaceOf(Page!.Transform), PlaceOf(Page.Object.GetAbove<CanvasGroup>()!.Transform));
        Assert.Equal(new { Bottom = 40 + 48f, Top = 860 - 48f }, new { Bottom = MathF.Round(frame.Min.Y), Top = MathF.Round(frame.Max.Y) });
        Assert.True(page.Min.Y > frame.Min.Y + 100 && page.Max.Y < frame.Max.Y - 40, $"The page {page} does not fit into the window {frame}.");

        static Rect PlaceOf(Transform shown) => Rect.Between(Game.Display.ToScreen(shown, shown.Rect.Min), Game.Display.ToScreen(shown, shown.Rect.Max));
    }

    /// <summary>
    /// The cases cover collapsed white space, list items without an end tag, a bold part that ends
    /// with its paragraph, and comments and scripts that are dropped. An escaped less-than sign
    /// gets an empty size tag behind it, which keeps it from being read as the start of a tag.
    /// </summary>
    [Theory]
    [InlineData("<title>no</title><h1> Two\n words </h1>text", "Title:Two words|Paragraph:text")]
    [InlineData("<ol><li>a<li><b>b</b></li></ol><ul><li>c</ul>", "Item 1.:a|Item 2.:<b>b</b>|Item •:c")]
    [InlineData("<p>a <b>b</p>c<!-- <p>no</p> --><br>d", "Paragraph:a <b>b</b>|Paragraph:c\nd")]
    [InlineData("1 &lt; 2 &amp; <em>3</em><script>no()</script>", "Paragraph:1 <<size=100%></size> 2 & 3")]
    [InlineData("<p>a<img src='../Idol/1.png'>b", "Paragraph:a|Picture ../Idol/1.png:|Paragraph:b")]
    [InlineData("", "")]
    public void Web_pages_are_reduced_to_the_tags_that_the_game_can_show(string html, string expected) =>
        Assert.Equal(expected,
            string.Join('|', PageReader.Read(html).Select(static block => $"{block.Kind}{(block.Mark.Length > 0 ? " " : "")}{block.Mark}:{block.Text}")));

    [Fact]
    public void Each_link_of_a_web_page_has_the_range_of_its_characters()
    {
        var block = Assert.Single(PageReader.Read("<p>See <b>our</b> <a href=\"x\">new page</a>, <a href='y'>z</a>.</p>"));
        // Positions count the visible characters only, without the tags for bold text, and the end
        // is exclusive. In "See our new page, z." the first link covers 8 to 15 and the second one
        // 18.
        Assert.Equal([new(8, 16, "x"), new(18, 19, "y")], block.Links);
    }

    private void Open(string action) =>
        ViewService.Instance.AddView(new WebView.Context { Type = WebViewWindow.Type.Help, Action = action, OnClose = () => closed++ });

    /// <summary>
    /// Waits for the window to report its end, then runs 30 more frames so that a second report
    /// would be noticed. The view must be gone and input unlocked. The count goes back to 0 so that
    /// a test can open another window.
    /// </summary>
    private void ExpectClosed()
    {
        FramesUntil(() => closed > 0);
        Frames(30);
        Assert.Null(ViewService.Instance.GetView<WebView>());
        Assert.Equal(1, closed);
        closed = 0;
        Assert.False(InputService.Instance.IsLocked);
    }
}
