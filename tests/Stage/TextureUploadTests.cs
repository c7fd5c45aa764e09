namespace Tivane.Tests.Stage;

public sealed class TextureUploadTests : GameTest
{
    private readonly GameWindow window;

    public TextureUploadTests() : base(TimeProvider.System)
    {
        window = new("Test", 64, 64, isUnseen: true);
        AtEnd(window.Dispose);
        Loop.Screen.Resize(64, 64);
        Loop.Display.Batch = new(window.Device);
    }

    [Fact]
    public void A_loaded_texture_is_on_the_graphics_card_before_it_is_drawn()
    {
        var texture = LoadWhite();
        Assert.Equal(1, window.Device.TextureCount);

        Assert.Equal(255, Draw(texture));
    }

    [Fact]
    public void A_texture_removed_from_the_graphics_card_returns_when_it_is_requested_or_drawn()
    {
        var texture = LoadWhite();
        texture.Unload();
        texture.Unload();
        Frames(1);
        Assert.Equal(0, window.Device.TextureCount);

        texture.Reload();
        FramesUntil(() => window.Device.TextureCount == 1);
        texture.Unload();
        Frames(1);
        Assert.Equal(0, window.Device.TextureCount);

        Assert.Equal(255, Draw(texture));
    }

    /// <summary>The background thread may still be uploading a texture when the main thread draws it or disposes of it.</summary>
    [Fact]
    public void A_texture_drawn_or_disposed_of_during_its_upload_is_there_once_or_not_at_all()
    {
        var queue = Loop.Assets.NewTextures;
        var pixels = new byte[512 * 512 * 4];
        Array.Fill<byte>(pixels, 255);
        var drawn = new List<Texture>();
        for (var i = 0; i < 60; i++)
        {
            var texture = new Texture(512, 512, TextureFormat.Rgba, pixels);
            queue.Add(texture);
            queue.Send(window.Device);
            Thread.SpinWait(i * 1000);
            if (i % 2 == 0) texture.Dispose();
            else
            {
                window.Device.Upload(texture);
                drawn.Add(texture);
            }
        }
        FramesUntil(() => queue.HasSent(60));
        // Textures that had been uploaded before they were disposed of are deleted in the next frame.
        Frames(1);
        Assert.Equal(drawn.Count, window.Device.TextureCount);
        Assert.All(drawn, texture => Assert.Null(texture.Pixels));
    }

    /// <summary>Loads a white texture that has never been drawn.</summary>
    private Texture LoadWhite()
    {
        var pixels = new byte[256 * 256 * 4];
        Array.Fill<byte>(pixels, 255);
        var source =
            new OnePicture(new PictureFile { Size = new(256, 256), Width = 256, Height = 256, Packed = PictureFile.Pack(pixels) }.Write());
        Loop.Assets.Mount(source);
        var load = Loop.Assets.Begin<Texture>("white.png", source);
        FramesUntil(() => load.IsDone);
        return load.Asset!;
    }

    /// <summary>Draws a texture in the middle of the screen, and returns the red value there.</summary>
    private byte Draw(Texture texture)
    {
        var picture = new SceneObject("Picture", Scene);
        picture.Add<Canvas>();
        picture.Add<RawImage>(image => image.Texture = texture);
        // At this size, the texture is drawn from one of its mipmaps.
        picture.Transform.Size = new(900, 900);
        Frames(2);
        var (width, height, seen) = Loop.Display.Screenshot();
        return seen[(height / 2 * width + width / 2) * 4];
    }

    private sealed class OnePicture(byte[] bytes) : IAssetSource
    {
        public IEnumerable<string> Paths => ["white.png"];
        public bool Has(string path) => path == "white.png";
        public byte[] Read(string path) => bytes;
    }
}
