/*
 * Checks how a panel is fitted into a screen's safe area, and how a pop-up's dark background
 * fades. AspectFitter.Fit is first tested as a plain calculation, then through a panel in a scene
 * whose window is resized. The fade test plays its steps against a small animation file, so their
 * lengths are known.
 */
using System.Numerics;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Ui;

public sealed class ScreenFittingTests : SceneTest
{
    public ScreenFittingTests() => SceneTypes.Register(typeof(AspectFitter).Assembly);

    /// <summary>
    /// Cases: the screen's size; the margins that the device cuts off at the left, lower, right and upper side; the panel's expected position, height
    /// and scale.
    /// </summary>
    public static TheoryData<Vector2, Vector4, Vector2, float, float> Screens => new()
    {
        { new(1920, 1080), Vector4.Zero, Vector2.Zero, 720, 1 },
        { new(2160, 1080), Vector4.Zero, Vector2.Zero, 720, 8 / 9f },
        { new(2048, 1536), Vector4.Zero, Vector2.Zero, 960, 1 },
        { new(1000, 1000), Vector4.Zero, Vector2.Zero, 960, 1 },
        // The scaled panel is as high as the safe area and lies in its centre.
        { new(1280, 720), new(128, 0, 0, 0), new(64, 0), 800, 0.9f },
        { new(1280, 720), new(0, 72, 0, 0), new(0, 36), 720, 0.9f },
    };

    [Theory]
    [MemberData(nameof(Screens))]
    public void A_panel_fills_the_safe_area_of_the_screen(Vector2 screen, Vector4 cut, Vector2 place, float height, float scale)
    {
        // The panel is 1280 wide, and its height follows the safe area's ratio, kept between
        // 0.5625 and 0.75. A left margin of 128 leaves 1152 by 720, a ratio of 0.625, so the
        // height is 800 and the scale 720 / 800 = 0.9. The centre moves by half the margin, 64.
        var fit = AspectFitter.Fit(screen, Rect.Between(new(cut.X, cut.Y), screen - new Vector2(cut.Z, cut.W)), 0.5625f, 0.75f);
        Assert.Equal(place, fit.Place);
        Assert.Equal(new(1280, height), fit.Size);
        Assert.Equal(scale, fit.Scale, 0.0001f);
    }

    [Fact]
    public void A_panel_adapts_when_the_window_is_resized()
    {
        var panel = Open("""<Object name="Screen"><Canvas /><Object name="Panel"><AspectFitter /></Object></Object>""").Find("Screen/Panel")!.Transform;
        Assert.Equal(new { Size = new Vector2(1280, 720), Scale = 1f }, new { panel.Size, Scale = panel.Scale.X });
        // The safe area's ratio, 960 / 1152, is above 0.75, so the height stops at 960 and the
        // width decides the scale: 1152 / 1280 = 0.9.
        Loop.Screen.Resize(1280, 960, new(64, 0, 1152, 960));
        Frames(2);
        Assert.Equal(new { Size = new Vector2(1280, 960), Scale = 0.9f }, new { panel.Size, Scale = panel.Scale.X });
        var safe = AspectFitter.SampleSafeArea(new(1920, 1080));
        // The sample cuts 51.84 off both the left and the right side, but only one margin of 60.48
        // off the height.
        Assert.Equal("51.84 60.48 1816.32 1019.52", $"{safe.X:0.00} {safe.Y:0.00} {safe.Width:0.00} {safe.Height:0.00}");
    }

    [Fact]
    public void The_dark_background_of_a_pop_up_stops_blocking_touches_when_its_fade_out_begins()
    {
        Files["UI/Back.anim"] = """<Animator><State name="fadein" length="0.2" /><State name="fadeout" length="0.3" /></Animator>""";
        var back = Open("""<Object name="Back"><Image /><Animator controller="Back.anim" /><BlackBackAnimation image="#Back" animator="#Back" /></Object>""")
            .Get<BlackBackAnimation>()!;
        var image = back.Get<Image>()!;
        var fade = back.StartStep(back.PlayFadeOutAnimation());
        Assert.False(image.Enabled);
        // The fade-out lasts 0.3 seconds, about 18 frames, so it still runs after 10 and has ended
        // after 22.
        Frames(10);
        Assert.False(fade.HasEnded);
        Frames(12);
        Assert.True(fade.HasEnded);
        back.StartStep(back.PlayFadeInAnimation());
        Assert.True(image.Enabled);
    }
}
