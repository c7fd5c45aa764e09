using System.Text;
using System.Text.Json;

namespace QIR.CORVANTE;

/// <summary>
/// Stores reports in a file until they can be sent. Its own failures only cause warnings in the log: a report about them could fail too, endlessly.
/// </summary>
public abstract class LogReport<T> : Component, ILogReport
{
    /// <summary>
    /// Limits the size of the report file when an error occurs in every frame. Later reports are dropped, because the first ones say the most about
    /// the cause.
    /// </summary>
    public const int MaxReports = 100;

    [FromScene] protected string fileName = "";

    public sealed class ReportList
    {
        public List<T> ListData = [];
    }

    public string FilePath => $"{Game.Storage.Folder}/{fileName}.log";

    public abstract void SendLogReport();

    public void PushLogReport(T reportData) => Write(reportData);

    public void Write(T reportData)
    {
        var list = Read() ?? new();
        if (list.ListData.Count >= MaxReports) return;
        list.ListData.Add(reportData);
        Save(list);
    }

    /// <summary>Returns null when there is no report file, and an empty list when the file is damaged.</summary>
    public ReportList? Read()
    {
        try
        {
            if (!File.Exists(FilePath)) return null;
            var list = FieldJson.Read<ReportList>(File.ReadAllText(FilePath));
            return list is { ListData: not null } ? list : new();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            Game.Log.Warning($"The stored crash reports can't be read: {exception.Message}");
            return new();
        }
    }

    public void Delete() => File.Delete(FilePath);

    /// <summary>Deletes the oldest report. Reads the file again first, because new reports may have been added since it was last read.</summary>
    protected void DeleteFirst()
    {
        if (Read() is not { ListData.Count: > 0 } list) return;
        list.ListData.RemoveAt(0);
        if (list.ListData.Count > 0) Save(list);
        else Delete();
    }

    private void Save(ReportList list)
    {
        try
        {
            Storage.Write(FilePath, Encoding.UTF8.GetBytes(FieldJson.Write(list)));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Game.Log.Warning($"The crash reports can't be stored: {exception.Message}");
        }
    }
}
