namespace Tivane.SampleServer;

/// <summary>
/// A row of the table of lotteries. The columns N to UR say how often each rarity is drawn, in relation to each other. All cards of a rarity share
/// this number.
/// </summary>
internal sealed class Lottery : INeedsTexts
{
    public string LotteryId = "";
    public GachaCategory Category;
    public int DisplayOrder;
    public LotteryTurn Turn;
    public int N, R, SR, SSR, UR;

    /// <summary>How often the featured cards of a rarity are drawn, in percent of the draws of that rarity.</summary>
    public int PickedShare;

    /// <summary>Whether the player can draw again until they like the cards. A player can use such a lottery only once.</summary>
    public bool IsRedrawable;

    /// <summary>
    /// Id of the event whose medals pay for the draws. Such a lottery has to change its theme each month, as the event does. Empty for lotteries that
    /// don't belong to an event.
    /// </summary>
    public string EventId = "";

    /// <summary>The rarities that can be drawn, from the lowest to the highest.</summary>
    public IEnumerable<RarityType> Rarities => Enum.GetValues<RarityType>().Where(rarity => WeightOf(rarity) > 0);

    public int WeightOf(RarityType rarity) => rarity switch
    {
        RarityType.N => N,
        RarityType.R => R,
        RarityType.SR => SR,
        RarityType.SSR => SSR,
        RarityType.UR => UR,
        _ => 0,
    };

    // A birthday lottery has a second text for the birthday itself, with "Today" at the end of its id. It is not in this list.
    IEnumerable<string> INeedsTexts.TextIds => ["LotteryDescription" + LotteryId];
}

/// <summary>When a lottery changes to its next theme.</summary>
internal enum LotteryTurn
{
    Never,

    /// <summary>The theme changes each Monday.</summary>
    Week,
    Month,

    /// <summary>The theme changes on the day after an idol's birthday. The next theme is about the idol whose birthday comes next.</summary>
    Birthday,
}

/// <summary>A row of the table of themes, which a lottery has one after the other. Its texts and its picture are found by its id.</summary>
internal sealed class LotteryTheme : INeedsTexts
{
    public string ThemeId = "";
    public string LotteryId = "";

    /// <summary>
    /// Ids of the idols in the theme's picture: left, middle, right. If the theme is about a birthday, it is the birthday of the idol in the middle.
    /// </summary>
    public List<string> Idols = [];

    /// <summary>Ids of the featured cards, which are drawn more often than others.</summary>
    public List<string> Cards = [];

    IEnumerable<string> INeedsTexts.TextIds => ["LotteryName" + ThemeId];
}

/// <summary>A row of the table of draws: how many cards a lottery gives at once, and for which price.</summary>
internal sealed class LotteryDraw
{
    public string DrawId = "";
    public string LotteryId = "";
    public int Count;
    public Price Cost = null!;

    /// <summary>At least one of the drawn cards has this rarity or a higher one. N, the lowest rarity, promises nothing.</summary>
    public RarityType Promise;

    /// <summary>What the player gets together with the cards.</summary>
    public List<Gift> Goods = [];
}
