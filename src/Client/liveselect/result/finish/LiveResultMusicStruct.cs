namespace Tivane;

/// <summary>A song as the server mentions it beside a live.</summary>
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
