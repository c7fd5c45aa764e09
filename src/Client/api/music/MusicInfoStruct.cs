namespace Tivane;

/// <summary>The people who made a song.</summary>
public sealed class MusicInfoStruct : BaseStruct
{
    public string MusicId = "";
    public string Title = "";
    public string Icon = "";
    public string Singer = "";
    public string Lyricist = "";
    public string Composer = "";

    /// <summary>The artist who drew the cover. Empty if nobody is named.</summary>
    public string Penname = "";

    public MusicInfoStruct()
    {
    }

    public MusicInfoStruct(string musicId) => MusicId = musicId;

    public override string Key => MusicId;
}
