using System.Text;
using System.Text.Json;

namespace QIR.CORVANTE;

/// <summary>Keeps reports in a file until they can be sent. It never reports its own failures, which would go on without end.</summary>
public abstract class LogReport<T> : Component, ILogReport
{
    /// <summary>What fails in every frame would fill the disk. The first reports tell most, so later ones are left out.</summary>
    public const int MostReports = 100;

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
        if (list.ListData.Count >= MostReports) return;
        list.ListData.Add(reportData);
        Save(list);
    }

    /// <summary>None where there is no file; a damaged one counts as empty.</summary>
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

    /// <summary>Forgets the oldest report. Others may have come meanwhile.</summary>
    protected void DeleteFirst()
    {
        var list = Read();
        if (list is { ListData.Count: > 1 })
        {
            list.ListData.RemoveAt(0);
            Save(list);
        }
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
