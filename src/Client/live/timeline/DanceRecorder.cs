using System.Globalization;

namespace Tivane;

/// <summary>The dance timeline of a song: which motions the dancers play, and when.</summary>
public sealed class DanceRecorder : LiveCommonRecorder
{
    private readonly List<DanceAtom> danceList = new(4096);
    private readonly List<DanceAtom> beginDanceList = new(16);

    public void LoadDance(string fileName) => Parse(NameOf(fileName));

    public void LoadDance(byte[]? data) => Parse(data);

    public void SaveDance(string fileName) => OutputCsv(NameOf(fileName));

    /// <summary>
    /// Whether motions begin in (<paramref name="oldTime"/>, <paramref name="time"/>]. <see cref="GetBeginDanceListAtom"/> returns them one by one.
    /// </summary>
    public bool IsOnDance(long oldTime, long time)
    {
        if (!IsOnTimeList(oldTime, time, danceList, out var head, out var tail)) return false;
        beginDanceList.Clear();
        for (var i = head; i < tail; i++) beginDanceList.Add(danceList[i]);
        return true;
    }

    public int GetBeginDanceListNum() => beginDanceList.Count;

    public bool GetBeginDanceListAtom(int idx, out DanceAtom atom) => TryGet(beginDanceList, idx, out atom);

    public void ResetAtomIndex(long oldTime, long time) => ResetAtomIndexCore(oldTime, time, danceList);

    public int GetCount() => danceList.Count;

    public bool GetDanceArom(int idx, out DanceAtom atom) => TryGet(danceList, idx, out atom);

    public void AddDance(long time, string action, int line, int loop, float fade) =>
        danceList.Add(new() { Time = time, Action = action, Line = line, Loop = loop, Fade = fade });

    public void RemoveDance(int idx)
    {
        if (idx >= 0 && idx < danceList.Count) danceList.RemoveAt(idx);
    }

    public void ClearDanceAll() => InitializeList();

    /// <summary>
    /// Sets the speed of each motion so that its repetitions end exactly when the next motion begins. This keeps the dancers on the beat at any
    /// tempo.
    /// </summary>
    public void FitTurns()
    {
        for (var (i, next) = (danceList.Count - 1, 0L); i >= 0; i--)
        {
            if (i + 1 < danceList.Count && danceList[i + 1].Time > danceList[i].Time) next = danceList[i + 1].Time;
            if (next > danceList[i].Time) danceList[i].TurnTime = (next - danceList[i].Time) / (danceList[i].Loop + 1.0);
        }
    }

    protected override void InitializeList()
    {
        base.InitializeList();
        danceList.Clear();
    }

    protected override void ParseAddList(TextReader reader) => ReadRows(reader, "Dance=", fields => danceList.Add(new()
    {
        Time = long.Parse(fields[0], CultureInfo.InvariantCulture),
        Action = fields[1],
        Line = int.Parse(fields[2], CultureInfo.InvariantCulture),
        Loop = IntegerOr0(fields, 3),
        Fade = NumberOr0(fields, 4),
    }));

    protected override void OutputCsvCore(TextWriter writer) => WriteRows(writer, danceList);

    private static string NameOf(string fileName) => Path.ChangeExtension(fileName, null) + "/dance";

    public sealed class DanceAtom : CommonAtom
    {
        /// <summary>Id of the motion.</summary>
        public string Action { get; set; } = "";

        /// <summary>Number of the dancer who plays the motion, counted from 1; 0 for all dancers.</summary>
        public int Line { get; set; }

        /// <summary>How often the motion is repeated after it has been played once.</summary>
        public int Loop { get; set; }

        /// <summary>Seconds of the cross-fade from the previous motion.</summary>
        public float Fade { get; set; }

        /// <summary>
        /// Milliseconds that the motion takes each time it is played; 0 for its original length. The value is calculated and not stored in the file.
        /// </summary>
        public double TurnTime { get; set; }

        public override string GetCvsString() => string.Create(CultureInfo.InvariantCulture, $"{Time},{Action},{Line},{Loop},{Fade},");
    }
}
