using System.Collections;

namespace Tivane;

/// <summary>A list of pages that scrolls to the next page every few seconds, from <see cref="Initialize"/> until its object is hidden.</summary>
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

    /// <summary>Restarts the time until the next automatic scroll, so that the player can read the page just touched.</summary>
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
