using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Darkens and blurs everything behind a view with <see cref="TransitionType.BackgroundFocus"/>, from the moment the view begins to open. When
/// several such views are open, only the newest is visible, over the same background. The global menu stays bright, because it is drawn above this
/// effect.
/// </summary>
[UpdateOrder(1)] // Updates after SortingService, because it uses the drawing order that SortingService sets.
public sealed class ViewBackgroundFocusEffect : ViewChangeEffect, ILateUpdate
{
    private const string TexturePath = "Tivane/Common/Material/DepthOfFieldTexture.renderTexture";
    private const float FocusAlpha = 152 / 255f;

    private static readonly Color night = Color.Parse("2B1A66");

    /// <summary>
    /// The scene paths of all views behind which the background is dark, from the beginning of their opening until they close. A path can occur
    /// twice.
    /// </summary>
    private readonly List<string> focusViewPaths = [];

    private readonly List<ViewService.ViewBase> focusViews = [];

    /// <summary>Changes of views that have begun, but whose new view hasn't been added yet.</summary>
    private readonly List<ViewLoadContext> changes = [];

    /// <summary>The camera that blurs the screenshot of <see cref="softBackground"/>. Its target is the texture with the result.</summary>
    [FromScene] private Camera focusCamera = null!;

    /// <summary>The dark overlay over the background.</summary>
    [FromScene] private RawImage renderImage = null!;

    [FromScene] private SoftBackground softBackground = null!;

    /// <summary>The canvas that contains the dark overlay and the blurred background.</summary>
    [FromScene] private Canvas canvas = null!;

    /// <summary>The duration of each fade, in seconds.</summary>
    [FromScene] private float speed = 0.2f;

    private Tween fade;

    /// <summary>Whether the background is already dark for a view that isn't visible yet.</summary>
    public bool IsScreenEmpty => focusViewPaths.Count > focusViews.Count(static view => view.Object.Scene.IsShown);

    public IEnumerator LoadTexture() =>
        AssetBundleService.Instance.LoadAssetAsync<RenderTexture>(TexturePath, texture => focusCamera.Target = texture);

    /// <summary>
    /// Darkens the background before the old views close, because the blurred background is a screenshot of them. Otherwise there would be only
    /// darkness behind the new view.
    /// </summary>
    public override IEnumerator OnViewWillChange(ViewLoadContext viewLoadContext)
    {
        changes.Add(viewLoadContext);
        Darken(viewLoadContext.Path);
        yield break;
    }

    public override IEnumerator OnViewWillAdd(ViewLoadContext viewLoadContext)
    {
        if (!changes.Remove(viewLoadContext)) Darken(viewLoadContext.Path);
        yield break;
    }

    public override IEnumerator OnViewDidLoad(ViewLoadContext viewLoadContext)
    {
        if (!focusViewPaths.Contains(viewLoadContext.Path)) yield break;
        focusViews.Add(ViewService.Instance.GetViews<ViewService.ViewBase>().Last(view => view.Path == viewLoadContext.Path));
        yield return fade;
    }

    public override IEnumerator OnViewWillRemove(ViewRemoveContext viewRemoveContext)
    {
        focusViewPaths.Remove(viewRemoveContext.Path);
        // There is no fade while other views still need the dark background, or when it isn't dark.
        if (focusViewPaths.Count > 0 || !renderImage.Enabled) yield break;
        // Behind a screenshot or the loading screen nobody sees the fade.
        if (!ViewChangeEffectService.Instance.IsCovering) yield return FadeOutFocus();
        // The background stays dark if another view that needs it has been opened during the fade.
        if (focusViewPaths.Count > 0) yield break;
        TextureHelper.RemoveTexture(renderImage);
        softBackground.Hide();
    }

    public override IEnumerator OnViewBrokenOff(ViewLoadContext viewLoadContext)
    {
        changes.Remove(viewLoadContext);
        var path = viewLoadContext.Path;
        var opened = ViewService.Instance.GetViews<ViewService.ViewBase>().Count(view => view.Path == path);
        // A view that failed to open is never closed either, so its dark background is removed here.
        if (focusViewPaths.Count(known => known == path) > opened) yield return OnViewWillRemove(new() { Path = path });
    }

    public IEnumerator FadeInFocus() => Fade(FocusAlpha);

    public IEnumerator FadeOutFocus() => Fade(0);

    /// <summary>Sets the opacity of the dark overlay. The blurred background fades together with it.</summary>
    public void UpdateFocusDistance(float nowValue)
    {
        renderImage.Color = night.WithAlpha(nowValue);
        softBackground.Alpha = Math.Min(1, nowValue / FocusAlpha);
    }

    public void LateUpdate()
    {
        focusViews.RemoveAll(static view => view.IsDestroyed);
        // Places the dark overlay directly behind the newest view that needs it, by giving both canvases the same order. Of two canvases with the
        // same order, the one whose scene was opened first is drawn first, and that is always the overlay.
        var order = focusViews.Count > 0 ? focusViews[^1].Object.GetBelow<Canvas>(includeInactive: true)?.Order ?? 0 : int.MaxValue;
        if (canvas.Order != order) canvas.Order = order;
    }

    /// <summary>Starts to darken and blur the background. The new view is still loading meanwhile.</summary>
    private void Darken(string path)
    {
        focusViewPaths.Add(path);
        if (!renderImage.Enabled)
        {
            renderImage.Enabled = true;
            renderImage.Transform.Size = new(ScreenHelper.ScreenWidthBase, ScreenHelper.ScreenHeightMax);
            UpdateFocusDistance(0);
        }
        softBackground.Show(focusCamera.Target);
        StartStep(FadeInFocus());
    }

    /// <summary>Fades the overlay from its current opacity, so that it doesn't jump when the direction changes halfway.</summary>
    private IEnumerator Fade(float to)
    {
        fade.Cancel();
        if (renderImage.Color.A == to) yield break;
        yield return fade = Game.Tweens.Create().Value(renderImage.Color.A, to, speed).OnUpdate(UpdateFocusDistance);
    }
}
