using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Fades from the old screen to the new one: a screenshot of the old screen covers everything while views close and open, and then fades out.
/// </summary>
public sealed class ViewChangeAlphaFadeEffect : ViewChangeEffect
{
    /// <summary>Shows the screenshot of the old screen, in front of all views. Hidden between changes.</summary>
    [FromScene] private RawImage renderImage = null!;

    /// <summary>The duration of the fade, in seconds.</summary>
    [FromScene] private float second = 0.1f;

    /// <summary>
    /// The duration of a fade without a change of views, in seconds. It is longer, because no opening animation follows, and stories begin with a dark
    /// screen: a short fade would look like a cut.
    /// </summary>
    [FromScene] private float longSecond = 0.25f;

    /// <summary>The names of the layers that are left out of the screenshot.</summary>
    [FromScene] private List<string> ignoreLayerNames = [];

    /// <summary>The texture of the previous screenshot, kept to be reused for the next one.</summary>
    private Texture? spare;
    private Tween fade;

    /// <summary>The path of a view that the screenshot covers until it has closed. See <see cref="CoverUntilClosed"/>.</summary>
    private string? closing;

    /// <summary>
    /// Whether the screenshot of the old screen contains no text. Then it looks empty to the player, and the large loading indicator is shown
    /// earlier.
    /// </summary>
    public bool IsScreenEmpty { get; private set; }

    /// <summary>Whether the screenshot hides everything behind it. False as soon as it has begun to fade.</summary>
    public bool IsCovering => renderImage is { Enabled: true, Color.A: 1 };

    /// <summary>Takes the screenshot before the old views begin to close, so that the player never sees the empty screen that they leave behind.</summary>
    public override IEnumerator OnViewWillChange(ViewLoadContext viewLoadContext) => ViewService.Instance.Top is null ? Nothing() : Cover();

    /// <summary>Starts the fade and doesn't wait for its end, so that the new view's opening animation plays at the same time.</summary>
    public override IEnumerator OnViewDidAdd(ViewLoadContext viewLoadContext)
    {
        StartStep(Uncover(second));
        yield break;
    }

    public override IEnumerator OnViewDidChange(ViewLoadContext viewLoadContext)
    {
        yield return fade;
    }

    public override IEnumerator OnViewBrokenOff(ViewLoadContext viewLoadContext) => Uncover(second);

    /// <summary>Fades from the present screen to the next one, which <paramref name="show"/> shows at once.</summary>
    public IEnumerator FadeTo(Action show)
    {
        try
        {
            yield return Cover();
            show();
        }
        finally
        {
            StartStep(Uncover(longSecond));
        }
    }

    /// <summary>Covers the screen with its picture until a closing view is gone, and then fades to the views below it.</summary>
    public IEnumerator CoverUntilClosed(ViewService.ViewBase view)
    {
        closing = view.Path;
        return Cover();
    }

    /// <summary>Called when any view has closed, not only during a change.</summary>
    public override IEnumerator OnViewDidRemove(ViewRemoveContext viewRemoveContext)
    {
        if (viewRemoveContext.Path != closing) yield break;
        closing = null;
        StartStep(Uncover(longSecond));
    }

    /// <summary>
    /// Frees the texture that is kept for the next screenshot. Called before the loading screen opens, because the next view then needs the memory.
    /// </summary>
    public void DisposeSpare()
    {
        spare?.Dispose();
        spare = null;
    }

    protected override void OnDestroy() => DisposeSpare();

    private static bool IsSeen(Label words) => words.Text.Length > 0 && CanvasGroup.AlphaOf(words.Object) > 0;

    private IEnumerator Cover()
    {
        fade.Cancel();
        // Keeps an existing screenshot. A new one would show the views behind it for a moment.
        if (IsCovering) yield break;
        HideScreenshot();
        IsScreenEmpty = !ViewService.Instance.GetViews<ViewService.ViewBase>().Any(static view => view.Object.GetAllBelow<Label>().Exists(IsSeen));
        yield return TextureHelper.WriteTexture(renderImage, [.. ignoreLayerNames], spare);
        renderImage.Color = ColorHelper.SetAlpha(renderImage.Color, 1);
    }

    /// <summary>Touches stay locked during the fade, because the player still sees the old screen and would touch the new one.</summary>
    private IEnumerator Uncover(float seconds)
    {
        using var input = InputService.Instance.ScopeLock();
        yield return fade = Game.Tweens.Create().Alpha(renderImage, 0, seconds);
        // If another change has begun during the fade, its screenshot stays.
        if (renderImage.Color.A == 0) HideScreenshot();
    }

    private void HideScreenshot()
    {
        if (renderImage.Texture is not { } texture) return;
        if (texture != spare) DisposeSpare();
        spare = texture;
        (renderImage.Texture, renderImage.Enabled) = (null, false);
    }
}
