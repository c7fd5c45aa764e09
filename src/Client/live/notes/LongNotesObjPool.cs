/*
 * Runs the long notes of a live as pairs: Notes holds the heads and notesTailPool the tails, and
 * one slot number addresses both. InitializeLongNotes must fill the arrays first; PushPool then
 * starts a pair through Enter, and SetAliveTime gives the tail its length. Each Update judges the
 * head and then the tail of a slot and reports the results. HideNotes ends both, after which the
 * slot can be reused.
 */
using System.Numerics;

namespace Tivane;

/// <summary>The object pool of the long notes. Each slot has a head and a tail.</summary>
public sealed class LongNotesObjPool : NotesObjPoolBase
{
    private LongNotesTailObj[] notesTailPool = [];

    public void InitializeLongNotes(int count, SceneObject parent, Template template, Template line, Template? tapLine)
    {
        if (PoolMax > 0) return;
        Notes = new NotesObjBase[count];
        notesTailPool = new LongNotesTailObj[count];
        for (var i = 0; i < count; i++)
        {
            var head = new LongNotesObj();
            head.InitializeLongNotes(parent, template, line, tapLine, this);
            Notes[i] = head;
            notesTailPool[i] = new();
            notesTailPool[i].InitializeLongNotes(parent, template, line, tapLine, this);
        }
    }

    /// <param name="idx">Index of the slot.</param>
    /// <param name="time">Length of the note in milliseconds.</param>
    public void SetAliveTime(int idx, int time)
    {
        // Adds to the due time that Enter gave the tail, so it must run once for each start: a
        // head due at 10000 with a length of 1500 gives a tail due at 11500, and a second call
        // would give 13000.
        if (IsSlot(idx)) notesTailPool[idx].SetAliveTime(time);
    }

    public LongNotesObj? GetHeadData(int idx) => IsSlot(idx) ? (LongNotesObj)Notes[idx] : null;

    public LongNotesTailObj? GetTailData(int idx) => IsSlot(idx) ? notesTailPool[idx] : null;

    public override void SetType(int idx, SoundGameSystem.NotesType type)
    {
        base.SetType(idx, type);
        GetTailData(idx)?.SetType(type, idx);
    }

    public override void HideNotes(int idx)
    {
        base.HideNotes(idx);
        GetTailData(idx)?.HideNotes();
    }

    public override void Update(SoundGameSystem.KeyInfo[] keyInfos)
    {
        if (IsPaused) return;
        for (var i = 0; i < PoolMax; i++)
        {
            UpdateHead(i, Notes[i], keyInfos);
            UpdateTail(i, notesTailPool[i], keyInfos);
        }
    }

    protected override void Enter(int slot, Transform start, Vector3 target, uint lane, long due, int tapLine)
    {
        base.Enter(slot, start, target, lane, due, tapLine);
        // Only the head joins the lane's queue. The tail starts with LineTop false and can't be
        // hit until TransferKeyProc hands the lane over to it.
        notesTailPool[slot].Entry(start, target, lane, due, tapLine);
    }

    private void UpdateHead(int slot, NotesObjBase head, SoundGameSystem.KeyInfo[] keyInfos)
    {
        if (!head.IsAliveObj()) return;
        var result = head.Move(keyInfos);
        if (result == SoundGameSystem.Result.None) return;
        if (result == SoundGameSystem.Result.Miss)
        {
            HideNotes(slot);
            // Reports a second miss for the tail, which can't be hit any more after its head was missed.
            SoundGameSystem.Instance.SendActionResult(head.LineIdx, head.NotesType, result);
        }
        SoundGameSystem.Instance.SendActionResult(head.LineIdx, head.NotesType, result);
    }

    private void UpdateTail(int slot, LongNotesTailObj tail, SoundGameSystem.KeyInfo[] keyInfos)
    {
        if (!tail.IsAliveObj()) return;
        var result = tail.Move(keyInfos);
        if (result == SoundGameSystem.Result.None || !tail.IsTransferKeyProc()) return;
        // LongNotesOk only says that the lane is still held, so the pair stays; another result
        // ends it.
        if (result != SoundGameSystem.Result.LongNotesOk) HideNotes(slot);
        SoundGameSystem.Instance.SendActionResult(tail.LineIdx, Notes[slot].NotesType, result);
    }
}
