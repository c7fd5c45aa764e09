/*
 * Tests the drawing order of canvases and renderers and the fitting of cameras to the window. The
 * order is counted through the scenes as they were opened and, within a scene, through its
 * siblings, and it is updated when objects move.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Views;

public sealed class ScreenSetupTests : ViewTest
{
    [Fact]
    public void Canvases_of_later_scenes_and_later_siblings_are_drawn_on_top_even_beyond_the_tenth()
    {
        // The orders in the scene run down from 50 to 39, so the expected 0 to 11 can only come
        // from the places of the siblings.
        var row = string.Concat(Enumerable.Range(0, 12).Select(i => $"<Object name=\"C{i}\"><Canvas order=\"{50 - i}\" /><SortableCanvas /></Object>"));
        var below = Open($"<Object name=\"Root\">{row}</Object>", "Below.scene");
        var above = Open("<Object name=\"Root\"><SpriteRenderer /><SortableRenderer /><Object name=\"Sparks\"><ParticleSystem /><SortableParticle /></Object></Object>", "Above.scene");
        var canvases = below.Roots[0].GetAllBelow<Canvas>();
        Assert.Equal(Enumerable.Range(0, 12), canvases.Select(canvas => canvas.Order));
        Assert.Equal([12, 13], above.Roots[0].GetAllBelow<Renderer>().Select(renderer => renderer.Order));

        canvases[3].Object.Destroy();
        Frames();
        // Destroying a canvas leaves a gap and does not renumber the others.
        Assert.Equal(4, canvases[4].Order);
        canvases[0].Object.SetParent(above.Roots[0]);
        Frames();
        // Moving a canvas does renumber: the old scene keeps 10 canvases with 0 to 9, the two
        // renderers follow with 10 and 11, and the moved canvas gets 12.
        Assert.Equal(new { OrderInOldScene = 0, OrderInNewScene = 12 }, new { OrderInOldScene = canvases[1].Order, OrderInNewScene = canvases[0].Order });
    }

    [Theory]
    [InlineData(2560, 1080, 0.125, 0, 0.75, 1)]
    [InlineData(1024, 768, 0, 0.125, 1, 0.75)]
    [InlineData(1280, 720, 0, 0, 1, 1)]
    public void A_scaled_camera_keeps_the_aspect_ratio_of_the_game(int width, int height, float x, float y, float viewWidth, float viewHeight) =>
        Assert.Equal(new Rect(x, y, viewWidth, viewHeight), new CameraScaler().Fit(width, height));

    [Fact]
    public void A_camera_is_fitted_to_the_window_and_canvases_get_the_camera_of_their_layer()
    {
        Loop.Screen.Resize(1024, 768);
        var scene = Open("""
            <Object name="Eye"><Camera layers="UI" /><CameraScaler /></Object>
            <Object name="Root"><CanvasInitializer /><Object name="Seen" layer="UI" active="false"><Canvas /></Object><Object name="Unseen" layer="Nowhere"><Canvas /></Object></Object>
            """);
        var camera = scene.Get<Camera>()!;
        Assert.Equal(new { OrthographicSize = 360f, Viewport = new Rect(0, 0.125f, 1, 0.75f) }, new { camera.OrthographicSize, camera.Viewport });
        // The inactive canvas gets the camera too, while the one on a layer that no camera draws
        // gets none.
        Assert.Equal([camera, null], scene.Roots[1].GetAllBelow<Canvas>(includeInactive: true).Select(canvas => canvas.Camera));
    }
}
