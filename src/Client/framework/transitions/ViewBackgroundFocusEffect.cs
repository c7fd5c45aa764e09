using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Darkens and softens what lies behind a focus screen, from the moment it is opened. Of several, the one that came last is seen over the same
/// room as the first. The global menu stays bright: it lies over all this until a pop-up comes.
/// </summary>
[UpdateOrder(1)] // After the sorting service, whose numbers it follows.
public sealed class ViewBackgroundFocusEffect : ViewChangeEffect, ILateUpdate
{
    private const string TexturePath = "Tivane/Common/Material/DepthOfFieldTexture.renderTexture";
    private const float FocusAlpha = 152 / 255f;

    private static readonly Color night = Color.Parse("2B1A66");

    /// <summary>Of the focus screens that have been opened and not yet closed. A path can stand here twice.</summary>
    private readonly List<string> focusViewPaths = [];

    private readonly List<ViewService.ViewBase> focusViews = [];

    /// <summary>Changes to focus screens, until those are added.</summary>
    private readonly List<ViewLoadContext> changes = [];

    [FromScene] private Camera focusCamera = null!;

    /// <summary>The overlay.</summary>
    [FromScene] private RawImage renderImage = null!;

    [FromScene] private SoftBackground softBackground = null!;

    /// <summary>What the overlay and the soft background lie on.</summary>
    [FromScene] private Canvas canvas = null!;

    /// <summary>How many seconds each fade takes.</summary>
    [FromScene] private float speed = 0.2f;

    private Tween fade;

    /// <summary>The background is darkened for a view of which nothing is visible yet.</summary>
    public bool IsBare => focusViewPaths.Count > focusViews.Count(static view => view.Object.Scene.IsShown);

    public IEnumerator LoadTexture() =>
        AssetBundleService.Instance.LoadAssetAsync<RenderTexture>(TexturePath, texture => focusCamera.Target = texture);

    /// <summary>In a change, what the screen takes the place of stays behind it. Without that it would stand in the dark.</summary>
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
        // Where nothing is dark, nobody waits for it to become light.
        if (focusViewPaths.Count > 0 || !renderImage.Enabled) yield break;
        yield return FadeOutFocus();
        // Another may have opened meanwhile.
        if (focusViewPaths.Count > 0) yield break;
        TextureHelper.RemoveTexture(renderImage);
        softBackground.Hide();
    }

    public override IEnumerator OnViewBrokenOff(ViewLoadContext viewLoadContext)
    {
        changes.Remove(viewLoadContext);
        var path = viewLoadContext.Path;
        var opened = ViewService.Instance.GetViews<ViewService.ViewBase>().Count(view => view.Path == path);
        // What never became a view is never removed as one.
        if (focusViewPaths.Count(known => known == path) > opened) yield return OnViewWillRemove(new() { Path = path });
    }

    public IEnumerator FadeInFocus() => Fade(FocusAlpha);

    public IEnumerator FadeOutFocus() => Fade(0);

    /// <summary>Shows the overlay with this alpha.</summary>
    public void UpdateFocusDistance(float nowValue)
    {
        renderImage.Color = night.WithAlpha(nowValue);
        softBackground.Alpha = Math.Min(1, nowValue / FocusAlpha);
    }

    public void LateUpdate()
    {
        focusViews.RemoveAll(static view => view.IsDestroyed);
        // Of two with the same number, the one whose scene was opened first lies behind: that is always the overlay.
        var order = focusViews.Count > 0 ? focusViews[^1].Object.GetBelow<Canvas>(includeInactive: true)?.Order ?? 0 : int.MaxValue;
        if (canvas.Order != order) canvas.Order = order;
    }

    /// <summary>It grows dark while the screen loads.</summary>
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

    /// <summary>From where it is, so that one that turns back half-way doesn't jump.</summary>
    private IEnumerator Fade(float to)
    {
        fade.Cancel();
        if (renderImage.Color.A == to) yield break;
        yield return fade = Game.Tweens.Create().Value(renderImage.Color.A, to, speed).OnUpdate(UpdateFocusDistance);
    }
}
