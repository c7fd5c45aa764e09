/*
 * Draws small scenes on a canvas and compares single pixels with the expected colours, counts
 * drawn quads, or checks how failures are contained. AddSprite from the base class makes sprites
 * of a few coloured pixels, and it has to run before the scene that names them is opened. Look
 * then draws the screen and returns the colours at positions in units from the centre, four units
 * to a pixel. Most points lie just inside or outside an edge, so an error in size, order or
 * masking changes a colour.
 */
using System.Numerics;

namespace Tivane.Tests.Stage;

public sealed class PictureTests : PictureTest
{
    /// <summary>
    /// These have to be constants, because the attributes below build their strings from them.
    /// </summary>
    private const string Red = "FF0000", Green = "00FF00", Blue = "0000FF", White = "FFFFFF", Black = "000000";

    /// <summary>
    /// Some numbers behind the rows: an alpha of 0.6 turns white into 99, and half-transparent
    /// black over it gives 4C. A square of 100 rotated by 45 degrees reaches 70.7 along the axes,
    /// so 60,0 is inside and 44,44 outside. A clockwise fill of 0.3 is 108 degrees from the top and
    /// ends just below the horizontal. The counterclockwise one of 0.8 is 288 degrees from the
    /// right, so it includes -4,-40 at 264 degrees but not 20,-20 at 315.
    /// </summary>
    [Theory]
    // Drawing order: that of the hierarchy, unless a canvas has an order of its own. A sorting group is ordered as a whole.
    [InlineData($"<Object size='100 100'><Image color='{Red}' /></Object><Object size='50 50'><Image color='{Blue}' /></Object>", "0,0 40,0 60,0",
        $"{Blue} {Red} {Black}")]
    [InlineData($"<Object size='100 100'><Canvas order='1' /><Image color='{Red}' /></Object><Object size='150 50'><Image color='{Blue}' /></Object>",
        "0,0 60,0", $"{Red} {Blue}")]
    [InlineData($"<Object><SortingGroup /><Object size='50 50'><MeshRenderer order='5' color='{Red}' /></Object><Object size='99 99'><MeshRenderer order='-5' color='{Green}' /></Object></Object><Object size='20 20'><MeshRenderer color='{Blue}' /></Object>", "0,0 20,0 40,0", $"{Blue} {Red} {Green}")]
    [InlineData($"<Object size='100 100'><Canvas sortingLayerName='Front' /><Image color='{Red}' /></Object><Object size='150 50'><Canvas order='9' /><Image color='{Blue}' /></Object>", "0,0 60,0", $"{Red} {Blue}")]
    // Transparency: the alpha of a group applies to everything in it, unless an inner group ignores its parents.
    [InlineData("<Object size='100 100'><CanvasGroup alpha='0.6' /><Image /><Object size='50 50'><CanvasGroup alpha='0.5' ignoresParents='true' /><Image color='000000' /></Object></Object>", "0,0 40,0", "4C4C4C 999999")]
    // Masks: upright, rotated, with the shape of a picture, and inside another mask.
    [InlineData("<Object size='100 100'><RectMask /><Object size='400 400'><Image /></Object></Object>", "44,44 60,0 0,-60", $"{White} {Black} {Black}")]
    [InlineData("<Object size='100 100' rot='45'><RectMask /><Object size='400 400'><Image /></Object></Object>", "60,0 44,44", $"{White} {Black}")]
    [InlineData("<Object size='160 160'><Image sprite='ring.png' color='FFFFFF01' /><Mask showsGraphic='false' /><Object size='80 400'><RectMask /><Object size='400 400'><Image /></Object></Object></Object>", "0,0 20,60 60,0", $"{Black} {White} {Black}")]
    [InlineData("<Object size='160 160' rot='45'><RectMask /><Object size='60 60'><Image sprite='ring.png' color='FF0000' /><Mask /><Object size='400 400'><Image /></Object></Object><Object pos='60 0' size='400 400'><Image color='0000FF' /></Object></Object>", "0,0 0,100 0,120", $"{Blue} {Blue} {Black}")]
    // Stretched sprites with borders, whose corners keep their size, and tiled ones, which are repeated from the lower left corner.
    [InlineData("<Object size='200 100'><Image sprite='nine.png' /></Object>", "-90,40 -70,40 90,-40 0,0 90,0", $"{Red} {Green} {Blue} {Black} {Green}")]
    [InlineData("<Object size='20 100'><Image sprite='nine.png' /></Object>", "-6,40 4,-40 4,0", $"{Red} {Blue} {Green}")]
    [InlineData("<Object size='80 80'><Image sprite='two.png' tiled='true' /></Object>", "-38,0 -10,0 2,0 30,0", $"{Red} {Blue} {Red} {Blue}")]
    [InlineData("<Object size='130 60'><Image sprite='striped.png' tiled='true' /></Object>", "-60,0 -40,0 -20,0 0,0 40,0 60,0",
        $"{White} {Red} {Blue} {Red} {Blue} {White}")]
    [InlineData("<Object size='200 80'><Image sprite='two.png' preserveAspect='true' /></Object>", "-70,0 70,0 -70,36 -90,0", $"{Red} {Blue} {Red} {Black}")]
    // Images that are filled only partly.
    [InlineData("<Object size='100 100'><Image fill='leftwards' fillAmount='0.25' /></Object>", "40,0 20,0", $"{White} {Black}")]
    [InlineData("<Object size='100 100'><Image fill='clockwise' fillAmount='0.3' /></Object>", "20,20 40,-4 -20,20 4,-40", $"{White} {White} {Black} {Black}")]
    [InlineData("<Object size='100 100'><Image fill='counterClockwise' fillAmount='0.8' fillStart='0' /></Object>", "20,20 -20,-20 -4,-40 20,-20",
        $"{White} {White} {White} {Black}")]
    // A sprite renderer draws a sprite in its own size, and places it by its pivot.
    [InlineData("<Object><SpriteRenderer sprite='two.png' pivot='0 0.5' /></Object>", "2,0 30,0 -2,0", $"{Red} {Blue} {Black}")]
    [InlineData("<Object><SpriteRenderer sprite='two.png' pivot='0 0.5' flipX='true' /></Object>", "-2,0 -30,0 2,0", $"{Red} {Blue} {Black}")]
    // A particle is as wide as its size says, and has the proportions of its sprite.
    [InlineData("<Object><ParticleSystem sprites='two.png' size='80' speed='0' rate='0'><bursts time='0' count='1' /></ParticleSystem></Object>",
        "-38,16 38,-16 0,24 0,-24 -44,0 44,0", $"{Red} {Blue} {Black} {Black} {Black} {Black}")]
    public void Images_masks_and_sprites_are_drawn_as_their_attributes_say(string elements, string places, string expected)
    {
        // Pixels are listed row by row from the top left. The middle one is transparent, so as a
        // mask this sprite leaves a hole in the centre.
        AddSprite("ring.png", 3, "FFFFFF FFFFFF FFFFFF FFFFFF 00000000 FFFFFF FFFFFF FFFFFF FFFFFF");
        // The border of 20 units is one pixel wide, so each of the nine pixels becomes one part of
        // the stretched image. At a width of 20 the two side borders don't fit, and each shrinks
        // to 10.
        AddSprite("nine.png", 3, $"{Red} {Green} {Red} {Green} {Black} {Green} {Red} {Green} {Blue}", pixel: 20, border: new(20));
        // The sprite is 40 x 20 units. Tiled, it repeats every 40 units; with its aspect kept in
        // 200 x 80, it becomes 160 x 80 and leaves 20 units free on either side.
        AddSprite("two.png", 2, $"{Red} {Blue}", pixel: 20);
        // Only the left and right borders are set, so red and blue alone repeat between the white
        // ends. At a width of 130, that leaves 90 units for them. The expected colours fit two
        // repeats stretched to 45 units; with repeats of 40, the point at x = 40 would be red.
        AddSprite("striped.png", 4, $"{White} {Red} {Blue} {White}", pixel: 20, border: new(20, 0, 20, 0));
        Open($"<Object name='View'><Canvas />{elements}</Object>");
        Assert.Equal(expected, Look(places));
    }

    /// <summary>
    /// The second value is the least number of half-covered edge pixels, and ten times as many are
    /// the most. For 0 and 90 degrees both limits are 0, so upright edges have to be sharp.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(90, 0)]
    [InlineData(5, 60)]
    [InlineData(-40, 60)]
    public void Rotated_images_have_smooth_edges_and_no_seams(float angle, int leastSoft)
    {
        // The border splits the image into nine parts of the same half-transparent white. Where
        // two parts overlapped, white would be blended twice and give about C0, and a gap between
        // them would be darker than 80.
        AddSprite("pane.png", 3, string.Join(' ', Enumerable.Repeat("FFFFFF80", 9)), border: new(4));
        Open($"<Object name='View'><Canvas /><Object size='400 400' rot='{angle}'><Image sprite='pane.png' /></Object></Object>");
        var (_, _, pixels) = Loop.Display.Screenshot();
        // One byte of each four is enough, as the picture has only shades of grey.
        var shades = pixels.Where(static (_, at) => at % 4 == 0).ToList();
        Assert.True(shades.Max() <= 0x81, "A seam shows.");
        Assert.InRange(shades.Count(static shade => shade is > 0 and < 0x7F), leastSoft, leastSoft * 10);
    }

    /// <summary>
    /// A cover hides what is below it only if it is opaque everywhere and reaches every edge. The
    /// failing rows miss this narrowly: an alpha of FE, a width of 1270 instead of 1280, or a group
    /// alpha of 0.99.
    /// </summary>
    [Theory]
    [InlineData("<Object anchor='stretch'><Image color='0000FF' /></Object>", true)]
    [InlineData("<Object size='3000 3000' rot='30'><Image color='0000FF' /></Object>", true)]
    [InlineData("<Object size='1280 720'><Image sprite='solid.png' /></Object>", true)]
    [InlineData("<Object size='1280 720'><Image sprite='holed.png' /></Object>", false)]
    [InlineData("<Object size='1270 720'><Image color='0000FF' /></Object>", false)]
    [InlineData("<Object anchor='stretch'><Image color='0000FFFE' /></Object>", false)]
    [InlineData("<Object anchor='stretch'><CanvasGroup alpha='0.99' /><Image color='0000FF' /></Object>", false)]
    [InlineData("<Object size='50 50'><RectMask /><Object size='3000 3000'><Image color='0000FF' /></Object></Object>", false)]
    [InlineData("<Object anchor='stretch'><Image color='0000FF' fill='rightwards' fillAmount='0.9' /></Object>", false)]
    public void Images_that_are_completely_hidden_by_another_one_are_not_drawn(string cover, bool hides)
    {
        AddSprite("solid.png", 2, $"{Blue} {Blue}");
        // A single pixel with an alpha of 254 is enough to let the image below show through.
        AddSprite("holed.png", 2, $"{Blue} {Blue}FE");
        Open($"<Object name='View'><Canvas /><Object anchor='stretch'><Image color='{Red}' /></Object>{cover}</Object>");
        // Opening the scene may already have drawn something, so the count starts afresh for the
        // one picture that follows.
        Loop.Display.Batch!.ResetCounts();
        Loop.Display.Screenshot();
        // Each image here is a single quad: the cover alone, or the cover and the red image below
        // it.
        Assert.Equal(hides ? 1 : 2, Loop.Display.Batch.QuadCount);
    }

    [Fact]
    public void A_materials_parameters_can_be_changed_while_the_material_is_visible()
    {
        // Until the parameter is set, the shader's own initial value applies: 0.2 x 255 = 51, or
        // 33 in hexadecimal. After the change, 0.4 x 255 = 102 gives 66.
        Files["UI/Dim.glsl"] = "uniform float share = 0.2; vec4 paint() { return vec4(color.rgb * share, 1.0); }";
        Files["UI/Small.asset"] = "<RenderTexture width='64' height='32' />";
        var scene = Open("""
            <Object name="View"><Canvas /><Object name="A" size="100 100"><Image material="Dim.glsl" /></Object></Object>
            <Object><Camera target="Small.asset" /></Object>
            """);
        Assert.Equal("333333", Look("0,0"));
        scene.Find("View/A")!.Get<Image>()!.Material!.Set("share", 0.4f);
        Assert.Equal("666666", Look("0,0"));
        Assert.Equal(64, scene.Get<Camera>()!.Target!.Texture.Width);
    }

    /// <summary>
    /// The failing graphic is tried inside a mask, as the shape of a mask, and with a shader that
    /// doesn't compile. The second value has to occur in the reported failure; for the shader, it
    /// comes from the compiler's message about an unknown name.
    /// </summary>
    [Theory]
    [InlineData("<Object size='99 99'><RectMask /><Object size='50 50'><FailingPicture /></Object></Object>", "FailingPicture")]
    [InlineData("<Object size='99 99'><FailingPicture /><Mask showsGraphic='false' /><Object size='50 50'><Image /></Object></Object>", "Mask")]
    [InlineData("<Object size='99 99'><Image material='Broken.glsl' /></Object>", "undeclared")]
    public void A_graphic_that_throws_an_exception_is_switched_off_and_all_others_are_drawn(string failing, string named)
    {
        Files["UI/Broken.glsl"] = "vec4 paint() { return nothing; }";
        // The blue image comes after the failing one on the same canvas. It shows only if drawing
        // goes on after the exception and no mask is left in force.
        Open($"<Object><Canvas />{failing}<Object size='20 20'><Image color='{Blue}' /></Object></Object>");
        Assert.Contains(named, TakeFailure().Text);
        // More frames are drawn after the failure was taken, to check that the rest of the scene
        // keeps being drawn.
        Frames(3);
        Assert.Equal(Blue, Look("0,0"));
    }

    private sealed class FailingPicture : Graphic
    {
        /// <summary>
        /// Fails on each call, so nothing but switching it off can stop the exceptions.
        /// </summary>
        protected internal override void Draw(Painter painter) => throw new InvalidOperationException();
    }
}
