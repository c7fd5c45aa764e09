using System.Collections;

namespace Tivane;

/// <summary>A logo of the splash screen. When it is fully visible, the player can skip it with a tap.</summary>
public sealed class SplashImage : Component
{
    [FromScene] private CanvasGroup canvas = null!;

    /// <summary>Seconds for this logo; 0 to use the times of the splash screen.</summary>
    [FromScene] private float logoFadeTime, logoDisplaySplashTime;

    private bool isSkip;
    private bool isClickState;

    public IEnumerator ShowSplash(float fadeTime, float displaySplashTime)
    {
        Object.Active = true;
        if (logoFadeTime <= 0) logoFadeTime = fadeTime;
        if (logoDisplaySplashTime <= 0) logoDisplaySplashTime = displaySplashTime;
        yield return Fade(1);
        isClickState = true;
        for (var shown = 0f; shown <= logoDisplaySplashTime && !isSkip; shown += Game.Time.Delta) yield return null;
        yield return Fade(0);
        Object.Active = false;
        canvas.Interactable = false;
    }

    private void OnSkipLogo()
    {
        if (isClickState) isSkip = true;
    }

    private Wait Fade(float alpha)
    {
        Game.Tweens.Create().Alpha(canvas, alpha, logoFadeTime);
        return Wait.Seconds(logoFadeTime);
    }
}
