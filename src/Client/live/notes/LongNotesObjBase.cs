namespace Tivane;

/// <summary>The head or the tail of a long note.</summary>
public abstract class LongNotesObjBase : NotesObjBase
{
    public enum ActionPhase
    {
        Tap = 0,
        Hold = 1,
        Release = 2,
    }

    protected LongNotesObjPool Pool { get; private set; } = null!;

    protected ActionPhase Phase { get; set; }

    /// <summary>The band between the head and the tail of the long note. Both have one, but only that of the head is visible.</summary>
    protected SceneObject LineObject { get; private set; } = null!;

    public void InitializeLongNotes(SceneObject parent, Template template, Template line, Template? tapLine, LongNotesObjPool pool)
    {
        Initialize(parent, template, tapLine);
        Pool = pool;
        LineObject = line.Create(Obj);
        // The band is drawn below both notes, which have a higher order.
        Prepare(LineObject, 999);
        LineObject.Active = false;
    }

    public override void HideNotes()
    {
        LineObject.Active = false;
        base.HideNotes();
    }
}
