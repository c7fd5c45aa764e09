using System.Numerics;

namespace Tivane;

/// <summary>Endless list of songs on a curve. The song in the middle is selected.</summary>
public sealed class SongWheel : BezierCurveScroller
{
    /// <summary>
    /// Distance from the middle at which songs begin to fade, and the distance over which they become invisible. Both are in rows of the list.
    /// </summary>
    private const float FadeStart = 1.6f, FadeLength = 1.3f;

    private readonly List<Toggle> marks = [];
    private readonly List<CanvasGroup> looks = [];

    [FromScene] private Template? row;
    [FromScene] private List<SampleSong> songs = [];

    [FromScene] public SceneEvent<SampleSong> OnChosen { get; } = new();

    protected override Vector2 defaultAnchor => new(0.5f);

    protected override Vector2 direction => -Vector2.UnitY;

    protected override float contentPosition => Content.Position.Y;

    public override void Initialize()
    {
        base.Initialize();
        Bend();
        OnEndScroll();
    }

    protected override void OnStart()
    {
        for (var i = 0; i < songs.Count; i++)
        {
            var index = i;
            var mark = row!.Create<SongRow>(Content.Object, row => row.Song = songs[index]).Get<Toggle>()!;
            mark.Group = Content.Object.Get<ToggleGroup>();
            mark.OnValueChanged.Add(isOn => { if (isOn) OnClickContent(index); });
            marks.Add(mark);
            looks.Add(mark.Get<CanvasGroup>()!);
        }
        Initialize();
    }

    protected override void OnScroll()
    {
        MoveCellsRound();
        Bend();
    }

    protected override void OnEndScroll()
    {
        marks[selectedIndex].IsOn = true;
        OnChosen.Invoke(songs[selectedIndex]);
    }

    private void Bend()
    {
        // The size of the window may have changed, and with it the curve.
        SetBezierPosition();
        UpdateContentsPosition();
        for (var i = 0; i < looks.Count; i++)
        {
            var away = MathF.Abs(looks[i].Transform.Position.Y + contentPosition) / contentSpace;
            looks[i].Alpha = Math.Clamp(1 - (away - FadeStart) / FadeLength, 0, 1);
        }
    }
}
