namespace Tivane;

/// <summary>What awaits the player at home. The greeting, its bonuses and the announcements come with the first visit of a day.</summary>
public sealed class HomeStruct : BaseStruct
{
    public string UserId = "";

    /// <summary>The player comes straight from the title.</summary>
    public bool IsLogin;
    public LoginBonusList? LoginBonusList;
    public BannerList? BannerList;
    public string HomeBackgroundImage = "";
    public int PresentNoticeCount;
    public MiniCharacterList? MiniCharacterList;

    /// <summary>How often friends have asked for his idols, and the points that this has brought.</summary>
    public int SupportCount;
    public int FriendPoint;
    public bool IsNewNotePc;
    public bool IsNewBook;
    public bool IsOccurOffer;
    public int SpecialMissionCount;
    public bool ExistsUnreceivedMission;
    public bool ExistsUnreceivedPanelMission;

    /// <summary>All beginner missions are done.</summary>
    public bool IsCompletePanelMission;
    public HomeNotificationList? NotificationList;

    /// <summary>The id of the greeting; without one nobody greets.</summary>
    public string LoginText = "";
    public string LoginVoiceId = "";

    /// <summary>The news page doesn't open by itself after the greeting: he has read it.</summary>
    public bool IsNewsKnown;
    public bool IsUserBirthday;
    public string UserBirthdayScenarioId = "";
    public string UserBirthdayScenarioTitle = "";

    public override string Key => UserId;
}
