using System.Globalization;
using System.Text;

namespace Tivane;

/// <summary>A timeline of a song: rows ("atoms") sorted by time, and an index that marks how far they have been played.</summary>
public abstract class LiveCommonRecorder
{
    /// <summary>Folder in the player's profile that contains the timelines on which a developer works.</summary>
    public const string ResDir = "/Work/LiveData/";

    public const string CsvExp = ".csv";

    private static readonly UTF8Encoding Utf8 = new(encoderShouldEmitUTF8Identifier: false);

    /// <summary>Index of the first row that has not been played yet.</summary>
    protected int AtomIndex { get; set; }

    public static int CompareTime(CommonAtom a, CommonAtom b) => a.Time.CompareTo(b.Time);

    public static string SwapFileName(string name) => name;

    /// <summary>Reads a timeline from the bytes of its file. If they are null, the present rows remain.</summary>
    public void Parse(byte[]? data)
    {
        if (data is null) return;
        InitializeList();
        var start = data.AsSpan().StartsWith((ReadOnlySpan<byte>)[0xEF, 0xBB, 0xBF]) ? 3 : 0;
        ParseAddList(new StringReader(Utf8.GetString(data, start, data.Length - start)));
    }

    /// <summary>Reads a timeline on which a developer works, from the profile's folder. The timeline is empty if there is no such file.</summary>
    public void Parse(string? fileName)
    {
        if (string.IsNullOrEmpty(fileName)) return;
        InitializeList();
        var path = PathOf(fileName);
        if (File.Exists(path)) ParseAddList(new StringReader(File.ReadAllText(path, Utf8)));
    }

    public void OutputCsv(string? fileName)
    {
        if (string.IsNullOrEmpty(fileName)) return;
        var path = PathOf(fileName);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var text = new StringWriter { NewLine = "\n" };
        OutputCsvCore(text);
        Storage.Write(path, Utf8.GetBytes(text.ToString()));
    }

    protected static string PathOf(string fileName) => Game.Storage.Folder + ResDir + fileName + CsvExp;

    protected virtual void InitializeList() => AtomIndex = 0;

    protected abstract void ParseAddList(TextReader reader);

    protected abstract void OutputCsvCore(TextWriter writer);

    /// <summary>Reads the rows of a file. An invalid row is skipped with a warning, so that the song can be played without it.</summary>
    protected static void ReadRows(TextReader reader, string kind, Action<string[]> read)
    {
        while (reader.ReadLine() is { } line)
        {
            var fields = line.Split(',');
            try
            {
                read(fields);
            }
            catch (Exception exception) when (exception is FormatException or OverflowException or IndexOutOfRangeException)
            {
                Game.Log.Warning(kind + fields[0]);
            }
        }
    }

    protected static void WriteRows<T>(TextWriter writer, List<T> rows) where T : CommonAtom
    {
        rows.Sort(CompareTime);
        foreach (var row in rows) writer.WriteLine(row.GetCvsString());
    }

    protected static bool TryGet<T>(List<T> rows, int idx, out T row) where T : CommonAtom
    {
        var isThere = idx >= 0 && idx < rows.Count;
        row = isThere ? rows[idx] : null!;
        return isThere;
    }

    protected static string TextOrNone(string[] fields, int index) => index < fields.Length ? fields[index] : "";

    protected static long LongOr0(string[] fields, int index) =>
        TextOrNone(fields, index) is { Length: > 0 } text ? long.Parse(text, CultureInfo.InvariantCulture) : 0;

    protected static int IntegerOr0(string[] fields, int index) =>
        TextOrNone(fields, index) is { Length: > 0 } text ? int.Parse(text, CultureInfo.InvariantCulture) : 0;

    protected static float NumberOr0(string[] fields, int index) =>
        TextOrNone(fields, index) is { Length: > 0 } text ? float.Parse(text, CultureInfo.InvariantCulture) : 0;

    /// <summary>
    /// Finds the rows whose times are in (<paramref name="oldTime"/>, <paramref name="time"/>]. The first has the index head, and tail is the index
    /// after the last.
    /// </summary>
    protected bool IsOnTimeList<T>(long oldTime, long time, List<T> list, out int head, out int tail) where T : CommonAtom
    {
        head = -1;
        if (oldTime < time)
        {
            // A row with the time -1 marks the end of the timeline.
            for (; AtomIndex < list.Count && list[AtomIndex].Time <= time && list[AtomIndex].Time != -1; AtomIndex++)
                if (head < 0 && list[AtomIndex].Time > oldTime) head = AtomIndex;
        }
        tail = AtomIndex;
        return head >= 0;
    }

    /// <summary>
    /// Called when the music jumps to another time: continues with the first row in (<paramref name="oldTime"/>, <paramref name="time"/>], or from
    /// the beginning if there is none.
    /// </summary>
    protected void ResetAtomIndexCore<T>(long oldTime, long time, List<T> list) where T : CommonAtom =>
        AtomIndex = Math.Max(0, list.FindIndex(row => row.Time > oldTime && row.Time <= time));

    public class CommonAtom
    {
        /// <summary>Time of the song in milliseconds.</summary>
        public long Time { get; set; }

        /// <summary>Returns this row of the timeline as a line of a CSV file.</summary>
        public virtual string? GetCvsString() => null;

        /// <summary>Returns this row of the timeline in columns of equal width, for display.</summary>
        public virtual string? GetCvsStringText() => null;
    }
}
