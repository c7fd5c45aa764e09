/*
 * Moves and judges the single notes: Update asks each active note for a result, reports it and
 * frees the slot, while the base class keeps the lane order.
 */
namespace Tivane;

/// <summary>The object pool of the notes that are hit once: taps, claps and glissandi.</summary>
public sealed class NotesObjPool : NotesObjPoolBase
{
    public void Initialize(int count, SceneObject parent, Template template, Template? tapLine)
    {
        if (PoolMax > 0) return;
        Notes = new NotesObjBase[count];
        for (var i = 0; i < count; i++)
        {
            Notes[i] = new NotesObj();
            Notes[i].Initialize(parent, template, tapLine);
        }
    }

    public override void Update(SoundGameSystem.KeyInfo[] keyInfos)
    {
        if (IsPaused) return;
        for (var i = 0; i < PoolMax; i++)
        {
            var note = Notes[i];
            if (!note.IsAliveObj()) continue;
            var result = note.Move(keyInfos);
            if (result == SoundGameSystem.Result.None) continue;
            SoundGameSystem.Instance.SendActionResult(note.LineIdx, note.NotesType, result);
            // A miss ends the note just as a hit does. The lane's next note is only reserved here
            // and can be hit after PostUpdate.
            HideNotes(i);
        }
    }
}
