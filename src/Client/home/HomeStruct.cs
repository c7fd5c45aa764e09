namespace Tivane;

/// <summary>The data for the home screen. Greeting, login bonuses and announcements are only included on the player's first visit of a day.</summary>
public sealed class HomeStruct : BaseStruct
{
    public string UserId = "";

    /// <summary>Set in the request: whether the player comes from the title screen.</summary>
    public bool IsLogin;
    public LoginBonusList? LoginBonusList;
    public BannerList? BannerList;

    /// <summary>Not used by the client, like <see cref="PresentNoticeCount"/>, which <see cref="MenuNoticeList"/> contains too.</summary>
    public string HomeBackgroundImage = "";
    public int PresentNoticeCount;
    public MiniCharacterList? MiniCharacterList;

    /// <summary>
    /// How often other players have chosen the player's favourite card as support. <see cref="FriendPoint"/> contains the friend points that the
    /// player got for it.
    /// </summary>
    public int SupportCount;
    public int FriendPoint;

    /// <summary>
    /// Not used by the client, like all fields up to <see cref="ExistsUnreceivedPanelMission"/>. The badges show what is new according to
    /// <see cref="MenuNoticeList"/>.
    /// </summary>
    public bool IsNewNotePc;
    public bool IsNewBook;
    public bool IsOccurOffer;
    public int SpecialMissionCount;
    public bool ExistsUnreceivedMission;
    public bool ExistsUnreceivedPanelMission;

    /// <summary>Whether the player has received all rewards of the board "First Steps" for new players.</summary>
    public bool IsCompletePanelMission;
    public HomeNotificationList? NotificationList;

    /// <summary>Text id of the favourite idol's greeting. If "", there is no greeting.</summary>
    public string LoginText = "";
    public string LoginVoiceId = "";

    public bool IsUserBirthday;
    public string UserBirthdayScenarioId = "";
    public string UserBirthdayScenarioTitle = "";

    public override string Key => UserId;
}
