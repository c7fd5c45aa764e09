using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The old screen fades into the new one: a photograph of it covers everything while views go and come.</summary>
public sealed class ViewChangeAlphaFadeEffect : ViewChangeEffect
{
    /// <summary>The cover. It lies over all views and is hidden between changes.</summary>
    [FromScene] private RawImage renderImage = null!;

    /// <summary>How long the cover takes to fade.</summary>
    [FromScene] private float second = 0.1f;

    /// <summary>Layers that have no part in the photograph.</summary>
    [FromScene] private List<string> ignoreLayerNames = [];

    /// <summary>The last photograph, kept for the next one.</summary>
    private Texture? spare;

    /// <summary>Whether the old screen had left with all its words when it was photographed.</summary>
    public bool IsBare { get; private set; }

    public override IEnumerator OnViewWillRemove(ViewRemoveContext viewRemoveContext)
    {
        // The photograph of the first view that closes stays: those below it would flash up.
        if (renderImage is { Enabled: true, Color.A: 1 }) yield break;
        PutAside();
        IsBare = !ViewService.Instance.GetViews<ViewService.ViewBase>().Any(static view => view.Object.GetAllBelow<Label>().Exists(IsSeen));
        yield return TextureHelper.WriteTexture(renderImage, [.. ignoreLayerNames], spare);
        renderImage.Color = ColorHelper.SetAlpha(renderImage.Color, 1);
    }

    public override IEnumerator OnViewDidAdd(ViewLoadContext viewLoadContext)
    {
        yield return Game.Tweens.Create().Alpha(renderImage, 0, second);
    }

    public override IEnumerator OnViewDidChange(ViewLoadContext viewLoadContext)
    {
        PutAside();
        yield break;
    }

    public override IEnumerator OnViewBrokenOff(ViewLoadContext viewLoadContext)
    {
        yield return OnViewDidAdd(viewLoadContext);
        yield return OnViewDidChange(viewLoadContext);
    }

    /// <summary>Frees what is kept between changes: what lies behind a loading screen needs the memory.</summary>
    public void LetGo()
    {
        spare?.Dispose();
        spare = null;
    }

    protected override void OnDestroy() => LetGo();

    private static bool IsSeen(Label words) => words.Text.Length > 0 && CanvasGroup.AlphaOf(words.Object) > 0;

    private void PutAside()
    {
        if (renderImage.Texture is not { } texture) return;
        if (texture != spare) LetGo();
        spare = texture;
        (renderImage.Texture, renderImage.Enabled) = (null, false);
    }
}
