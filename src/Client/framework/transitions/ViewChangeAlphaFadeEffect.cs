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

    /// <summary>The names of the layers that are left out of the screenshot.</summary>
    [FromScene] private List<string> ignoreLayerNames = [];

    /// <summary>The texture of the previous screenshot, kept to be reused for the next one.</summary>
    private Texture? spare;

    /// <summary>
    /// Whether the screenshot of the old screen contains no text. Then it looks empty to the player, and the large loading indicator is shown
    /// earlier.
    /// </summary>
    public bool IsScreenEmpty { get; private set; }

    public override IEnumerator OnViewWillRemove(ViewRemoveContext viewRemoveContext)
    {
        // Keeps the screenshot that was taken when the first view closed. A new one would show the views behind it for a moment.
        if (renderImage is { Enabled: true, Color.A: 1 }) yield break;
        HideScreenshot();
        IsScreenEmpty = !ViewService.Instance.GetViews<ViewService.ViewBase>().Any(static view => view.Object.GetAllBelow<Label>().Exists(IsSeen));
        yield return TextureHelper.WriteTexture(renderImage, [.. ignoreLayerNames], spare);
        renderImage.Color = ColorHelper.SetAlpha(renderImage.Color, 1);
    }

    public override IEnumerator OnViewDidAdd(ViewLoadContext viewLoadContext)
    {
        yield return Game.Tweens.Create().Alpha(renderImage, 0, second);
    }

    public override IEnumerator OnViewDidChange(ViewLoadContext viewLoadContext)
    {
        HideScreenshot();
        yield break;
    }

    public override IEnumerator OnViewBrokenOff(ViewLoadContext viewLoadContext)
    {
        yield return OnViewDidAdd(viewLoadContext);
        yield return OnViewDidChange(viewLoadContext);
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

    private void HideScreenshot()
    {
        if (renderImage.Texture is not { } texture) return;
        if (texture != spare) DisposeSpare();
        spare = texture;
        (renderImage.Texture, renderImage.Enabled) = (null, false);
    }
}
