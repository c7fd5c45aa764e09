/*
 * Checks what cameras, screen captures and whole frames put on the screen, mostly by the colours
 * of single pixels. The window has 320 x 180 pixels and shows 1280 x 720 units, so a pixel is 4
 * units wide, and the positions given to Look count from the centre with y upwards. Scenes use
 * plain colours, so that a wrong layer, order or position shows up as a different colour. The last
 * tests in the class count textures and allocated bytes instead.
 */
using System.Numerics;

namespace Tivane.Tests.Stage;

public sealed class CameraTests : PictureTest
{
    [Fact]
    public void Cameras_draw_their_layers_by_depth_into_their_part_of_the_screen()
    {
        // The front camera fills the right half, so its centre is at x = 320 and its red square
        // reaches from 270 to 370. The white bar of the back camera would reach 600, but at x =
        // 100 the green background of the front camera already covers it.
        Open("""
            <Object name="Front"><Camera depth="2" layers="Front" background="00FF00" viewport="0.5 0 0.5 1" /></Object>
            <Object name="Back"><Camera depth="1" layers="Back" background="0000FF" /></Object>
            <Object layer="Front" size="100 100"><MeshRenderer color="FF0000" /></Object>
            <Object layer="Back" size="1200 100"><MeshRenderer /></Object>
            <Object layer="Nobody" size="1200 700"><MeshRenderer /></Object>
            <Object layer="Nobody"><Canvas /><Object size="10 10"><Image color="FFFF00" /></Object></Object>
            """);
        // Objects on a layer that no camera draws are invisible. Only canvases are then drawn directly to the screen.
        Assert.Equal("0000FF FFFFFF 00FF00 FF0000 00FF00 FFFF00", Look("-200,200 -200,0 100,0 300,0 200,200 0,0"));
    }

    [Fact]
    public void A_perspective_camera_draws_far_objects_smaller_and_behind_near_ones()
    {
        // With a field of view of 60 degrees, 720 units fill the height at a distance of 360 /
        // tan(30°) = 623.5383. Objects at z = 0 thus appear in their own size, and those at twice
        // the distance in half of it: the far one as 400 x 200, with its edge at x = 200.
        var scene = Open("""
            <Object name="Eye" pos="0 0 -623.5383"><Camera fieldOfView="60" orthographic="false" /></Object>
            <Object name="Near" pos="0 -100 0" size="200 200"><MeshRenderer color="FF0000" /></Object>
            <Object name="Far" pos="0 0 623.5383" size="800 400"><MeshRenderer color="0000FF" /></Object>
            <Object name="Line"><MeshRenderer order="1" /></Object>
            """);
        var corners = scene.Find("Line")!.Get<MeshRenderer>()!.Corners;
        // A strip on the plane y = -200 that runs from z = 0 to 2000. At twice the camera's
        // distance it appears at y = -100 and between x = 150 and 170.
        foreach (var (x, z) in new[] { (300, 0), (340, 0), (340, 2000), (300, 2000) }) corners.Add(new(new(x, -200, z), Vector2.Zero));
        Assert.Equal("FF0000 0000FF 0000FF 000000", Look("0,-20 0,20 196,0 204,0"));
        // The line leads away from the camera, and so towards the middle of the picture.
        Assert.Equal("FFFFFF 000000 FFFFFF 000000", Look("320,-198 320,-100 160,-100 160,-198"));

        // The far object is now closer to the camera than the near one. Depth has to decide, not
        // the order in the scene.
        scene.Find("Far")!.Transform.Position = new(0, 0, -100);
        Assert.Equal("0000FF", Look("0,-20"));
    }

    [Fact]
    public void A_camera_can_draw_into_a_texture()
    {
        // The red object fills the upper half of the 40 x 40 texture, which is shown ten times as
        // large. An upside-down texture would swap the colours at y = 10 and y = -10.
        var scene = Open("""
            <Object name="Eye"><Camera layers="Model" depth="9" /></Object>
            <Object layer="Model" pos="0 10" size="40 20"><MeshRenderer color="FF0000" /></Object>
            <Object name="View"><Canvas /><Object name="Shown" size="400 400"><RawImage /></Object></Object>
            """);
        var target = new RenderTexture(40, 40);
        scene.Find("Eye")!.Get<Camera>()!.Target = target;
        scene.Find("View/Shown")!.Get<RawImage>()!.Texture = target;
        Frames();
        Assert.Equal("FF0000 FF0000 000000 000000", Look("-190,190 190,10 0,-10 0,210"));
    }

    [Fact]
    public void A_capture_of_the_screen_can_leave_out_layers()
    {
        var scene = Open("""
            <Object><Camera background="0000FF" /></Object>
            <Object><Canvas /><Object pos="0 200" size="100 100"><Image /></Object><Object layer="Loading" size="100 100"><Image color="FF0000" /></Object></Object>
            <Object name="Cover" active="false"><Canvas order="1" /><Object name="Photo"><RawImage /></Object></Object>
            """);
        var photo = scene.Find("Cover/Photo")!.Get<RawImage>()!;
        // The cover is still inactive, so the capture can't contain the image that is going to
        // show it.
        photo.Texture = Loop.Display.Capture(Layers.Mask("Loading"));
        photo.SetNativeSize();
        // The photo has to cover the screen exactly, so that each point of it lies over the point
        // it was taken from.
        Assert.Equal(Loop.Screen.Size, photo.Transform.Size);
        Assert.Equal("FF0000 FFFFFF 0000FF", Look("0,0 0,200 100,0"));
        scene.Find("Cover")!.Active = true;
        // At the centre, the picture shows the blue background, because the red object was left
        // out of it.
        Assert.Equal("0000FF FFFFFF 0000FF", Look("0,0 0,200 100,0"));
    }

    [Fact]
    public void Disposing_of_a_screen_captures_texture_also_deletes_its_framebuffer()
    {
        Open("<Object name='A' size='100 100'><Image /></Object>");
        var device = Loop.Display.Batch!.Device;
        // A frame is drawn before counting, so that textures needed for drawing alone don't
        // distort the difference.
        Frames();
        var before = device.TextureCount;
        var picture = Loop.Display.Capture();
        // The name is read before disposal, to ask the device about it afterwards.
        var framebuffer = picture.Target.Framebuffer;
        Assert.Equal(before + 1, device.TextureCount);
        Assert.True(device.Gl.IsFramebuffer(framebuffer));
        picture.Texture.Dispose();
        Frames(2);
        Assert.Equal(before, device.TextureCount);
        Assert.False(device.Gl.IsFramebuffer(framebuffer));
    }

    [Fact]
    public void The_bars_beside_the_game_stay_black_on_a_wide_screen()
    {
        // The image is far larger than the game and would spill into the bars if it weren't cut
        // off. Its alpha of 80 is 128 / 255, which turns blue into 80007F.
        Open("<Object><Camera background='0000FF' /></Object><Object><Canvas /><Object size='5000 5000'><Image color='FF000080' /></Object></Object>");
        // The game keeps its ratio of 16 : 9, so a height of 90 gives a width of 160, from pixel
        // 80 to 239. The pixels checked lie on both sides of each edge.
        Loop.Screen.Resize(320, 90);
        Frames(2);
        var pixels = Loop.Display.Batch!.ReadPixels(null, 0, 0, 320, 90);
        // The game is now 160 pixels wide, in the middle of the screen.
        Assert.Equal(["000000", "80007F", "80007F", "000000"], new[] { 79, 80, 239, 240 }.Select(x => Convert.ToHexString(pixels, (45 * 320 + x) * 4, 3)));
    }

    [Fact]
    public void Drawing_a_scene_with_particles_masks_and_groups_allocates_no_memory()
    {
        AddSprite("nine.png", 3, "FF0000 00FF00 FF0000 00FF00 000000 00FF00 FF0000 00FF00 0000FF", border: new(4));
        var scene = Open("""
            <Object><Camera orthographic="false" /></Object>
            <Object name="Sparks"><ParticleSystem rate="200" additive="true" colors="FFFFFF FFFFFF00" sizes="0 1 0" /></Object>
            <Object name="View"><Canvas /><Object name="Plate" size="300 100"><Image sprite="nine.png" /><Mask /><Object name="Turning" size="100 100"><CanvasGroup /><RectMask /><Object size="90 200"><Image fill="clockwise" /></Object></Object></Object></Object>
            """);
        var turning = scene.Find("View/Plate/Turning")!;
        var group = turning.Get<CanvasGroup>()!;
        // Changes rotation, alpha and fill in every frame, so the measurement includes updates and
        // not just a still picture. The alpha repeats after 10 frames and the fill after 7, so all
        // 70 pairs occur within 90 frames, including zero for both.
        void Play(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                turning.Transform.Angles += Vector3.UnitZ;
                group.Alpha = i % 10 / 10f;
                group.Object.Children[0].Get<Image>()!.FillAmount = i % 7 / 7f;
                Frames();
                Loop.Display.TargetAt(Loop.Screen.Size / 2);
            }
        }
        // Lets the number of particles settle and buffers reach their size before anything is
        // measured.
        Play(90);
        Assert.Equal(0, Garbage.BytesAllocatedBy(() => Play(100)));
    }
}
