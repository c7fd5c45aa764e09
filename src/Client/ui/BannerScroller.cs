using System.Collections;

namespace Tivane;

/// <summary>Pages that turn by themselves every few seconds, until their object is hidden.</summary>
public class BannerScroller : FlickScroller
{
    [FromScene] protected float autoScrollTime = 5;
    private float elapsedTime;
    private Step? autoScroll;

    public override void Initialize()
    {
        base.Initialize();
        autoScroll?.Stop();
        elapsedTime = 0;
        if (Object.IsActive) autoScroll = StartStep(AutoScroll());
    }

    /// <summary>Whoever touches them has time to look.</summary>
    public override void OnBeginDrag(PointerEvent pointer)
    {
        base.OnBeginDrag(pointer);
        elapsedTime = 0;
    }

    private IEnumerator AutoScroll()
    {
        while (true)
        {
            elapsedTime += Game.Time.Delta;
            if (elapsedTime > autoScrollTime)
            {
                ScrollNext();
                elapsedTime = 0;
            }
            yield return null;
        }
    }
}
