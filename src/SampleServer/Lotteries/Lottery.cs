namespace Tivane.SampleServer;

/// <summary>A row of the lotteries: which cards come, and how often. Each rarity has a weight of its own, and all of its cards share it.</summary>
internal sealed class Lottery : INeedsTexts
{
    public string LotteryId = "";
    public GachaCategory Category;
    public int DisplayOrder;
    public LotteryTurn Turn;
    public int N, R, SR, SSR, UR;

    /// <summary>Percent of a rarity's weight that go to those of its cards which the present theme has picked.</summary>
    public int PickedShare;

    /// <summary>Each player has it once, and may draw until he likes what he sees.</summary>
    public bool IsRedrawable;

    /// <summary>Whose medals pay for it; none for most.</summary>
    public string EventId = "";

    /// <summary>Those that come at all, the most common first.</summary>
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

    IEnumerable<string> INeedsTexts.TextIds => ["LotteryDescription" + LotteryId];
}

/// <summary>When a lottery goes on to its next theme.</summary>
internal enum LotteryTurn
{
    Never,

    /// <summary>On Mondays.</summary>
    Week,
    Month,

    /// <summary>After each idol's birthday to the next one's.</summary>
    Birthday,
}

/// <summary>A row of what lotteries are about, one after the other. Name, words and picture are found by the id.</summary>
internal sealed class LotteryTheme : INeedsTexts
{
    public string ThemeId = "";
    public string LotteryId = "";

    /// <summary>Who is in the picture: left, middle, right. Whose birthday it is stands in the middle.</summary>
    public List<string> Idols = [];

    /// <summary>Those that come more often.</summary>
    public List<string> Cards = [];

    IEnumerable<string> INeedsTexts.TextIds => ["LotteryName" + ThemeId];
}

/// <summary>A row of how many cards a lottery gives at once, and for what.</summary>
internal sealed class LotteryDraw
{
    public string DrawId = "";
    public string LotteryId = "";
    public int Count;
    public Price Cost = null!;

    /// <summary>At least one of the cards is as rare as this. The most common rarity promises nothing.</summary>
    public RarityType Promise;

    /// <summary>What comes with the cards.</summary>
    public List<Gift> Goods = [];
}
