using System.Numerics;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Stage;

/// <summary>Draws scenes unseen and looks at single pixels of the picture.</summary>
public abstract class PictureTest : SceneTest
{
    protected PictureTest()
    {
        var window = new GameWindow("Test", 320, 180, isUnseen: true);
        AtEnd(window.Dispose);
        Loop.Screen.Resize(320, 180);
        Loop.Display.Batch = new(window.Device);
    }

    /// <summary>A sprite of single pixels, each as large as the reference screen's units make it.</summary>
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

    /// <summary>The colours at places counted in units from the screen's centre, such as "0,0 -100,20".</summary>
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
