namespace Tivane;

/// <summary>Asks for a live, and in the reply is all that the live needs to know.</summary>
public class LiveStartStruct : BaseStruct
{
    /// <summary>A music at one difficulty.</summary>
    public string PlaymusicId = "";
    public LiveUserDeckStruct? LiveUserDeck;
    public LiveSupporterStruct? LiveSupporter;
    public LiveItemList? UseLiveItemList;

    /// <summary>The live plays itself.</summary>
    public bool IsAuto;
    public LiveBoostType LiveBoost;
    public LiveMusicStruct? LiveMusic;
    public MonitorMovieList? MonitorMovieList;

    public LiveStartStruct() { }

    public LiveStartStruct(string playmusicId, LiveUserDeckStruct liveUserDeck, LiveItemList useLiveItemList, bool isAuto, LiveBoostType liveBoost) =>
        (PlaymusicId, LiveUserDeck, UseLiveItemList, IsAuto, LiveBoost) = (playmusicId, liveUserDeck, useLiveItemList, isAuto, liveBoost);

    public override string Key => PlaymusicId;
}

public enum LiveBoostType
{
    None = 0,
    TwoBoost = 1,
    ThreeBoost = 2,
}
