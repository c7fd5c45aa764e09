using System.Numerics;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Stage;

/// <summary>Tests which object a touch hits. Positions are relative to the centre of the screen.</summary>
public sealed class HitTests : SceneTest
{
    [Theory]
    // Later siblings are in front of earlier ones, and children in front of their parents.
    [InlineData("<Image /><Object name='Inner' size='20 20'><Image /></Object>", "<Image />", 0, "B")]
    [InlineData("<Image /><Object name='Inner' size='20 20'><Image /></Object>", "", 5, "Inner")]
    [InlineData("<Image /><Object name='Inner' size='20 20'><Image /></Object>", "", 15, "A")]
    // Touches pass through images that are disabled or are no touch targets, but not through transparent ones.
    [InlineData("<Image />", "<Image touchTarget='false' />", 0, "A")]
    [InlineData("<Image />", "<Image enabled='false' />", 0, "A")]
    [InlineData("<Image />", "<CanvasGroup blocksTouches='false' /><Image />", 0, "A")]
    [InlineData("<Image />", "<CanvasGroup alpha='0' /><Image />", 0, "B")]
    // The order of a canvas counts more than the hierarchy. All objects on a canvas are above those that the canvas covers.
    [InlineData("<Canvas order='1' /><Image />", "<Image />", 0, "A")]
    [InlineData("<Canvas order='1' /><Image /><Object name='Inner' size='20 20'><Canvas order='-3' /><Image /></Object>", "<Image />", 0, "Inner")]
    [InlineData("<Canvas order='1' /><Image />", "<Canvas order='2' enabled='false' /><Image />", 0, "A")]
    // A mask, even a rotated one, hides the parts of its children that are outside it. Touches there don't hit the children.
    [InlineData("<Image />", "<RectMask /><Object name='Wide' size='300 300'><Image /></Object>", 60, null)]
    [InlineData("<Image />", "<RectMask /><Object name='Wide' size='300 300'><Image /></Object>", 40, "Wide")]
    [InlineData("<Image />", "<Object size='100 100' rot='45'><RectMask /><Object name='Wide' size='300 300'><Image /></Object></Object>", 60, "Wide")]
    [InlineData("",
        "<Object size='40 40'><Image /><Mask /><Object size='90 90'><RectMask /><Object name='Wide' size='300 300'><Image /></Object></Object></Object>", 30,
        null)]
    [InlineData("", "<RectMask enabled='false' /><Object name='Wide' size='300 300'><Image /></Object>", 60, "Wide")]
    public void A_touch_hits_the_topmost_touch_target(string a, string b, float x, string? expected)
    {
        Open($"<Object name='View'><Canvas /><Object name='A' size='100 100'>{a}</Object><Object name='B' size='100 100'>{b}</Object></Object>");
        Assert.Equal(expected, At(x, 0));
    }

    [Fact]
    public void A_touch_hits_the_object_that_a_camera_shows_at_its_position()
    {
        Open("""
            <Object name="Field" layer="World">
              <Object name="Near" pos="0 -100 0" size="200 200"><Image /></Object>
              <Object name="Far" pos="400 0 623.5383" size="200 200"><Image /></Object>
              <Object name="Behind" pos="0 0 -2000" size="9000 9000"><Image /></Object>
              <Object name="Eye" pos="0 0 -623.5383"><Camera fieldOfView="60" orthographic="false" layers="World" /></Object>
            </Object>
            <Object name="Half" pos="5000 0 0"><Camera layers="Half" depth="1" viewport="0.75 0 0.25 1" /></Object>
            <Object name="Panel" layer="Half"><Canvas camera="#Half" /><Object name="Corner" anchor="top right" size="50 50"><Image /></Object></Object>
            """);
        // At twice the distance, an object is half as large and half as far from the centre of the picture.
        var expected = new[] { (0, -10, "Near"), (0, 10, null), (99, -199, "Near"), (101, -199, null), (151, 49, "Far"), (149, 0, null), (249, -49, "Far"),
            (251, 0, null), (639, 359, "Corner"), (589, 359, null), (639, 309, null) };
        Assert.Equal(expected, expected.Select(hit => (hit.Item1, hit.Item2, At(hit.Item1, hit.Item2))));

        var far = Loop.Scenes.Get<Camera>()!.Object.Scene.Find("Field/Far")!;
        var local = Loop.Display.ToLocal(far.Get<Image>()!, OnScreen(210, 20))!.Value;
        Assert.Equal(new Vector2(20, 40), local, Close);
        Assert.Equal(OnScreen(210, 20), Loop.Display.ToScreen(far.Transform, local), Close);
    }

    [Fact]
    public void A_canvas_adapts_to_the_aspect_ratio_of_the_screen()
    {
        var corner =
            Open("<Object name='View'><Canvas /><Object name='Corner' anchor='top right' size='50 50'><Image /></Object></Object>").Find("View/Corner")!;
        Loop.Screen.Resize(1024, 768);
        Frames();
        Assert.Equal(new Vector3(640, 480, 0), corner.Transform.WorldPosition);
        Assert.Equal("Corner", At(639, 479));
    }

    private static bool Close(Vector2 a, Vector2 b) => (a - b).Length() < 0.01f;

    private string? At(float x, float y) => Loop.Display.TargetAt(OnScreen(x, y))?.Name;

    private Vector2 OnScreen(float x, float y) => Loop.Screen.Size / 2 + new Vector2(x, y);
}
