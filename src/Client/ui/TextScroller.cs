using System.Collections;

namespace Tivane;

/// <summary>A line of text that slides to its end and back while it is wider than the room for it.</summary>
public sealed class TextScroller : Component
{
    /// <summary>The room that the line has.</summary>
    [FromScene] private Transform maskArea = null!;

    /// <summary>Shows the title as its text's one parameter.</summary>
    [FromScene] private StandardText musicTitle = null!;

    /// <summary>Makes the line as wide as its text.</summary>
    [FromScene] private ContentFitter fitter = null!;

    /// <summary>Gives the line its place at rest.</summary>
    [FromScene] private HorizontalGroup horizontalLayout = null!;

    /// <summary>Seconds for a slide, however long it is.</summary>
    [FromScene] private float speed = 3;

    /// <summary>Seconds before and after it.</summary>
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

    /// <summary>Hidden on its way, it begins anew.</summary>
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
        // What gives the line its width and place is switched on after this.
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
