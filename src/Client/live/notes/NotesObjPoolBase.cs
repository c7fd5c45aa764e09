using System.Numerics;

namespace Tivane;

/// <summary>A fixed number of notes that are used again and again, and the order in which they lie on their lanes.</summary>
public abstract class NotesObjPoolBase
{
    protected const int LaneMost = 4;

    private readonly int[] linesTopIndex = [-1, -1, -1, -1];
    private int poolTail;

    public sealed class LineNotesAtom
    {
        /// <summary>The lane's notes, the earliest first.</summary>
        public List<NotesObjBase> NotesList { get; } = new(64);
    }

    /// <summary>By lane.</summary>
    public LineNotesAtom[] LineNotes { get; } = [new(), new(), new(), new()];

    public int PoolMax => Notes.Length;

    protected NotesObjBase[] Notes { get; set; } = [];

    protected bool IsPaused { get; private set; }

    private int AliveNotes { get; set; }

    /// <summary>Sends a free note on its way; its slot, or -1 when all are under way.</summary>
    public int PushPool(Transform start, Vector3 target, uint lane, long due, int tapLine)
    {
        for (var i = 0; i < PoolMax; i++)
        {
            var slot = (poolTail + i) % PoolMax;
            if (Notes[slot].IsAliveObj()) continue;
            Enter(slot, start, target, lane, due, tapLine);
            return slot;
        }
        return -1;
    }

    /// <summary>Moves and judges all notes, and reports what has come of it.</summary>
    public abstract void Update(SoundGameSystem.KeyInfo[] keyInfos);

    /// <summary>The notes that became the first of their lanes in this frame can be judged from the next one on.</summary>
    public void PostUpdate()
    {
        for (var slot = 0; slot < PoolMax; slot++)
        {
            var note = Notes[slot];
            if (!note.ReserveLineTop) continue;
            (note.LineTop, note.ReserveLineTop) = (true, false);
            linesTopIndex[note.LineIdx] = slot;
        }
    }

    /// <summary>Where both pools have a note at the head of a lane, only the earlier one can be judged in this frame.</summary>
    public void CompareTopNode(NotesObjPoolBase other)
    {
        for (var lane = 0; lane < LaneMost; lane++)
        {
            if (linesTopIndex[lane] < 0 || other.linesTopIndex[lane] < 0) continue;
            var own = Notes[linesTopIndex[lane]];
            var others = other.Notes[other.linesTopIndex[lane]];
            var later = own.LiveTimer > others.LiveTimer ? own : others;
            (later.LineTop, later.ReserveLineTop) = (false, true);
        }
    }

    public virtual void HideNotes(int idx)
    {
        if (!IsSlot(idx) || !Notes[idx].IsAliveObj()) return;
        var note = Notes[idx];
        var queue = LineNotes[note.LineIdx].NotesList;
        if (linesTopIndex[note.LineIdx] == idx) linesTopIndex[note.LineIdx] = -1;
        // A long note can run out of time before it is the first; then the first one stays what it is.
        var wasFirst = queue[0] == note;
        queue.Remove(note);
        if (wasFirst && queue.Count > 0) queue[0].ReserveLineTop = true;
        note.HideNotes();
        AliveNotes--;
    }

    public virtual void SetType(int idx, SoundGameSystem.NotesType type)
    {
        if (IsSlot(idx)) Notes[idx].SetType(type, idx);
    }

    public void Pause(bool sw) => IsPaused = sw;

    public bool GetAliveNotesPos(int idx, out Vector3 pos)
    {
        var isAlive = IsAlive(idx);
        pos = isAlive ? Notes[idx].GetPos() : default;
        return isAlive;
    }

    public float GetAliveNotesTime(int idx) => IsAlive(idx) ? Notes[idx].GetTime() : -1;

    public int GetAliveNotesLine(int idx) => IsAlive(idx) ? (int)Notes[idx].LineIdx : -1;

    public int GetAliveNotesNum() => AliveNotes;

    protected virtual void Enter(int slot, Transform start, Vector3 target, uint lane, long due, int tapLine)
    {
        var note = Notes[slot];
        note.Entry(start, target, lane, due, tapLine);
        poolTail = slot;
        AliveNotes++;
        var queue = LineNotes[lane].NotesList;
        if (queue.Count == 0)
        {
            note.LineTop = true;
            linesTopIndex[lane] = slot;
        }
        queue.Add(note);
    }

    protected bool IsSlot(int idx) => idx >= 0 && idx < PoolMax;

    private bool IsAlive(int idx) => IsSlot(idx) && Notes[idx].IsAliveObj();
}
