namespace Tivane;

/// <summary>The request that starts a live. The server's reply has the same type and contains everything that the live needs.</summary>
public class LiveStartStruct : BaseStruct
{
    /// <summary>Id of a song at one difficulty.</summary>
    public string PlaymusicId = "";
    public LiveUserDeckStruct? LiveUserDeck;
    public LiveSupporterStruct? LiveSupporter;
    public LiveItemList? UseLiveItemList;

    /// <summary>Whether the notes are hit automatically.</summary>
    public bool IsAuto;
    public LiveBoostType LiveBoost;
    public LiveMusicStruct? LiveMusic;
    public MonitorMovieList? MonitorMovieList;

    public LiveStartStruct() { }

    public LiveStartStruct(string playmusicId, LiveUserDeckStruct liveUserDeck, LiveItemList useLiveItemList, bool isAuto, LiveBoostType liveBoost) =>
        (PlaymusicId, LiveUserDeck, UseLiveItemList, IsAuto, LiveBoost) = (playmusicId, liveUserDeck, useLiveItemList, isAuto, liveBoost);

    public override string Key => PlaymusicId;
}

/// <summary>With a boost, the player pays two or three times the stamina and gets two or three times the rewards.</summary>
public enum LiveBoostType
{
    None = 0,
    TwoBoost = 1,
    ThreeBoost = 2,
}
