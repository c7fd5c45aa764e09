namespace Tivane;

/// <summary>A song that can be chosen for a live, or will be one day.</summary>
public sealed class SelectMusicStruct : BaseStruct
{
    public string MusicId = "";

    /// <summary>The name under which its sounds are found.</summary>
    public string SoundSource = "";

    /// <summary>The title itself, no text id.</summary>
    public string Title = "";
    public string Icon = "";
    public AttributeType Attribute;

    /// <summary>How to come by it; empty once it can be played.</summary>
    public string UnlockText = "";
    public int DisplayOrder;

    /// <summary>Where it is sung, and what runs there: what a live needs is known before it is paid for.</summary>
    public string LiveStage = "", LiveFloor = "";
    public MonitorMovieList? MonitorMovieList;

    /// <summary>One for each difficulty, in their order.</summary>
    public PlaymusicList PlaymusicList = new();

    public override string Key => MusicId;

    /// <summary>It can be played, and there is a difficulty that has never been cleared.</summary>
    public bool IsNew => UnlockText.Length == 0 && PlaymusicList.ListData.Exists(static playmusic => playmusic.UserPlaymusicRecord.AttainsCount == 0);
}

public sealed class SelectMusicList : BaseList<SelectMusicStruct>
{
    public SelectMusicStruct FindOrFirst(string? musicId) => ListData.Find(music => music.MusicId == musicId) ?? ListData[0];
}
