using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>
/// What a test or a run lets go wrong, set by lines such as <c>slow 2 card/</c>: the path narrows it to requests that have this in theirs.
/// </summary>
public sealed class Switches
{
    private readonly ServerClock clock;
    private readonly Lock setting = new();
    private volatile (string Path, Fault Fault)[] faults = [];

    internal Switches(ServerClock clock) => this.clock = clock;

    /// <summary>All switches, a line each.</summary>
    public static string Help => """
          slow SECONDS [PATH]      lets answers take longer
          error CODE [PATH]        answers calls with an error record
          status CODE [PATH]       answers with this HTTP status and a page that is no reply
          drop [PATH]              breaks the connection off, and nothing is done
          lose [PATH]              does what was asked, and breaks the connection off without an answer
          cut [PATH]               breaks the connection off in the middle of the answer
          short [PATH]             sends half of the answer as if it were all
          normal                   ends all of these
          skip SECONDS             puts the server's clock forward
          content FOLDER           hands out another version of the content

        """;

    /// <summary>The content that was switched to.</summary>
    internal string? ContentFolder { get; private set; }

    /// <exception cref="FormatException">There is no such switch, or its value is wrong.</exception>
    public void Set(string line)
    {
        switch (line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            case ["slow", var seconds, .. { Length: <= 1 } path]: Set(path, new(Seconds: Number(seconds))); break;
            case ["error", var code, .. { Length: <= 1 } path]: Set(path, new(ErrorCode: code)); break;
            case ["status", var code, .. { Length: <= 1 } path]: Set(path, new(Status: (int)Number(code))); break;
            case ["drop", .. { Length: <= 1 } path]: Set(path, new(Break: Break.Before)); break;
            case ["lose", .. { Length: <= 1 } path]: Set(path, new(Break: Break.After)); break;
            case ["cut", .. { Length: <= 1 } path]: Set(path, new(Break: Break.Middle)); break;
            case ["short", .. { Length: <= 1 } path]: Set(path, new(Break: Break.Short)); break;
            case ["normal"]: faults = []; break;
            case ["skip", var seconds]: clock.Skip((long)Number(seconds)); break;
            case ["content", var folder] when Directory.Exists(folder): ContentFolder = folder; break;
            case ["content", var folder]: throw new FormatException($"There is no folder '{folder}'.");
            default: throw new FormatException($"'{line}' is no switch. There are:\n{Help}");
        }
    }

    internal Fault FaultOf(string path) =>
        Array.Find(faults, entry => path.Contains(entry.Path, StringComparison.Ordinal)).Fault ?? Fault.None;

    /// <summary>What was set last counts first.</summary>
    private void Set(string[] path, Fault fault)
    {
        var part = path is [var given] ? given : "";
        lock (setting) faults = [(part, fault), .. faults.Where(entry => entry.Path != part)];
    }

    private static double Number(string word) =>
        double.TryParse(word, CultureInfo.InvariantCulture, out var number) && number is >= 0 and < int.MaxValue
            ? number
            : throw new FormatException($"'{word}' is no number.");
}
