/*
 * Checks that a picture loaded as an asset has its texture on the graphics device before anything
 * draws it, and that drawing it then gives white. The test mounts a source with one file, waits
 * for the load, counts the textures, and only then adds the picture to the scene and reads one
 * pixel back.
 */
namespace Tivane.Tests.Stage;

public sealed class TextureHelperTests : GameTest
{
    private readonly GameWindow window = new("Test", 64, 64, isUnseen: true);

    public TextureHelperTests() : base(TimeProvider.System)
    {
        Loop.Screen.Resize(64, 64);
        Loop.Display.Batch = new(window.Device);
    }

    [Fact]
    public void A_loaded_picture_is_on_the_graphics_card_before_anybody_draws_it()
    {
        var pixels = new byte[256 * 256 * 4];
        Array.Fill<byte>(pixels, 255);
        var source = new OnePicture(new PictureFile { Size = new(256, 256), Width = 256, Height = 256, Packed = PictureFile.Pack(pixels), Halvings = 2 }.Write());
        Loop.Assets.Mount(source);
        var load = Loop.Assets.Begin<Texture>("white.png", source);
        FramesUntil(() => load.IsDone);
        Assert.Equal(1, window.Device.TextureCount);

        var picture = new SceneObject("Picture", Scene);
        picture.Add<Canvas>();
        picture.Add<RawImage>(image => image.Texture = load.Asset);
        // Small enough for a halved copy.
        picture.Transform.Size = new(900, 900);
        Frames(2);
        var (width, height, seen) = Loop.Display.Screenshot();
        // A pixel takes four bytes, so this is the first byte of the middle one: in a 64 by 64
        // screenshot, (32 * 64 + 32) * 4 = 8320.
        Assert.Equal(255, seen[(height / 2 * width + width / 2) * 4]);
    }

    public override void Dispose()
    {
        base.Dispose();
        window.Dispose();
    }

    private sealed class OnePicture(byte[] bytes) : IAssetSource
    {
        public IEnumerable<string> Paths => ["white.png"];
        public bool Has(string path) => path == "white.png";
        public byte[] Read(string path) => bytes;
    }
}
