namespace Tivane;

/// <summary>
/// Limits and rules of the game that client and server share. Some constants aren't used yet, such as those for the choice of supporters.
/// </summary>
public static class ConstList
{
    public const int STAMINA_ONE_UP_SECONDS = 180;

    // The number of requests that a player can have received without replying. The next constant, for those that were sent, isn't used.
    public const int FRIEND_APPROVAL_PENDING_MAX = 99;
    public const int FRIEND_RQUEST_MAX = 99;

    // Friend points: for each time that another player has used the player's card as a supporter, then for using a friend's or a guest's card.
    public const int USED_SUPPORTER_POINT = 100;
    public const int USE_FRIEND_SUPPORTER_POINT = 10;
    public const int USE_GUEST_SUPPORTER_POINT = 5;

    // The choice of supporters, up to GUEST_SUPPORTER_CACHE_QUANTITY. None of these is used yet. The interval is in seconds.
    public const int SUPPORT_SELECT_SUPPORTER_QUANTITY = 20;
    public const int SUPPORT_SELECT_FRIEND_QUANTITY = 10;
    public const int SUPPORT_SELECT_GUEST_RANK_DIFF = 10;
    public const int SUPPORT_SELECT_GUEST_SEARCH_WIDE_UP = 5;
    public const int SUPPORTER_SELECT_INTEVAL = 10800;
    public const int GUEST_SUPPORTER_CACHE_QUANTITY = 300;
    public const int MAX_USER_RANK = 100;
    public const int CARD_LIST_MAX_QUANTITY = 200;
    public const int WAITING_CARD_LIST_MAX_QUANTITY = 300;
    public const int PRESENT_BOX_MAX = 200;
    public const int PRESENT_HISTORY_MAX = 100;
    public const int ITEM_MAX_QUANTITY = 9999999;
    public const int DECORATION_ITEM_MAX_QUANTITY = 99999;
    public const int MEDAL_MAX_QUANTITY = 9999999;
    public const int GOLD_MAX_QUANTITY = 9999999;
    public const int FRIEND_POINT_MAX_QUANTITY = 9999999;
    public const int STONE_MAX_QUANTITY = 9999999;

    // The denominator of probabilities and of the effects of skills and items: 10,000 is 100 %.
    public const int MAX_PROBAVILITY = 10000;
    public const int MIN_PROBAVILITY = 1;
    public const int INTIMACY_MAX_QUANTITY = 500;
    public const int INTIMACY_LEVEL_MAX = 20;

    // How much a card's strength grows in songs of its own attribute.
    public const int ATTRIBUTE_UP_PERCENT = 20;
    public const int NICKNAME_LENGTH_MAX = 10;
    public const int COMMENTS_LENGTH_MAX = 30;

    // How many players the ranking of a song lists.
    public const int PLAYMUSIC_RANK_IN_QUANTITY = 100;

    /// <summary>2038-01-01 00:00:00 at UTC+9, in Unix seconds. As the end of a period it means that the period has no end.</summary>
    public const int MAX_UNIX_TIME = 2145884400;
}
