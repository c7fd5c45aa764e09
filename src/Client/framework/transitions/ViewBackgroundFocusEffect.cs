using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Darkens and softens what lies behind a focus screen, for as long as one is open. It lies directly behind the newest of them.
/// </summary>
[UpdateOrder(1)] // After the sorting service, whose numbers it follows.
public sealed class ViewBackgroundFocusEffect : ViewChangeEffect, ILateUpdate
{
    private const string TexturePath = "Tivane/Common/Material/DepthOfFieldTexture.renderTexture";
    private const float FocusAlpha = 152 / 255f;

    /// <summary>Of the focus screens that have been opened and not yet closed. A path can stand here twice.</summary>
    private readonly List<string> focusViewPaths = [];

    private readonly List<ViewService.ViewBase> focusViews = [];

    [FromScene] private Camera focusCamera = null!;

    /// <summary>The overlay.</summary>
    [FromScene] private RawImage renderImage = null!;

    [FromScene] private SoftBackground softBackground = null!;

    /// <summary>What the overlay and the soft background lie on.</summary>
    [FromScene] private Canvas canvas = null!;

    /// <summary>How many seconds each fade takes.</summary>
    [FromScene] private float speed = 0.2f;

    public IEnumerator LoadTexture() =>
        AssetBundleService.Instance.LoadAssetAsync<RenderTexture>(TexturePath, texture => focusCamera.Target = texture);

    public override IEnumerator OnViewWillAdd(ViewLoadContext viewLoadContext)
    {
        softBackground.Add(focusCamera.Target);
        focusViewPaths.Add(viewLoadContext.Path);
        renderImage.Enabled = true;
        UpdateFocusDistance(1);
        renderImage.Transform.Size = new(ScreenHelper.ScreenWidthBase, ScreenHelper.ScreenHeightMax);
        canvas.Order = int.MaxValue;
        yield break;
    }

    public override IEnumerator OnViewDidLoad(ViewLoadContext viewLoadContext)
    {
        if (!focusViewPaths.Contains(viewLoadContext.Path)) yield break;
        focusViews.Add(ViewService.Instance.GetViews<ViewService.ViewBase>().Last(view => view.Path == viewLoadContext.Path));
        yield return FadeInFocus();
    }

    public override IEnumerator OnViewWillRemove(ViewRemoveContext viewRemoveContext)
    {
        var index = focusViewPaths.IndexOf(viewRemoveContext.Path);
        if (index >= 0) focusViewPaths.RemoveAt(index);
        // Where nothing is dark, nobody waits for it to become light.
        if (focusViewPaths.Count == 0 && renderImage.Enabled)
        {
            yield return FadeOutFocus();
            // Another may have opened meanwhile.
            if (focusViewPaths.Count == 0) TextureHelper.RemoveTexture(renderImage);
        }
        if (index >= 0) softBackground.RemoveAt(index);
    }

    public override IEnumerator OnViewBrokenOff(ViewLoadContext viewLoadContext)
    {
        var path = viewLoadContext.Path;
        var opened = ViewService.Instance.GetViews<ViewService.ViewBase>().Count(view => view.Path == path);
        // What never became a view is never removed as one.
        if (focusViewPaths.Count(known => known == path) > opened) yield return OnViewWillRemove(new() { Path = path });
        else if (renderImage.Color.A == 1) yield return FadeInFocus();
    }

    public IEnumerator FadeInFocus() => Fade(0, FocusAlpha);

    public IEnumerator FadeOutFocus() => Fade(FocusAlpha, 0);

    /// <summary>Shows the overlay black with this alpha.</summary>
    public void UpdateFocusDistance(float nowValue)
    {
        renderImage.Color = Color.Black.WithAlpha(nowValue);
        softBackground.Alpha = Math.Min(1, nowValue / FocusAlpha);
    }

    public void LateUpdate()
    {
        focusViews.RemoveAll(static view => view.IsDestroyed);
        // Of two with the same number, the one whose scene was opened first lies behind: that is always the overlay.
        if (focusViews.Count > 0 && focusViews.Count == focusViewPaths.Count)
            canvas.Order = focusViews[^1].Object.GetBelow<Canvas>(includeInactive: true)?.Order ?? 0;
    }

    private IEnumerator Fade(float from, float to)
    {
        yield return Game.Tweens.Create().Value(from, to, speed).OnUpdate(UpdateFocusDistance);
    }
}
