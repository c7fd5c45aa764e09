namespace Tivane;

/// <summary>Combines several records of the player's data in one. No call uses it yet.</summary>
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
