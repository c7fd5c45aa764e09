using System.Numerics;

namespace Tivane;

/// <summary>
/// A note that moves along its lane to the lane's button. Touches can hit it only while it is the first note of its lane. The objects are pooled:
/// each is used for many notes. In the names LineIdx and LineTop, "Line" means the lane; a tap line joins two notes.
/// </summary>
public abstract class NotesObjBase
{
    private const int OrderInLayer = 1000;

    /// <summary>
    /// The line that joins two notes due at the same time: the x offset of its centre for each lane between them, its y position, and its least
    /// length. The square of the number of lanes is added to the length; with the width of NotePair.prefab, the line then reaches from note to note.
    /// </summary>
    private const float TapLineStep = 2, TapLineHeight = 0.2f, TapLineLength = 4.5f;

    private Vector3 startPos;
    private Vector3 vecTargetPos;
    private SceneObject? tapLineObject;
    private float sendClapTime;
    private bool sendedClap;
    private long? stoppedAt;

    /// <summary>Seconds until the note reaches its lane's button; negative when it is overdue.</summary>
    public float LiveTimer => IsVisible ? (Due - (stoppedAt ?? System.NotesTime)) / 1000f : -1;

    public SoundGameSystem.NotesType NotesType { get; private set; }

    public uint LineIdx { get; private set; }

    /// <summary>Whether the note is the first of its lane, so that touches can hit it.</summary>
    public bool LineTop { get; set; }

    /// <summary>Whether the note will be the first of its lane for the next touch. The current touch can't hit it yet.</summary>
    public bool ReserveLineTop { get; set; }

    /// <summary>The object that displays the note.</summary>
    protected SceneObject Obj { get; private set; } = null!;

    protected Renderer? Picture { get; private set; }

    protected bool IsVisible { get; private set; }

    /// <summary>Time of the song at which the note reaches its lane's button, in milliseconds.</summary>
    protected long Due { get; set; }

    /// <summary>Index of the note's slot in its pool.</summary>
    protected int ObjIndex { get; private set; }

    protected static SoundGameSystem System => SoundGameSystem.Instance;

    public void Initialize(SceneObject parent, Template template, Template? tapLine)
    {
        Obj = template.Create(parent);
        Picture = Prepare(Obj, OrderInLayer);
        if (tapLine is null) return;
        tapLineObject = tapLine.Create(Obj);
        Prepare(tapLineObject, OrderInLayer - 1);
    }

    /// <summary>Starts a note on a lane, with this object.</summary>
    /// <param name="start">Start position of all notes; the x coordinate is taken from the target.</param>
    /// <param name="target">Position of the lane's button.</param>
    /// <param name="due">Time of the song at which the note reaches the button, in milliseconds.</param>
    /// <param name="tapLine">Distance to the previous note, in lanes, if both are due at the same time: a line joins them. Else 0.</param>
    public virtual void Entry(Transform start, Vector3 target, uint lane, long due, int tapLine)
    {
        vecTargetPos = target;
        startPos = start.LocalPosition with { X = target.X };
        (Due, stoppedAt, LineIdx, IsVisible) = (due, null, lane, true);
        (LineTop, ReserveLineTop) = (false, false);
        (sendedClap, sendClapTime) = (false, SoundGamePlayer.Instance.TargetHitTime * 0.5f);
        PlaceOnWay();
        if (tapLineObject is { } line)
        {
            line.Active = tapLine != 0;
            line.Transform.LocalPosition = new(TapLineStep * tapLine, TapLineHeight, 0);
            line.Transform.Scale = line.Transform.Scale with { X = tapLine * tapLine + TapLineLength };
        }
        if (Picture is { } picture) picture.Enabled = true;
    }

    /// <summary>
    /// Judges the note by the current touches and moves it. Returns <see cref="SoundGameSystem.Result.None"/> if there is no judgement yet.
    /// </summary>
    public virtual SoundGameSystem.Result Move(SoundGameSystem.KeyInfo[] keyInfos)
    {
        if (!IsVisible) return SoundGameSystem.Result.None;
        var result = LineTop && LiveTimer <= System.EnablePressTime ? MoveResultProc(keyInfos, LiveTimer, longNotes: false, releaseMode: false)
            : SoundGameSystem.Result.None;
        MoveProc();
        return result;
    }

    public void DisableTapLine()
    {
        if (tapLineObject is { } line) line.Active = false;
    }

    public virtual void HideNotes()
    {
        if (!IsVisible) return;
        (IsVisible, LineTop, ReserveLineTop) = (false, false, false);
        if (Picture is { } picture) picture.Enabled = false;
        DisableTapLine();
        SoundGamePlayer.Instance.AddNotesClear();
    }

    public Vector3 GetPos() => Obj.Transform.LocalPosition;

    /// <summary>For automatic play: seconds until the note is due. Long notes return a different value.</summary>
    public virtual float GetTime() => LiveTimer;

    public bool IsAliveObj() => IsVisible;

    public void SetType(SoundGameSystem.NotesType type, int objIndex)
    {
        ObjIndex = objIndex;
        NotesType = type;
        if (Picture is MeshRenderer mesh && SpriteOf(type) is { } sprite) mesh.Sprite = sprite;
    }

    protected virtual Sprite? SpriteOf(SoundGameSystem.NotesType type) => (int)type < System.NotesSprites3D.Count ? System.NotesSprites3D[(int)type] : null;

    /// <summary>Stops <see cref="LiveTimer"/> at its present value.</summary>
    protected void StopTimer() => stoppedAt = System.NotesTime;

    protected void MoveProc()
    {
        PlaceOnWay();
        if (NotesType != SoundGameSystem.NotesType.Clap || sendedClap || LiveTimer >= sendClapTime) return;
        sendedClap = true;
        System.EnableClap();
    }

    /// <summary>Returns the judgement of the first touch on the note's lane. Without one, the note is missed once it is overdue.</summary>
    /// <param name="time">Seconds until the note is due.</param>
    /// <param name="longNotes">Whether touches that began earlier count too, not only new ones.</param>
    /// <param name="releaseMode">Whether lifting a finger is judged instead of touching the lane.</param>
    protected SoundGameSystem.Result MoveResultProc(SoundGameSystem.KeyInfo[] keyInfos, float time, bool longNotes, bool releaseMode)
    {
        if (!LineTop) return SoundGameSystem.Result.None;
        foreach (var key in keyInfos)
        {
            if (!longNotes && !key.Trigger) continue;
            if ((releaseMode ? key.Release : key.Press) == LineIdx) return System.GetResult(time);
        }
        return time < System.ThresholdMissTime ? SoundGameSystem.Result.Miss : SoundGameSystem.Result.None;
    }

    /// <summary>
    /// Moves the note to its place on the lane. Its speed falls evenly from 1.25 times the average at the start to 0.75 times at the button. The
    /// place depends only on the remaining time, so that the frame rate doesn't influence it.
    /// </summary>
    protected void PlaceOnWay()
    {
        var left = (float)((Due - System.ShownTime) / 1000) / SoundGamePlayer.Instance.TargetHitTime;
        var way = left > 1 ? 1 - left : 1 - 0.75f * left - 0.25f * left * left;
        Obj.Transform.LocalPosition = Vector3.Lerp(startPos, vecTargetPos, way);
    }

    protected static Renderer? Prepare(SceneObject shown, int order)
    {
        if (shown.Get<Renderer>() is not { } renderer) return null;
        renderer.Order = order;
        return renderer;
    }
}

/// <summary>A note that is hit once: a tap, a clap or a glissando.</summary>
public sealed class NotesObj : NotesObjBase;
