using System.Numerics;

namespace Tivane;

/// <summary>
/// A note that travels to its lane's button, counts down the time it has left, and judges itself against the touches while it is the first of
/// its lane. The same object serves one note after the other.
/// </summary>
public abstract class NotesObjBase
{
    private const int OrderInLayer = 1000;

    /// <summary>Where the line towards a note at the same time lies, and how long it is, for each lane between them.</summary>
    private const float TapLineStep = 2, TapLineHeight = 0.2f, TapLineLength = 4.5f;

    private Vector3 startPos;
    private Vector3 vecTargetPos;
    private SceneObject? tapLineObject;
    private float sendClapTime;
    private bool sendedClap;
    private long? stoppedAt;

    /// <summary>Seconds until the note reaches its button; negative once it has passed.</summary>
    public float LiveTimer => IsVisible ? (Due - (stoppedAt ?? System.NotesTime)) / 1000f : -1;

    public SoundGameSystem.NotesType NotesType { get; private set; }

    public uint LineIdx { get; private set; }

    /// <summary>The note is the first of its lane and may be judged in this frame.</summary>
    public bool LineTop { get; set; }

    /// <summary>The note becomes the first of its lane once this frame's notes have been judged.</summary>
    public bool ReserveLineTop { get; set; }

    /// <summary>What is seen of it.</summary>
    protected SceneObject Obj { get; private set; } = null!;

    protected Renderer? Picture { get; private set; }

    protected bool IsVisible { get; private set; }

    /// <summary>The moment of the song at which it reaches its button, in milliseconds.</summary>
    protected long Due { get; set; }

    /// <summary>The slot of its pool.</summary>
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

    /// <summary>Sends the note on its way.</summary>
    /// <param name="start">Where notes come from.</param>
    /// <param name="target">The lane's button.</param>
    /// <param name="lane">The lane's number.</param>
    /// <param name="due">The moment of the song at which it reaches the button, in milliseconds.</param>
    /// <param name="tapLine">How many lanes away the note before it is, if it comes at the same time.</param>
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

    /// <summary>Judges and moves; <see cref="SoundGameSystem.Result.None"/> where there is nothing to report.</summary>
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

    /// <summary>For the automatic player: when the note wants to be touched.</summary>
    public virtual float GetTime() => LiveTimer;

    public bool IsAliveObj() => IsVisible;

    public void SetType(SoundGameSystem.NotesType type, int objIndex)
    {
        ObjIndex = objIndex;
        NotesType = type;
        if (Picture is MeshRenderer mesh && SpriteOf(type) is { } sprite) mesh.Sprite = sprite;
    }

    protected virtual Sprite? SpriteOf(SoundGameSystem.NotesType type) => (int)type < System.NotesSprites3D.Count ? System.NotesSprites3D[(int)type] : null;

    /// <summary>Its time stands still from now on.</summary>
    protected void StopTimer() => stoppedAt = System.NotesTime;

    protected void MoveProc()
    {
        PlaceOnWay();
        if (NotesType != SoundGameSystem.NotesType.Clap || sendedClap || LiveTimer >= sendClapTime) return;
        sendedClap = true;
        System.EnableClap();
    }

    /// <summary>What the first touch of the note's lane makes of it; a miss once it is too late for any.</summary>
    /// <param name="keyInfos">The touches of this moment.</param>
    /// <param name="time">Seconds left.</param>
    /// <param name="longNotes">Also touches from before count.</param>
    /// <param name="releaseMode">Fingers that are lifted count instead.</param>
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
    /// Notes enter at 1.25 times their mean speed and slow evenly to 0.75 times it at the button. The place follows from the time left alone, so
    /// that it doesn't depend on how long the frames are.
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

/// <summary>A tap, a clap or a glissando.</summary>
public sealed class NotesObj : NotesObjBase;
