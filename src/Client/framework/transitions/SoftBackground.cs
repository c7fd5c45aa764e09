using System.Collections;

namespace Tivane;

/// <summary>
/// The blurred background behind views with the transition <see cref="TransitionType.BackgroundFocus"/>: a small screenshot, taken when the first of
/// them opens. It is blurred only once, so that drawing it costs no more than any other image.
/// </summary>
public sealed class SoftBackground : Component
{
    private const float PhotoScale = 0.25f;

    /// <summary>Shows the blurred screenshot behind the views.</summary>
    [FromScene] private RawImage picture = null!;

    /// <summary>The camera object that renders the blurred screenshot. It is active only for the frame in which it does so.</summary>
    [FromScene] private SceneObject lens = null!;

    /// <summary>The sharp screenshot. Only the camera of <see cref="lens"/> draws it, with a material that blurs it.</summary>
    [FromScene] private RawImage photo = null!;
    [FromScene] private string ignoredLayers = "";
    private RenderTexture? taken;

    /// <summary>The opacity of the blurred image, from 0 to 1. At 1 it hides the real background.</summary>
    public float Alpha { set => picture.Color = ColorHelper.SetAlpha(picture.Color, value); }

    /// <summary>Takes a screenshot and shows it blurred, unless there is one already.</summary>
    /// <param name="blurred">The texture into which the blurred image is rendered. Null before it has been loaded; then nothing is shown.</param>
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
