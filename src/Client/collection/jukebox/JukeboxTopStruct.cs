namespace Tivane;

/// <summary>What the jukebox can play.</summary>
public sealed class JukeboxTopStruct : BaseStruct
{
    public JukeboxMusicList MusicList = new();
}

public sealed class JukeboxMusicStruct : BaseStruct
{
    /// <summary>The same as where songs are chosen for a live.</summary>
    public string MusicId = "";

    /// <summary>The name of its cue.</summary>
    public string SoundSource = "";

    /// <summary>Text ids, all four of them.</summary>
    public string Composer = "", Lyricist = "", Singer = "", Lyric = "";
    public string PvId = "";

    /// <summary>The player has not heard it here yet.</summary>
    public bool IsNew;

    public override string Key => MusicId;
}

public sealed class JukeboxMusicList : BaseList<JukeboxMusicStruct>;

/// <summary>Tells the server which songs are no longer new.</summary>
public sealed class JukeboxPlayStruct(List<string> musicIdList) : BaseStruct
{
    public List<string> MusicIdList = musicIdList;

    public JukeboxPlayStruct() : this([]) { }
}
