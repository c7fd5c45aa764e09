using System.Globalization;

namespace Tivane;

/// <summary>The chart of a song: on which lanes notes come, and when.</summary>
public sealed class NotesRecorder : LiveCommonRecorder
{
    /// <summary>
    /// Not used: the charts that are delivered with the client are assets, whose paths <see cref="LiveHelper.GetNotesDataName"/> returns.
    /// </summary>
    public const string LoadDir = "LiveData/";

    private readonly List<NotesAtom> notesList = new(4096);
    private readonly List<NotesAtom> returnValueNotesList = new(256);

    public enum State
    {
        Wait = 0,
        Rec = 1,
        Play = 2,
        Edit = 3,
    }

    public State Status { get; private set; }

    /// <summary>
    /// Whether a developer works on this chart. A test without the server then plays the edited file instead of the song's own chart.
    /// </summary>
    public static bool IsInWork(string fileName, int difficulty) => File.Exists(PathOf(NameOf(Path.GetFileNameWithoutExtension(fileName), difficulty)));

    public void StartPlayNotes(byte[]? data)
    {
        Parse(data);
        Status = State.Play;
    }

    public void StartPlayNotes(string fileName, int difficulty)
    {
        Parse(NameOf(Path.GetFileNameWithoutExtension(fileName), difficulty));
        Status = State.Play;
    }

    public void StartEditNotes(string fileName, int difficulty)
    {
        notesList.Clear();
        Parse(NameOf(Path.GetFileNameWithoutExtension(fileName), difficulty));
        Status = State.Edit;
    }

    public void FinishEditNotes(string fileName, int difficulty)
    {
        OutputCsv(NameOf(fileName, difficulty));
        Status = State.Wait;
    }

    public void StartRecNotes()
    {
        InitializeList();
        Status = State.Rec;
    }

    public void FinishRecNotes(string fileName)
    {
        OutputCsv(fileName);
        Status = State.Wait;
    }

    public void FinishPlayNotes()
    {
        notesList.Clear();
        Status = State.Wait;
    }

    public void ClearNotesAll()
    {
        InitializeList();
        Status = State.Wait;
    }

    public bool IsNowRec() => Status == State.Rec;

    public bool IsNowPlay() => Status is State.Play or State.Edit;

    public bool IsNowEdit() => Status == State.Edit;

    /// <summary>
    /// Whether notes are due in (<paramref name="oldTime"/>, <paramref name="time"/>]. <see cref="GetReturnValueNotes"/> returns them one by one.
    /// </summary>
    public bool IsOnNotes(long oldTime, long time)
    {
        if (!IsOnTimeList(oldTime, time, notesList, out var head, out var tail)) return false;
        returnValueNotesList.Clear();
        for (var i = head; i < tail; i++) returnValueNotesList.Add(notesList[i]);
        return true;
    }

    public int GetReturnValueNotesNum() => returnValueNotesList.Count;

    public bool GetReturnValueNotes(int idx, out NotesAtom atom) => TryGet(returnValueNotesList, idx, out atom);

    public void ResetAtomIndex(long oldTime, long time) => ResetAtomIndexCore(oldTime, time, notesList);

    /// <summary>Whether <see cref="IsOnNotes"/> has found all notes of the chart.</summary>
    public bool IsFinishIndex() => Status == State.Rec || AtomIndex >= notesList.Count;

    public int GetNotesNum() => notesList.Count;

    /// <summary>Returns the time of the song at which the last note ends, in milliseconds.</summary>
    public long GetEndTime() => notesList.Select(static note => note.Time + note.LongNotesTime).DefaultIfEmpty(0).Max();

    public bool GetNotesArom(int idx, out NotesAtom atom) => TryGet(notesList, idx, out atom);

    /// <summary>Adds a note that a developer has just played on lane <paramref name="idx"/>.</summary>
    public void Recording(long time, uint idx, int longNotesTime)
    {
        if (Status != State.Rec) return;
        var note = new NotesAtom { Time = time, Line = idx, LongNotesTime = longNotesTime };
        if (notesList.Count == 0) notesList.Add(note);
        else InsertInOrder(note);
    }

    /// <summary>
    /// Replaces two taps on lane <paramref name="idx"/> by a long note between them, which ends at <paramref name="ms"/> and is <paramref
    /// name="rollbackMs"/> long.
    /// </summary>
    public void EnableLongNotesGoBackFrame(int ms, int rollbackMs, uint idx)
    {
        var begin = ms - rollbackMs;
        InsertInOrder(new() { Time = begin, Line = idx, LongNotesTime = rollbackMs });
        RemoveFirstTap(begin);
        RemoveFirstTap(ms);
    }

    /// <summary>Adds a note on lane <paramref name="idx"/> after all others, whatever its time.</summary>
    public void AddNotes(long time, uint idx, int longNotesTime, int type) =>
        notesList.Add(new() { Time = time, Line = idx, LongNotesTime = longNotesTime, NotesType = type });

    public void RemoveNotes(int idx)
    {
        if (idx >= 0 && idx < notesList.Count) notesList.RemoveAt(idx);
    }

    /// <summary>Creates an empty chart file for a song that has none yet.</summary>
    public void InitEditFile(string fileName)
    {
        var path = PathOf(Path.GetFileNameWithoutExtension(fileName));
        if (File.Exists(path)) return;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        Storage.Write(path, []);
    }

    protected override void InitializeList()
    {
        base.InitializeList();
        notesList.Clear();
        returnValueNotesList.Clear();
    }

    protected override void ParseAddList(TextReader reader) => ReadRows(reader, "Notes", fields => notesList.Add(new()
    {
        Time = long.Parse(fields[0], CultureInfo.InvariantCulture),
        Line = uint.Parse(fields[1], CultureInfo.InvariantCulture),
        LongNotesTime = int.Parse(fields[2], CultureInfo.InvariantCulture),
        NotesType = IntegerOr0(fields, 3),
    }));

    protected override void OutputCsvCore(TextWriter writer) => WriteRows(writer, notesList);

    private static string NameOf(string song, int difficulty) => $"{song}/notes_{difficulty}";

    /// <summary>Inserts a note after the last one that isn't later. A note before the first one is ignored.</summary>
    private void InsertInOrder(NotesAtom note)
    {
        var before = notesList.FindLastIndex(other => other.Time <= note.Time);
        if (before >= 0) notesList.Insert(before + 1, note);
    }

    private void RemoveFirstTap(long time)
    {
        var found = notesList.FindIndex(note => note.Time == time && note.LongNotesTime == 0);
        if (found >= 0) notesList.RemoveAt(found);
    }

    public sealed class NotesAtom : CommonAtom
    {
        /// <summary>The lane, counted from 0.</summary>
        public uint Line { get; set; }

        /// <summary>Length of a long note in milliseconds; 0 for all other notes.</summary>
        public int LongNotesTime { get; set; }

        /// <summary>A value of <see cref="SoundGameSystem.NotesType"/>.</summary>
        public int NotesType { get; set; }

        public override string GetCvsString() => string.Create(CultureInfo.InvariantCulture, $"{Time},{Line},{LongNotesTime},{NotesType},");

        public override string GetCvsStringText() => string.Create(CultureInfo.InvariantCulture, $"{Time,7},{Line,2},{LongNotesTime,4},{NotesType}");
    }
}
