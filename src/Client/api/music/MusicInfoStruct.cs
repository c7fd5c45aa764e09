namespace Tivane;

/// <summary>Who made a song.</summary>
public sealed class MusicInfoStruct : BaseStruct
{
    public string MusicId = "";
    public string Title = "";
    public string Icon = "";
    public string Singer = "";
    public string Lyricist = "";
    public string Composer = "";

    /// <summary>Who drew the cover; empty where nobody is named.</summary>
    public string Penname = "";

    public MusicInfoStruct()
    {
    }

    public MusicInfoStruct(string musicId) => MusicId = musicId;

    public override string Key => MusicId;
}
