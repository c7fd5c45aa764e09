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

    public override IEnumerator OnViewWillRemove(ViewRemoveContext viewRemoveContext)
    {
        yield return TextureHelper.WriteTexture(renderImage, [.. ignoreLayerNames]);
        renderImage.Color = ColorHelper.SetAlpha(renderImage.Color, 1);
    }

    public override IEnumerator OnViewDidAdd(ViewLoadContext viewLoadContext)
    {
        yield return Game.Tweens.Create().Alpha(renderImage, 0, second);
    }

    public override IEnumerator OnViewDidChange(ViewLoadContext viewLoadContext)
    {
        TextureHelper.RemoveTexture(renderImage);
        yield break;
    }

    public override IEnumerator OnViewBrokenOff(ViewLoadContext viewLoadContext)
    {
        yield return OnViewDidAdd(viewLoadContext);
        yield return OnViewDidChange(viewLoadContext);
    }
}
