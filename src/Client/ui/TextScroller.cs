using System.Collections;

namespace Tivane;

/// <summary>A marquee: a line of text that scrolls to its end and starts again, if it is wider than its visible area.</summary>
public sealed class TextScroller : Component
{
    /// <summary>The visible area of the line.</summary>
    [FromScene] private Transform maskArea = null!;

    /// <summary>The label. Its text has one parameter, which is the title.</summary>
    [FromScene] private StandardText musicTitle = null!;

    /// <summary>Makes the label as wide as its text.</summary>
    [FromScene] private ContentFitter fitter = null!;

    /// <summary>Puts the label back at its start position when its layout is rebuilt.</summary>
    [FromScene] private HorizontalGroup horizontalLayout = null!;

    /// <summary>Duration of a scroll in seconds, whatever its length.</summary>
    [FromScene] private float speed = 3;

    /// <summary>Pause before and after each scroll, in seconds.</summary>
    [FromScene] private float waitTime = 2;

    private Step? marqueeStep;

    public StandardText MusicTitle { get => musicTitle; set => musicTitle = value; }

    private bool IsTooLong => maskArea.Size.X < musicTitle.Transform.Size.X;

    public void SetText(string title)
    {
        musicTitle.SetTextParams(title);
        marqueeStep?.Stop();
        PutInPlace();
        if (IsActive && IsTooLong) marqueeStep = StartStep(Slide());
    }

    /// <summary>Hiding the object stops the scroll, so it starts again from the beginning when the object is shown.</summary>
    protected override void OnEnable()
    {
        marqueeStep?.Stop();
        marqueeStep = StartStep(Begin());
    }

    private void PutInPlace()
    {
        Game.Layout.Rebuild(fitter.Object);
        Game.Layout.Rebuild(horizontalLayout.Object);
    }

    private IEnumerator Begin()
    {
        // Waits a frame, as the components that set the width and position of the label are enabled after this one.
        yield return null;
        PutInPlace();
        if (IsTooLong) yield return Slide();
    }

    private IEnumerator Slide()
    {
        var line = musicTitle.Transform;
        while (true)
        {
            yield return Wait.Seconds(waitTime);
            var tween = Game.Tweens.Create().MoveLocalX(line, line.LocalPosition.X - (line.Size.X - maskArea.Size.X), speed);
            try
            {
                yield return tween;
            }
            finally
            {
                tween.Cancel();
            }
            yield return Wait.Seconds(waitTime);
            PutInPlace();
        }
    }
}
