namespace Tivane;

/// <summary>
/// Flags that the server stores for each player. The game uses only some of those that begin with TUTORIAL_. Each of these is set as long as the
/// player hasn't seen the help page of a screen.
/// </summary>
public enum FlagType
{
    INITIALIZED = 1,
    TUTORIAL_ENTERED = 2,
    UNLOCK_SERIALCODE = 10,
    NEW_COMER_3 = 20,
    NEW_COMER_7 = 21,
    MONTHLY_PAYMENT_RESET = 40,
    DAILY_LOGGED_IN = 50,
    BIRTHDAY = 51,
    TUTORIAL_HOME = 60,
    TUTORIAL_BEGINNER_MISSION = 61,
    TUTORIAL_STORY = 62,
    TUTORIAL_IDOL = 63,
    TUTORIAL_DECK = 64,
    TUTORIAL_TRAINING = 65,
    TUTORIAL_IDOL_LIST = 66,
    TUTORIAL_FAVORITE = 67,
    TUTORIAL_OFFER = 68,
    TUTORIAL_NOTEPC = 69,
    TUTORIAL_RADIO = 70,
    TUTORIAL_LIVE_SELECT = 71,
    GACHA_STATUS_GAME_RELEASE = 72,
    GACHA_STATUS_MANAGER_MEMORIAL = 73,
    MAINSTORY_FIRST_ACCESS = 1001,
}
