namespace Tivane.SampleServer;

/// <summary>Ids of the songs that the player has played in the jukebox.</summary>
internal sealed class HeardSongs
{
    public HashSet<string> Ids = [];
}

internal sealed class Jukebox : Area
{
    /// <summary>Returns the songs for the jukebox: all that the player can also play in a live.</summary>
    [Path("jukebox/collect")]
    public JukeboxTopStruct Collect() => new()
    {
        MusicList =
        {
            ListData =
            [
                .. from music in Master.Of<Music>()
                   where !With<MusicCalls>().IsLocked(music)
                   select new JukeboxMusicStruct
                   {
                       MusicId = music.MusicId,
                       SoundSource = music.MusicId,
                       Composer = music.ComposerId,
                       Lyricist = music.LyricistId,
                       Singer = music.SingerId,
                       Lyric = music.LyricId,
                       IsNew = !Of<HeardSongs>().Ids.Contains(music.MusicId),
                   },
            ],
        },
    };

    [Path("jukebox/play")]
    public JukeboxPlayStruct Play(JukeboxPlayStruct request)
    {
        foreach (var id in request.MusicIdList)
        {
            if (Master.Of<Music>().Find(id) is null) throw new Refusal(Refusal.Unknown, $"There is no song '{id}'.");
            Of<HeardSongs>().Ids.Add(id);
        }
        return request;
    }
}
