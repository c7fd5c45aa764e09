namespace Tivane;

/// <summary>All songs that the jukebox can play.</summary>
public sealed class JukeboxTopStruct : BaseStruct
{
    public JukeboxMusicList MusicList = new();
}

public sealed class JukeboxMusicStruct : BaseStruct
{
    /// <summary>Id of the song, which is the same in the song selection for lives.</summary>
    public string MusicId = "";

    /// <summary>Name of the song's sound cue.</summary>
    public string SoundSource = "";

    /// <summary>Text ids.</summary>
    public string Composer = "", Lyricist = "", Singer = "", Lyric = "";

    /// <summary>Not used by the client.</summary>
    public string PvId = "";

    /// <summary>Whether the player has never heard the song in the jukebox.</summary>
    public bool IsNew;

    public override string Key => MusicId;
}

public sealed class JukeboxMusicList : BaseList<JukeboxMusicStruct>;

/// <summary>Request: tells the server which new songs the player has heard, so that they are no longer marked as new.</summary>
public sealed class JukeboxPlayStruct(List<string> musicIdList) : BaseStruct
{
    public List<string> MusicIdList = musicIdList;

    public JukeboxPlayStruct() : this([]) { }
}
