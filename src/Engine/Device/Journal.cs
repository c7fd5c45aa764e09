using System.Globalization;

namespace Tivane.Engine;

/// <summary>
/// A text file in the player's profile that lists the game's calls to a service that a desktop doesn't have, such as notifications. Each call is one
/// line; new lines are appended.
/// </summary>
public sealed class Journal(string name)
{
    /// <summary>Bytes. A longer file is shortened to its last <see cref="LinesKept"/> lines.</summary>
    private const int LongestFile = 1 << 18;
    private const int LinesKept = 500;

    private readonly string path = Path.Combine(Game.Storage.Folder, "journals", name + ".txt");
    private bool isOpen;

    /// <summary>The lines of this run and of earlier ones. If the file gets long, the oldest lines are removed at the next start.</summary>
    public IReadOnlyList<string> Lines => File.Exists(path) ? File.ReadAllLines(path) : [];

    /// <summary>Formats a time as it is written in the journal.</summary>
    public static string Moment(long unixTime) => DateTimeOffset
        .FromUnixTimeSeconds(Math.Clamp(unixTime, DateTimeOffset.MinValue.ToUnixTimeSeconds(), DateTimeOffset.MaxValue.ToUnixTimeSeconds()))
        .ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    public void Write(string line)
    {
        try
        {
            Open();
            File.AppendAllText(path, $"{Moment(Game.Time.Source.GetUtcNow().ToUnixTimeSeconds())} {line.ReplaceLineEndings(" ")}\n");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Game.Log.Warning($"The journal '{name}' can't be written: {exception.Message}");
        }
    }

    private void Open()
    {
        if (isOpen) return;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        if (File.Exists(path) && new FileInfo(path).Length > LongestFile) File.WriteAllLines(path, File.ReadAllLines(path).TakeLast(LinesKept));
        isOpen = true;
    }
}
