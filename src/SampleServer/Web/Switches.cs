using System.Collections.Concurrent;
using System.Globalization;
using Tivane.Engine;

namespace Tivane.SampleServer;

/// <summary>
/// The settings with which tests and developers control a running server, such as simulated failures. Each is set by a line of text. A failure such
/// as <c>slow 2 card/</c> only concerns requests whose path contains the text at its end.
/// </summary>
public sealed class Switches
{
    private readonly ServerClock clock;
    private readonly Master master;
    private readonly Lock setting = new();
    private volatile (string Path, Fault Fault)[] faults = [];

    internal Switches(ServerClock clock, Master master) => (this.clock, this.master, Connection) = (clock, master, new(clock));

    /// <summary>Describes all switches, one in each line.</summary>
    public static string Help => """
          slow SECONDS [PATH]      makes all replies take longer by so much
          rate KILOBYTES           limits the speed of all downloads together, per second
          error CODE [PATH]        makes the reply to every call this error
          refuse CODE [PATH]       returns the request's own record with this status code, without executing the call
          status CODE [PATH]       responds with this HTTP status and a web page
          drop [PATH]              breaks the connection off before the call is executed
          lose [PATH]              breaks the connection off after the call was executed
          quiet [PATH]             keeps the connection open, but never replies
          cut [PATH]               breaks the connection off in the middle of the reply
          short [PATH]             sends half of the reply as if it were complete
          normal                   ends all simulated failures
          skip SECONDS             puts the server's clock forward, or back with a minus before the number
          content FOLDER           lets clients download the content in this folder, such as the folder delivery of another build
          player NAME [FIELD=…]    the next login gets this player from content/Server/Players, such as 'rich'; Visits.Days=11 changes a value
          give ID QUANTITY         gives the player items, money or cards with the next request
          draw CARD...             sets the next cards that players draw

        """;

    /// <summary>The connection that all downloads share. The switch "rate" limits its speed.</summary>
    internal Connection Connection { get; }

    /// <summary>The folder with another version of the downloads, set with the switch "content". Null for the usual folder.</summary>
    internal string? ContentFolder { get; private set; }

    /// <summary>The player that the next login gets, set with the switch "player". Null for the account's own player.</summary>
    internal PlayerFile? PreparedPlayer { get; private set; }

    /// <summary>Gifts that the player gets with their next request, set with the switch "give".</summary>
    internal Gift[] Gifts { get; private set; } = [];

    /// <summary>Ids of the next cards to be drawn, set with the switch "draw".</summary>
    internal ConcurrentQueue<string> ComingCards { get; } = [];

    /// <exception cref="FormatException">There is no such switch, or its value is wrong.</exception>
    public void Set(string line)
    {
        switch (line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            case ["slow", var seconds, .. { Length: <= 1 } path]: Set(path, new(Seconds: Number(seconds))); break;
            case ["rate", var kilobytes]: Connection.Rate = Number(kilobytes) * 1024; break;
            case ["error", var code, .. { Length: <= 1 } path]: Set(path, new(ErrorCode: code)); break;
            case ["refuse", var code, .. { Length: <= 1 } path]: Set(path, new(Outcome: (StatusCode)Number(code))); break;
            case ["status", var code, .. { Length: <= 1 } path]: Set(path, new(Status: (int)Number(code))); break;
            case ["drop", .. { Length: <= 1 } path]: Set(path, new(Break: Break.Before)); break;
            case ["lose", .. { Length: <= 1 } path]: Set(path, new(Break: Break.After)); break;
            case ["quiet", .. { Length: <= 1 } path]: Set(path, Fault.Quiet); break;
            case ["cut", .. { Length: <= 1 } path]: Set(path, new(Break: Break.Middle)); break;
            case ["short", .. { Length: <= 1 } path]: Set(path, new(Break: Break.Short)); break;
            case ["normal"]: (faults, Connection.Rate) = ([], 0); break;
            case ["skip", ['-', .. var seconds]]: clock.Skip(-(long)Number(seconds)); break;
            case ["skip", var seconds]: clock.Skip((long)Number(seconds)); break;
            case ["player", var name, .. var changes]: PreparedPlayer = PlayerFile.Read(name, master, clock.Now, changes); break;
            case ["give", .. var words]: Add(Gift.Read(words, master)); break;
            case ["draw", _, ..] and [_, .. var cards]: Draw(cards); break;
            // The path is taken from the whole line, because it can contain spaces.
            case ["content", _, ..]: ContentFolder = Folder(line.Trim()["content".Length..].Trim()); break;
            default: throw new FormatException($"'{line}' is no switch. There are:\n{Help}");
        }
    }

    internal Fault FaultOf(string path) =>
        Array.Find(faults, entry => path.Contains(entry.Path, StringComparison.Ordinal)).Fault ?? Fault.None;

    /// <summary>Removes gifts and a prepared player that have just been given to somebody, so that nobody else gets them.</summary>
    internal void Forget(Gift[] gifts, PlayerFile? player)
    {
        lock (setting)
        {
            Gifts = Gifts[gifts.Length..];
            if (player == PreparedPlayer) PreparedPlayer = null;
        }
    }

    private void Add(Gift gift)
    {
        lock (setting) Gifts = [.. Gifts, gift];
    }

    private void Draw(string[] cards)
    {
        if (Array.Find(cards, card => master.Of<Card>().Find(card) is null) is { } unknown)
        {
            var hint = NearestName.HintOr(".", unknown, master.Of<Card>().Select(static card => card.CardId));
            throw new FormatException($"There is no card '{unknown}'{hint}");
        }
        foreach (var card in cards) ComingCards.Enqueue(card);
    }

    /// <summary>
    /// Simulates a failure for all requests whose path contains the given text. If several such texts match, the failure that was set last counts.
    /// </summary>
    private void Set(string[] path, Fault fault)
    {
        var part = path is [var given] ? given : "";
        lock (setting) faults = [(part, fault), .. faults.Where(entry => entry.Path != part)];
    }

    private static string Folder(string path) => Directory.Exists(path) ? path : throw new FormatException($"There is no folder '{path}'.");

    private static double Number(string word) =>
        double.TryParse(word, CultureInfo.InvariantCulture, out var number) && number is >= 0 and < int.MaxValue
            ? number
            : throw new FormatException($"'{word}' is no number.");
}
