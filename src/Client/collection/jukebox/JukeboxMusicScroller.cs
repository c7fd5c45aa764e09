using System.Numerics;

namespace Tivane;

/// <summary>
/// The jukebox's covers on an endless ring. Covers get smaller with their distance from the middle of the screen. The song in the frame in the middle
/// is selected.
/// </summary>
public sealed class JukeboxMusicScroller : ScrollerBase, IUpdate
{
    [FromScene] private JukeboxView jukeboxView = null!;

    /// <summary>
    /// Markers that define the size of a song's cover by its distance from the middle: full size up to controlPosition, smallest size from
    /// endPosition on. A cover between endPosition and startPosition keeps its size.
    /// </summary>
    [FromScene] private Transform startPosition = null!, controlPosition = null!, endPosition = null!;

    /// <summary>The frame in the middle. The song whose cover lies completely inside it is selected.</summary>
    [FromScene] private Transform centerPosition = null!;
    [FromScene] private float minScale = 1;
    [FromScene] private Vector2 Center = new(0.5f);
    private Vector3 start, control, end;

    protected override Vector2 defaultAnchor => Center;

    protected override Vector2 direction => Vector2.UnitX;

    protected override float contentPosition => Content.Position.X;

    public override void Initialize()
    {
        Update();
        base.Initialize();
        UpdateJacketScale();
        SetSelectedMusic();
    }

    /// <summary>Reads the markers' positions in every frame, because the markers may move when the window changes its size.</summary>
    public void Update() => (start, control, end) = (startPosition.WorldPosition, controlPosition.WorldPosition, endPosition.WorldPosition);

    /// <summary>Scrolls a cover to the middle, by the shorter way round. If the cover is already there, its song is opened.</summary>
    /// <param name="isMoveonly">Whether to scroll only. The song is not opened then.</param>
    public void ClickJacketSelect(JukeboxMusicObject jukeboxMusicObject, bool isMoveonly)
    {
        if (!IsInFrame(jukeboxMusicObject.Transform)) OnClickContent(jukeboxMusicObject.Index);
        else if (!isMoveonly) jukeboxView.TransitionMusicPlayView(jukeboxMusicObject.Index);
    }

    /// <summary>Moves a cover to the middle without animation. Used while the ring is invisible.</summary>
    public void Show(JukeboxMusicObject jukeboxMusicObject)
    {
        // Positive numbers scroll back.
        ScrollSelectMoment(selectedIndex - jukeboxMusicObject.Index);
        OnScroll();
        SetSelectedMusic();
    }

    protected override void OnScroll()
    {
        MoveCellsRound();
        UpdateJacketScale();
    }

    protected override void OnEndScroll()
    {
        UpdateJacketScale();
        SetSelectedMusic();
    }

    private void UpdateJacketScale()
    {
        foreach (var cell in defaultContentList)
        {
            // World coordinates start in the middle of the screen.
            var distance = MathF.Abs(cell.WorldPosition.X);
            if (distance <= MathF.Abs(start.X) && distance >= MathF.Abs(end.X)) continue;
            var share = end.X == MathF.Abs(control.X) ? 0 : Math.Clamp((distance - end.X) / (MathF.Abs(control.X) - end.X), 0, 1);
            cell.Scale = new(new Vector2(MathF.Max(share, minScale)), 0);
        }
    }

    private void SetSelectedMusic()
    {
        if (defaultContentList.Find(IsInFrame) is { } cell && cell.Object.Get<JukeboxMusicObject>() is { } jacket)
            jukeboxView.UpdateMusicDetailText(jacket.Title, jacket.Singer);
    }

    private bool IsInFrame(Transform cell) => MathF.Abs(cell.WorldPosition.X - centerPosition.WorldPosition.X) + cell.Size.X / 2 <= centerPosition.Size.X / 2;
}
