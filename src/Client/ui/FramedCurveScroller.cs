using System.Collections;

namespace Tivane;

/// <summary>
/// Cells on a curve of which the one in the middle lies in a frame. A longer drag hides what the frame shows of it, to make room for those that
/// pass; <see cref="ShowSelected"/> brings it back.
/// </summary>
public abstract class FramedCurveScroller : BezierCurveScroller
{
    private const float HideSeconds = 0.3f;

    /// <summary>The frame's content.</summary>
    [FromScene] protected SceneObject selectedObject = null!;
    private Step? hiding;

    public override void OnBeginDrag(PointerEvent pointer)
    {
        base.OnBeginDrag(pointer);
        hiding?.Stop();
        hiding = StartStep(Hide());
    }

    /// <summary>For when the list has come to rest, which may be sooner than the frame would be cleared.</summary>
    protected void ShowSelected()
    {
        hiding?.Stop();
        selectedObject.Active = defaultContentList.Count > 0;
    }

    /// <summary>Bends the cells, and has lines between them: two around the one in the middle.</summary>
    protected virtual void UpdateContentsBar()
    {
        // The window may have got another shape.
        SetBezierPosition();
        UpdateContentsPosition();
        for (var i = 0; i < defaultContentList.Count; i++)
        {
            var cell = defaultContentList[i].Object.Get<CurveCell>()!;
            if (i == selectedIndex) cell.ShowAllGrayBar();
            else cell.ShowGrayBar(isDown: defaultContentList[i].WorldPosition.Y < 0);
        }
    }

    private IEnumerator Hide()
    {
        yield return Wait.Seconds(HideSeconds);
        selectedObject.Active = false;
        UpdateContentsBar();
    }
}

/// <summary>A cell of such a list, with the lines above and below it.</summary>
public abstract class CurveCell : Component
{
    [FromScene] private SceneObject upBar = null!, downBar = null!;

    public void ShowAllGrayBar() => upBar.Active = downBar.Active = true;

    public void ShowGrayBar(bool isDown) => (upBar.Active, downBar.Active) = (!isDown, isDown);
}
