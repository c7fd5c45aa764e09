namespace Tivane;

/// <summary>Contains all the player's data that the client caches, in one record.</summary>
public sealed class UserDataCacheStruct : BaseStruct
{
    public UserStruct User = new();
    public SelectMusicList SelectMusicList = new();
    public UserItemList UserItemList = new();
    public UserCardList UserCardList = new();
    public UserDeckList UserDeckList = new();
    public UserRankMstList UserRankMstList = new();
    public IntimacyLevelMstList IntimacyLevelMstList = new();
}
