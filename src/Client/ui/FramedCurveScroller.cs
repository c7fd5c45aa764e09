using System.Collections;

namespace Tivane;

/// <summary>
/// A list whose cells lie on a curve, with a fixed frame around the middle cell that shows details of it. <see cref="HideSeconds"/> after the start
/// of a drag, these details are hidden, so that they don't cover the moving cells; <see cref="ShowSelected"/> shows them again when the list has
/// stopped.
/// </summary>
public abstract class FramedCurveScroller : BezierCurveScroller
{
    private const float HideSeconds = 0.3f;

    /// <summary>The content of the frame: the details of the selected cell.</summary>
    [FromScene] protected SceneObject selectedObject = null!;
    private Step? hiding;

    public override void OnBeginDrag(PointerEvent pointer)
    {
        base.OnBeginDrag(pointer);
        hiding?.Stop();
        hiding = StartStep(Hide());
    }

    /// <summary>Shows the frame's content again. Called when the list has stopped, possibly before the content was hidden at all.</summary>
    protected void ShowSelected()
    {
        hiding?.Stop();
        selectedObject.Active = defaultContentList.Count > 0;
    }

    /// <summary>Positions the cells on the curve and shows the separator lines: both lines of the selected cell, one of every other cell.</summary>
    protected virtual void UpdateContentsBar()
    {
        // The ends of the curve move when the window's aspect ratio changes.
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

/// <summary>A cell of a <see cref="FramedCurveScroller"/>, with a separator line above and one below it.</summary>
public abstract class CurveCell : Component
{
    [FromScene] private SceneObject upBar = null!, downBar = null!;

    public void ShowAllGrayBar() => upBar.Active = downBar.Active = true;

    public void ShowGrayBar(bool isDown) => (upBar.Active, downBar.Active) = (!isDown, isDown);
}
