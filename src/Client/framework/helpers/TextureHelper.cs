using System.Collections;

namespace Tivane;

/// <summary>Photographs of the screen. One belongs to the picture that shows it, and ends there.</summary>
public static class TextureHelper
{
    /// <summary>Hides the picture, and destroys what it shows.</summary>
    public static void RemoveTexture(RawImage renderImage)
    {
        renderImage.Texture?.Dispose();
        renderImage.Texture = null;
        renderImage.Enabled = false;
    }

    /// <summary>Shows the screen as it is at the end of this frame, without the layers named.</summary>
    public static IEnumerator WriteTexture(RawImage renderImage, string[] ignoreLayerNames)
    {
        RemoveTexture(renderImage);
        yield return Wait.EndOfFrame;
        // Another may have been taken in this frame.
        renderImage.Texture?.Dispose();
        renderImage.Texture = Game.Display.Capture(Layers.Mask(string.Join(' ', ignoreLayerNames)));
        renderImage.SetNativeSize();
        renderImage.Enabled = true;
    }
}
