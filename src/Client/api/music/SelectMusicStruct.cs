namespace Tivane;

/// <summary>A song in the song selection. It may still be locked.</summary>
public sealed class SelectMusicStruct : BaseStruct
{
    public string MusicId = "";

    /// <summary>The name by which the song's sound files are found.</summary>
    public string SoundSource = "";

    /// <summary>The title itself, not a text id.</summary>
    public string Title = "";
    public string Icon = "";
    public AttributeType Attribute;

    /// <summary>Tells the player how to unlock the song. Empty if it can already be played.</summary>
    public string UnlockText = "";
    public int DisplayOrder;

    /// <summary>The versions of the song for the individual difficulties, the easiest first.</summary>
    public PlaymusicList PlaymusicList = new();

    public override string Key => MusicId;

    /// <summary>Whether the song can be played but there is a difficulty that the player has never cleared.</summary>
    public bool IsNew => UnlockText.Length == 0 && PlaymusicList.ListData.Exists(static playmusic => playmusic.UserPlaymusicRecord.AttainsCount == 0);
}

public sealed class SelectMusicList : BaseList<SelectMusicStruct>
{
    public SelectMusicStruct FindOrFirst(string? musicId) => ListData.Find(music => music.MusicId == musicId) ?? ListData[0];
}
