using System.Numerics;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Stage;

/// <summary>Base class of tests that draw scenes to an invisible window, and check the colours of single pixels.</summary>
public abstract class PictureTest : SceneTest
{
    protected PictureTest()
    {
        var window = new GameWindow("Test", 320, 180, isUnseen: true);
        AtEnd(window.Dispose);
        Loop.Screen.Resize(320, 180);
        Loop.Display.Batch = new(window.Device);
    }

    /// <summary>Adds a sprite with the given colours as its pixels. Each pixel is <paramref name="pixel"/> units large.</summary>
    protected void AddSprite(string name, int width, string colors, float pixel = 4, Vector4 border = default)
    {
        var pixels = colors.Split(' ').Select(Color.Parse).SelectMany(color => BitConverter.GetBytes(color.Premultiplied())).ToArray();
        var texture = new Texture(width, pixels.Length / 4 / width, TextureFormat.Rgba, pixels) { Smooth = false };
        Files["UI/" + name] = "";
        Loop.Assets.Share("UI/" + name, () => new Sprite
        {
            Texture = texture, UvMin = Vector2.Zero, UvMax = Vector2.One, Size = new Vector2(texture.Width, texture.Height) * pixel, Border = border,
        });
    }

    /// <summary>Returns the colours at positions on the screen, which are given in units from its centre, such as "0,0 -100,20".</summary>
    protected string Look(string places)
    {
        var (width, height, pixels) = Loop.Display.Screenshot();
        return string.Join(' ', places.Split(' ').Select(place =>
        {
            var at = place.Split(',').Select(float.Parse).ToArray();
            var (x, y) = ((int)(width / 2 + at[0] / 4), (int)(height / 2 - at[1] / 4));
            return Convert.ToHexString(pixels, (y * width + x) * 4, 3);
        }));
    }
}
