using System.Collections;

namespace Tivane;

/// <summary>Shows developers everything that the engine can display. There is a page for each kind of component.</summary>
public sealed class GalleryView : TivaneViewBase
{
    private const float CoverSeconds = 0.12f, UncoverSeconds = 0.3f;

    [FromScene] private List<GalleryTab> tabs = [];
    [FromScene] private SceneObject? place;

    /// <summary>Covers the page while it is replaced by another one.</summary>
    [FromScene] private CanvasGroup? curtain;

    private SceneObject? page;
    private Step? turning;
    private Tween fade;

    protected override void OnStart()
    {
        foreach (var tab in tabs)
        {
            tab.Toggle.OnValueChanged.Add(isOn => { if (isOn) Open(tab.Page); });
            if (tab.Toggle.IsOn) page = tab.Page.Create(place!);
        }
    }

    private void Open(Template next)
    {
        turning?.Stop();
        turning = StartStep(Turn(next));
    }

    private IEnumerator Turn(Template next)
    {
        curtain!.Object.Active = true;
        yield return Fade(1, CoverSeconds);
        page?.Destroy();
        page = next.Create(place!);
        yield return Fade(0, UncoverSeconds);
        curtain.Object.Active = false;
    }

    private Tween Fade(float to, float seconds)
    {
        fade.Cancel();
        return fade = Game.Tweens.Create().Alpha(curtain!, to, seconds);
    }

    public sealed class Context : TivaneViewContext;
}
