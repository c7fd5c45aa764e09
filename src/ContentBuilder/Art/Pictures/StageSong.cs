using Tivane.Art.Text;

namespace Tivane.Art.Pictures;

/// <summary>A song that can be played, by the server's tables.</summary>
/// <param name="Id">Its number in <c>Music.txt</c>.</param>
/// <param name="Title">As players read it.</param>
/// <param name="Cover">What <see cref="Jacket.Draw"/> takes for it.</param>
public sealed record StageSong(string Id, string Title, int Cover)
{
    /// <summary>In the order of their table. A song without a cover that can be drawn is left out, and told by who checks the tables.</summary>
    public static IReadOnlyList<StageSong> All { get; } =
    [
        .. from song in ServerTable.Read("Music.txt")
           let cover = int.TryParse(song("Cover"), out var number) ? number : 0
           where Jacket.Has(cover)
           select new StageSong(song("MusicId"), song("Title"), cover),
    ];

    /// <summary>How hard it is in a difficulty; empty where it has none.</summary>
    public string LevelIn(string difficulty) =>
        ServerTable.Read("Playmusic.txt").FirstOrDefault(row => row("MusicId") == Id && row("Difficulty") == difficulty)?.Invoke("Level") ?? "";

    /// <summary>Those that count for an event in any difficulty.</summary>
    public static IReadOnlyList<StageSong> InEvent(string eventId)
    {
        var counted = ServerTable.Read("EventMusic.txt").Where(row => row("EventId") == eventId).Select(static row => row("PlaymusicId")).ToHashSet();
        var songs = ServerTable.Read("Playmusic.txt").Where(row => counted.Contains(row("PlaymusicId"))).Select(static row => row("MusicId")).ToHashSet();
        return [.. All.Where(song => songs.Contains(song.Id))];
    }
}
