/*
 * Tests a title that scrolls when it is wider than its mask of 200 units. The constructor opens
 * the title inactive, gives it a font and only then activates it. The test follows the left edge
 * of the text through waiting, scrolling and returning, then hides the title and finally sets a
 * short one.
 */
using Tivane.Tests.Scenes;
using Tivane.Tests.Text;

namespace Tivane.Tests.Ui;

public sealed class TextScrollerTests : SceneTest
{
    private readonly TextScroller scroller;

    public TextScrollerTests()
    {
        SceneTypes.Register(typeof(TextScroller).Assembly);
        Files["Texts.json"] = """{"Texts":[{"Key":"Title","Value":"{0}"}]}""";
        Open("""<Object><LanguageService embedTextFile="Texts.json" /></Object>""", "Services.scene");
        scroller = Open("""
            <Object name="Title" size="200 40" active="false"><TextScroller maskArea="#Title" musicTitle="#Line" fitter="#Line" horizontalLayout="#Title" speed="1" waitTime="0.5" />
              <HorizontalGroup align="left" />
              <Object name="Line" size="10 40"><StandardText textId="Title" wraps="false" fontSize="40" /><ContentFitter horizontal="preferred" /></Object>
            </Object>
            """).Find("Title")!.Get<TextScroller>()!;
        scroller.MusicTitle.Font = PlainFont.Make();
        scroller.Object.Active = true;
    }

    /// <summary>
    /// The left edge is the measure because it starts at the same place for titles of any width,
    /// while the centre does not.
    /// </summary>
    private float Left => scroller.MusicTitle.Transform.Position.X - scroller.MusicTitle.Transform.Size.X / 2;

    [Fact]
    public void A_title_that_is_too_long_scrolls_to_its_end_and_back_again()
    {
        scroller.SetText("Moon Cradle of the Sea");
        // 28 frames are just under the wait of 0.5 seconds, so the title has not moved yet.
        Frames(28);
        var (start, hidden) = (Left, scroller.MusicTitle.Transform.Size.X - 200);
        Assert.InRange(hidden, 100, 400);
        // After 63 frames, or 1.05 seconds, about 0.55 seconds of scrolling have covered about
        // half of the hidden width.
        Frames(35);
        Assert.InRange(start - Left, hidden * 0.45f, hidden * 0.6f);
        Frames(40);
        Assert.Equal(hidden, start - Left, 0.1f);
        Frames(30);
        Assert.Equal(start, Left, 0.1f);
        Frames(40);
        Assert.True(Left < start);

        scroller.Object.Active = false;
        Frames(40);
        scroller.Object.Active = true;
        Frames();
        Assert.Equal(start, Left, 0.1f);
        Frames(40);
        Assert.True(Left < start);

        scroller.SetText("Sea");
        Frames(90);
        Assert.Equal(start, Left, 0.1f);
    }
}
