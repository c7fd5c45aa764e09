namespace Tivane;

/// <summary>A song, as the server can send it together with the result of another one. No screen shows this record.</summary>
public sealed class LiveResultMusicStruct : BaseStruct
{
    public string MusicId = "";
    public string SoundSource = "";
    public string Icon = "";
    public string Title = "";
    public AttributeType Attribute;
    public string Composer = "";
    public string Lyricist = "";
    public string Singer = "";

    public override string Key => MusicId;
}

public sealed class LiveResultMusicList : BaseList<LiveResultMusicStruct>;
