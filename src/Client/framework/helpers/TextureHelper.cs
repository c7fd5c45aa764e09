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
    /// <param name="renderImage">What shows it.</param>
    /// <param name="ignoreLayerNames">What has no part in it.</param>
    /// <param name="spare">An earlier photograph that nobody shows any more. This one may take its place.</param>
    public static IEnumerator WriteTexture(RawImage renderImage, string[] ignoreLayerNames, Texture? spare = null)
    {
        RemoveTexture(renderImage);
        yield return Wait.EndOfFrame;
        // Another may have been taken in this frame.
        renderImage.Texture?.Dispose();
        renderImage.Texture = Game.Display.Capture(Layers.Mask(string.Join(' ', ignoreLayerNames)), spare: spare);
        renderImage.SetNativeSize();
        renderImage.Enabled = true;
    }
}
