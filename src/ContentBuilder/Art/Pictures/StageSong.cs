using Tivane.Art.Text;

namespace Tivane.Art.Pictures;

/// <summary>A playable song, read from the server's tables.</summary>
/// <param name="Id">The song's id in <c>Music.txt</c>.</param>
/// <param name="Title">The title that players see.</param>
/// <param name="Cover">Number of the song's cover, as <see cref="Jacket.Draw"/> expects it.</param>
public sealed record StageSong(string Id, string Title, int Cover)
{
    /// <summary>
    /// All songs in the order of <c>Music.txt</c>. Songs without a valid cover are left out: the content builder checks the tables separately and
    /// reports them.
    /// </summary>
    public static IReadOnlyList<StageSong> All { get; } =
    [
        .. from song in ServerTable.Read("Music.txt")
           let cover = int.TryParse(song("Cover"), out var number) ? number : 0
           where Jacket.Has(cover)
           select new StageSong(song("MusicId"), song("Title"), cover),
    ];

    /// <summary>Returns the song's level at a difficulty such as "Hard", or "" if the song can't be played at this difficulty.</summary>
    public string LevelIn(string difficulty) =>
        ServerTable.Read("Playmusic.txt").FirstOrDefault(row => row("MusicId") == Id && row("Difficulty") == difficulty)?.Invoke("Level") ?? "";

    /// <summary>Returns the songs that count for an event, at one or more difficulties.</summary>
    public static IReadOnlyList<StageSong> InEvent(string eventId)
    {
        var counted = ServerTable.Read("EventMusic.txt")
            .Where(row => row("EventIds").Split(' ').Contains(eventId))
            .Select(static row => row("PlaymusicId"))
            .ToHashSet();
        var songs = ServerTable.Read("Playmusic.txt").Where(row => counted.Contains(row("PlaymusicId"))).Select(static row => row("MusicId")).ToHashSet();
        return [.. All.Where(song => songs.Contains(song.Id))];
    }
}
