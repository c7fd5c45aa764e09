using System.Numerics;

namespace Tivane;

/// <summary>An object pool of notes, with the order of the active notes on each lane.</summary>
public abstract class NotesObjPoolBase
{
    protected const int MaxLanes = 4;

    private readonly int[] linesTopIndex = [-1, -1, -1, -1];
    private int poolTail;

    public sealed class LineNotesAtom
    {
        /// <summary>The active notes of the lane, the earliest first.</summary>
        public List<NotesObjBase> NotesList { get; } = new(64);
    }

    /// <summary>The active notes of each lane.</summary>
    public LineNotesAtom[] LineNotes { get; } = [new(), new(), new(), new()];

    public int PoolMax => Notes.Length;

    protected NotesObjBase[] Notes { get; set; } = [];

    protected bool IsPaused { get; private set; }

    private int AliveNotes { get; set; }

    /// <summary>Starts an unused note of the pool on a lane. Returns its slot, or -1 if all notes are in use.</summary>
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

    /// <summary>Judges and moves all active notes, and reports the judgements.</summary>
    public abstract void Update(SoundGameSystem.KeyInfo[] keyInfos);

    /// <summary>
    /// Called when a touch has been compared with all notes. Only now the next note of each lane becomes the first one, so that a touch can't hit two
    /// notes of a lane.
    /// </summary>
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

    /// <summary>If both pools have a first note on a lane, only the earlier of the two can be hit by the current touch.</summary>
    public void CompareTopNode(NotesObjPoolBase other)
    {
        for (var lane = 0; lane < MaxLanes; lane++)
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
        // The removed note may not be the first of its lane, because a long note can be missed before that. Then the first one stays the first.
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
