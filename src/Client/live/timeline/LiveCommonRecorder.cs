using System.Globalization;
using System.Text;

namespace Tivane;

/// <summary>A timeline of a song: rows in the order of their times, and a cursor that hands out those that have just become due.</summary>
public abstract class LiveCommonRecorder
{
    /// <summary>Below the profile folder; where the editor keeps the timelines that are being worked on.</summary>
    public const string ResDir = "/Work/LiveData/";

    public const string CsvExp = ".csv";

    private static readonly UTF8Encoding Utf8 = new(encoderShouldEmitUTF8Identifier: false);

    /// <summary>The next row to look at.</summary>
    protected int AtomIndex { get; set; }

    public static int CompareTime(CommonAtom a, CommonAtom b) => a.Time.CompareTo(b.Time);

    public static string SwapFileName(string name) => name;

    /// <summary>Reads a timeline from a file's bytes; without any the rows stay as they are.</summary>
    public void Parse(byte[]? data)
    {
        if (data is null) return;
        InitializeList();
        var start = data.AsSpan().StartsWith((ReadOnlySpan<byte>)[0xEF, 0xBB, 0xBF]) ? 3 : 0;
        ParseAddList(new StringReader(Utf8.GetString(data, start, data.Length - start)));
    }

    /// <summary>Reads a timeline that is being worked on; there may be none yet.</summary>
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

    /// <summary>Reads row by row. One that can't be read is left out with a warning: the song goes on with the good ones.</summary>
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

    /// <summary>Finds the rows in (<paramref name="oldTime"/>, <paramref name="time"/>]: from head on, up to but without tail.</summary>
    protected bool IsOnTimeList<T>(long oldTime, long time, List<T> list, out int head, out int tail) where T : CommonAtom
    {
        head = -1;
        if (oldTime < time)
        {
            // A row at -1 ends the timeline.
            for (; AtomIndex < list.Count && list[AtomIndex].Time <= time && list[AtomIndex].Time != -1; AtomIndex++)
                if (head < 0 && list[AtomIndex].Time > oldTime) head = AtomIndex;
        }
        tail = AtomIndex;
        return head >= 0;
    }

    /// <summary>After a jump of the music: the cursor goes to the first row of that span, or to the beginning.</summary>
    protected void ResetAtomIndexCore<T>(long oldTime, long time, List<T> list) where T : CommonAtom =>
        AtomIndex = Math.Max(0, list.FindIndex(row => row.Time > oldTime && row.Time <= time));

    public class CommonAtom
    {
        /// <summary>In milliseconds from the start of the music.</summary>
        public long Time { get; set; }

        /// <summary>The row as it stands in a file.</summary>
        public virtual string? GetCvsString() => null;

        /// <summary>The row in columns, to be looked at.</summary>
        public virtual string? GetCvsStringText() => null;
    }
}
