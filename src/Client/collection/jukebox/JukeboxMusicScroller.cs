using System.Numerics;

namespace Tivane;

/// <summary>
/// The jukebox's jackets in a ring without an end. They are as large as their distance from the middle of the screen allows, and the one in the
/// frame there can be played.
/// </summary>
public sealed class JukeboxMusicScroller : ScrollerBase, IUpdate
{
    [FromScene] private JukeboxView jukeboxView = null!;

    /// <summary>A jacket is whole as near as the control point, and smallest from the end on. Those between end and start keep their size.</summary>
    [FromScene] private Transform startPosition = null!, controlPosition = null!, endPosition = null!;

    /// <summary>The frame: a jacket that lies wholly inside is the one in the middle.</summary>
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

    /// <summary>The markers may move with the screen.</summary>
    public void Update() => (start, control, end) = (startPosition.WorldPosition, controlPosition.WorldPosition, endPosition.WorldPosition);

    /// <summary>Brings a jacket to the middle, by the shorter way round; one that is there already is opened.</summary>
    /// <param name="isMoveonly">Nothing is opened.</param>
    public void ClickJacketSelect(JukeboxMusicObject jukeboxMusicObject, bool isMoveonly)
    {
        if (!IsInFrame(jukeboxMusicObject.Transform)) OnClickContent(jukeboxMusicObject.Index);
        else if (!isMoveonly) jukeboxView.TransitionMusicPlayView(jukeboxMusicObject.Index);
    }

    /// <summary>The same at once, for a ring that nobody sees.</summary>
    public void Show(JukeboxMusicObject jukeboxMusicObject)
    {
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
            var way = MathF.Abs(cell.WorldPosition.X);
            if (way <= MathF.Abs(start.X) && way >= MathF.Abs(end.X)) continue;
            var share = end.X == MathF.Abs(control.X) ? 0 : Math.Clamp((way - end.X) / (MathF.Abs(control.X) - end.X), 0, 1);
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
