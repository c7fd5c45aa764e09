using System.Collections;

namespace Tivane;

/// <summary>
/// What lies behind focus screens, out of focus: a small photograph, taken when the first of them opens. A lens blurs it once, so that showing it
/// costs no more than any picture.
/// </summary>
public sealed class SoftBackground : Component
{
    private const float PhotoScale = 0.25f;

    [FromScene] private RawImage picture = null!;

    /// <summary>The object of the lens and of what it looks at. It is there only while it works.</summary>
    [FromScene] private SceneObject lens = null!;

    [FromScene] private RawImage photo = null!;
    [FromScene] private string ignoredLayers = "";
    private RenderTexture? taken;

    /// <summary>How far the picture covers what really lies there.</summary>
    public float Alpha { set => picture.Color = ColorHelper.SetAlpha(picture.Color, value); }

    /// <summary>Takes a photograph of the screen as it is and shows it, unless one is shown already.</summary>
    /// <param name="blurred">Where the lens draws what it sees.</param>
    public void Show(RenderTexture? blurred)
    {
        if (taken is not null || blurred is null) return;
        taken = Game.Display.Capture(Layers.Mask(ignoredLayers), PhotoScale);
        (photo.Texture, picture.Texture, picture.Enabled) = (taken.Texture, blurred.Texture, true);
        StartStep(Blur());
    }

    public void Hide()
    {
        taken?.Dispose();
        taken = null;
        (photo.Texture, picture.Enabled) = (null, false);
    }

    protected override void OnDestroy() => taken?.Dispose();

    private IEnumerator Blur()
    {
        lens.Active = true;
        yield return Wait.EndOfFrame;
        lens.Active = false;
    }
}
