namespace Tivane;

/// <summary>A song, on one difficulty, that earns points for the current event.</summary>
public sealed class EventMusicStruct : BaseStruct
{
    public string PlaymusicId = "";

    public override string Key => PlaymusicId;
}

public sealed class EventMusicList : BaseList<EventMusicStruct>
{
    /// <summary>The id of the current event; empty or "0" if there is none.</summary>
    public string EventId = "";
}
