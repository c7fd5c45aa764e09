namespace Tivane;

/// <summary>A song in a difficulty that counts for the running event.</summary>
public sealed class EventMusicStruct : BaseStruct
{
    public string PlaymusicId = "";

    public override string Key => PlaymusicId;
}

public sealed class EventMusicList : BaseList<EventMusicStruct>
{
    /// <summary>Empty or "0" while no event runs.</summary>
    public string EventId = "";
}
