using System.Collections;

namespace Tivane;

/// <summary>Shows screenshots in a <see cref="RawImage"/>, which keeps the texture until the next screenshot replaces it.</summary>
public static class TextureHelper
{
    /// <summary>Hides the image and disposes its texture.</summary>
    public static void RemoveTexture(RawImage renderImage)
    {
        renderImage.Texture?.Dispose();
        renderImage.Texture = null;
        renderImage.Enabled = false;
    }

    /// <summary>Takes a screenshot at the end of this frame, without the given layers, and shows it.</summary>
    /// <param name="renderImage">The image that shows the screenshot.</param>
    /// <param name="ignoreLayerNames">The names of the layers that are left out of the screenshot.</param>
    /// <param name="spare">An earlier screenshot that is no longer shown. Its texture may be reused.</param>
    public static IEnumerator WriteTexture(RawImage renderImage, string[] ignoreLayerNames, Texture? spare = null)
    {
        RemoveTexture(renderImage);
        yield return Wait.EndOfFrame;
        // Another call may have shown a screenshot here since the wait began.
        renderImage.Texture?.Dispose();
        renderImage.Texture = Game.Display.Capture(Layers.Mask(string.Join(' ', ignoreLayerNames)), spare: spare);
        renderImage.SetNativeSize();
        renderImage.Enabled = true;
    }
}
