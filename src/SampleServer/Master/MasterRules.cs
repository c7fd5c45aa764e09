/*
 * Compares rows of different tables with each other and turns each broken rule into a Mistake at
 * the line of a row. MasterCheck.Find runs it only once all tables have been read without
 * mistakes, so the rules can cast rows to their classes without testing them. Find joins the
 * results of one method per subject. These methods share no state but the tables: they go through
 * rows with Rows, which pairs each row with a function that reports at its line, and ask with
 * Lacks whether a partner row is absent.
 */
using System.Text.RegularExpressions;

namespace Tivane.SampleServer;

/// <summary>
/// Checks rules that concern several tables at once. A row that breaks one is silently ignored by the game, or makes a call fail when a player needs
/// it.
/// </summary>
/// <param name="tables">The tables by name. If one is missing, the rules that need its rows are skipped.</param>
internal sealed partial class MasterRules(IReadOnlyDictionary<string, TableText> tables)
{
    /// <summary>The number of cards in a <see cref="ScoreUnit"/>: six who sing, and the supporter's card.</summary>
    private const int Members = 7;

    /// <summary>How many days, missions, lotteries and idols the client's screens have space for.</summary>
    private const int DaysOfCalendar = 14, MissionsOfBeginners = 8, TabsOfLotteries = 8, IdolsOfLottery = 3;

    /// <summary>
    /// The spreads run all the rules at once and collect their mistakes into one list, so a broken
    /// rule doesn't hide the others. The order here is only the order of the report.
    /// </summary>
    public IEnumerable<Mistake> Find() =>
        [.. Songs(), .. Rarities(), .. Events(), .. Lotteries(), .. Days(), .. Missions(), .. Goods(), .. Offers(), .. Descriptions()];

    /// <summary>
    /// Checks that each song has exactly one Playmusic row per difficulty: the first loop finds
    /// gaps, the second finds duplicates.
    /// </summary>
    private IEnumerable<Mistake> Songs()
    {
        // A song without any Playmusic row gets one mistake for each value of DifficultyType, so
        // every missing row is named.
        foreach (var (song, wrong) in Rows<Music>())
            foreach (var difficulty in Enum.GetValues<DifficultyType>())
                if (Lacks<Playmusic>(row => row.MusicId == song.MusicId && row.Difficulty == difficulty))
                    yield return wrong($"The song has no {difficulty} difficulty; add a row for it to Playmusic.txt.");
        // Grouping keeps the order of the rows, so the first row of a pair of song and difficulty
        // counts as the right one and each later one is reported. Three equal rows give two
        // mistakes, both naming the PlaymusicId of the first.
        foreach (var same in Rows<Playmusic>().GroupBy(static entry => (entry.Row.MusicId, entry.Row.Difficulty)))
            foreach (var (_, wrong) in same.Skip(1))
                yield return wrong($"The song has a row for {same.Key.Difficulty} already, {same.First().Row.PlaymusicId}; take one of them away.");
        foreach (var (unit, wrong) in Rows<ScoreUnit>())
            if (unit.Cards.Count != Members)
                yield return wrong($"Cards: there are {unit.Cards.Count} cards; name {Members}, the six of the unit and the supporter's.");
    }

    /// <summary>
    /// Finds rarities that are missing in other tables. They are reported at the first card of that rarity, because every new rarity begins with a
    /// card.
    /// </summary>
    private IEnumerable<Mistake> Rarities()
    {
        // One card stands for its whole rarity, otherwise the same gap would be reported again for
        // every card that has it.
        foreach (var (card, wrong) in Rows<Card>().DistinctBy(static entry => entry.Row.Rarity))
        {
            var rarity = card.Rarity;
            // A weight above 0 in any single lottery is enough. Lotteries checks the opposite
            // direction, a weight for which no card exists.
            if (Lacks<Lottery>(row => row.WeightOf(rarity) > 0))
                yield return wrong($"{rarity} cards can't be drawn; add a column {rarity} to Lottery.txt with how often they are.");
            if (Lacks<TrainingSquare>(row => row.Rarity == rarity))
                yield return wrong($"{rarity} cards can't be trained; add squares for them to TrainingSquare.txt.");
            // A rarity needs two rows in RarityMstStruct, one with its own number and one with the
            // next. A rarity with the number 3 needs the RarityIds 3 and 4, and each missing one
            // is reported separately.
            foreach (var form in (int[])[(int)rarity, (int)rarity + 1])
                if (Lacks<RarityMstStruct>(row => row.RarityId == form))
                    yield return wrong($"There are no medals for trading in a card of the rarity {form}; add a row for it to RarityMstStruct.txt.");
        }
    }

    /// <summary>
    /// Checks that events don't begin together and that each has its rows in the other tables, then
    /// that each medal shop sells something.
    /// </summary>
    private IEnumerable<Mistake> Events()
    {
        foreach (var same in Rows<PointEvent>().GroupBy(static entry => entry.Row.Begin))
            foreach (var (_, wrong) in same.Skip(1))
                yield return wrong($"Begin: the event {same.First().Row.EventId} begins in the same month, but only one can run; choose another month.");
        // All parts are looked up before any is reported, so a new event without further rows gets
        // the full list of what to add. A part whose table isn't loaded counts as present.
        foreach (var (row, wrong) in Rows<PointEvent>())
        {
            // Event ids are text, while a banner's value is turned into text before the comparison
            // below. Only banners of the type Event count, because the value of another type could
            // equal an event's id by chance.
            var id = row.EventId;
            (bool IsMissing, string What, string Table)[] parts =
            [
                (Lacks<EventMusic>(song => song.EventIds.Contains(id)), "songs", nameof(EventMusic)),
                (Lacks<EventCard>(card => card.EventIds.Contains(id)), "cards with a bonus", nameof(EventCard)),
                (Lacks<EventReward>(reward => reward.EventId == id), "rewards", nameof(EventReward)),
                (Lacks<LiveDrop>(drop => drop.EventId == id), "medals", nameof(LiveDrop)),
                (Lacks<Lottery>(lottery => lottery.EventId == id), "lottery", nameof(Lottery)),
                (Lacks<MedalShop>(shop => shop.EventId == id), "shop", nameof(MedalShop)),
                (Lacks<BannerStruct>(banner => banner.Type == BannerType.Event && $"{banner.Value}" == id), "banner", nameof(BannerStruct)),
                (Lacks<Announcement>(news => news.EventId == id), "announcement", nameof(Announcement)),
            ];
            foreach (var part in parts.Where(static part => part.IsMissing))
                yield return wrong($"The event has no {part.What}; add a row for it to {part.Table}.txt.");
        }
        foreach (var (shop, wrong) in Rows<MedalShop>())
            if (Lacks<MedalGoods>(goods => goods.MedalShopId == shop.MedalShopId)) yield return wrong("The shop has no goods; add some to MedalGoods.txt.");
    }

    /// <summary>
    /// Checks lotteries against their themes, draws and cards, then the limits that the screen and
    /// its texts set.
    /// </summary>
    private IEnumerable<Mistake> Lotteries()
    {
        foreach (var (lottery, wrong) in Rows<Lottery>())
        {
            if (Lacks<LotteryTheme>(row => row.LotteryId == lottery.LotteryId))
                yield return wrong("The lottery has no theme; add a row for it to LotteryTheme.txt.");
            if (Lacks<LotteryDraw>(row => row.LotteryId == lottery.LotteryId))
                yield return wrong("The lottery offers no draws; add a row for it to LotteryDraw.txt.");
            // Rarities with the weight 0 are passed over, so a lottery may leave a rarity out even
            // if no card has it.
            foreach (var rarity in Enum.GetValues<RarityType>())
                if (lottery.WeightOf(rarity) > 0 && Lacks<Card>(card => card.Rarity == rarity))
                    yield return wrong($"{rarity}: there is no such card; add one to Card.txt, or write 0.");
            // An empty EventId means that the lottery belongs to no event; such a lottery may have
            // any Turn.
            if (lottery.EventId.Length > 0 && lottery.Turn != LotteryTurn.Month)
                yield return wrong("Turn: an event's medals expire at the end of each month, and so does its lottery; write Month.");
        }
        // The lotteries of events share a tab, because only one event runs at a time.
        foreach (var (_, wrong) in Rows<Lottery>().OrderBy(static lottery => lottery.Row.DisplayOrder)
            .DistinctBy(static lottery => lottery.Row.EventId.Length > 0 ? "" : lottery.Row.LotteryId).Skip(TabsOfLotteries))
            yield return wrong($"The screen has tabs for only {TabsOfLotteries} lotteries. Replace another lottery, or add a theme to one of them in LotteryTheme.txt.");
        foreach (var (draw, wrong) in Rows<LotteryDraw>())
        {
            // A promise is kept by its own rarity or any higher one. With SR promised, a lottery
            // whose only weight above 0 belongs to a higher rarity passes; the mistake needs all
            // of these weights to be 0. The rule about the button's text is tested only if this
            // one holds.
            var promised = Enum.GetValues<RarityType>().Where(rarity => rarity >= draw.Promise);
            if (Rows<Lottery>().Any(lottery => lottery.Row.LotteryId == draw.LotteryId && promised.All(rarity => lottery.Row.WeightOf(rarity) == 0)))
                yield return wrong($"Promise: this lottery has no cards of {draw.Promise} or above; promise less, or add them in Lottery.txt.");
            else if (draw.Promise is not (RarityType.N or RarityType.SR))
                yield return wrong("Promise: the text on the button promises SR (Gacha013); write SR, or N for no promise.");
        }
        // The number must match exactly: two idols are as wrong as four.
        foreach (var (theme, wrong) in Rows<LotteryTheme>())
            if (theme.Idols.Count != IdolsOfLottery) yield return wrong($"Idols: the lottery's picture shows {IdolsOfLottery} idols; name as many.");
    }

    private IEnumerable<Mistake> Days()
    {
        foreach (var (bonus, wrong) in Rows<LoginBonus>())
        {
            if (Lacks<LoginBonusDay>(day => day.LoginBonusId == bonus.LoginBonusId))
                yield return wrong("The login bonus has no days; add some to LoginBonusDay.txt.");
            // The rules below concern only bonuses of the type Special, so a rule for all login
            // bonuses has to stand above this line.
            if (bonus.Type != LoginBonusType.Special) continue;
            if (bonus.CharacterId.Length == 0) yield return wrong("CharacterId: name the idol who stands beside the calendar.");
            // Fourteen days still fit. From the fifteenth on there is one mistake, at the bonus
            // and not at the surplus days.
            if (Rows<LoginBonusDay>().Count(day => day.Row.LoginBonusId == bonus.LoginBonusId) > DaysOfCalendar)
                yield return wrong($"A calendar has room for {DaysOfCalendar} days; move the others in LoginBonusDay.txt to another one.");
        }
    }

    /// <summary>
    /// Checks the groups of missions first, then the missions themselves, some of whose rules
    /// depend on how long their group lasts.
    /// </summary>
    private IEnumerable<Mistake> Missions()
    {
        string[] places = [MissionGroup.Special, MissionGroup.Weekly, MissionGroup.Main, MissionGroup.Beginner];
        foreach (var (group, wrong) in Rows<MissionGroup>())
        {
            if (!places.Contains(group.MissionGroupId))
                yield return wrong($"No screen shows this group of missions; the groups are {string.Join(", ", places)}.");
            if (group.MissionGroupId == MissionGroup.Beginner && group.Music.Length == 0)
                yield return wrong("Music: the beginners' board promises a song; name one.");
        }
        // Rows keep the order of the table, so the first eight missions of beginners stay and the
        // ninth and later ones are reported.
        var ofBeginners = Rows<Mission>().Where(static entry => entry.Row.MissionGroup == MissionGroup.Beginner);
        foreach (var (_, wrong) in ofBeginners.Skip(MissionsOfBeginners))
            yield return wrong($"The beginners' board has space for {MissionsOfBeginners} missions; put this one into another group.");
        // A group restarts unless it lasts Ever. This is a query and not a list; it runs again for
        // each mission that asks for it.
        var repeated = Rows<MissionGroup>().Where(static group => group.Row.Lasts != MissionSpan.Ever);
        foreach (var (mission, wrong) in Rows<Mission>())
        {
            // The three deeds are tested first, as one pattern, and the group is looked up only
            // for them. In a group that lasts Ever they are allowed.
            if (mission.Deed is Deed.Rank or Deed.Story or Deed.Square && repeated.Any(group => group.Row.MissionGroupId == mission.MissionGroup))
                yield return wrong($"Deed: {mission.Deed} can't be repeated without end, but this group of missions restarts; choose another deed, such as Song.");
            if (mission.Times < 1) yield return wrong("Times: write how often the player has to do it, at least 1.");
            // MasterCheck accepts ids of cards in a column named Goods, so a card among a
            // mission's gifts is found only here.
            if (mission.Goods.Exists(gift => Rows<Card>().Any(card => card.Row.CardId == gift.Id)))
                yield return wrong("Goods: missions can't give cards; give items or money.");
        }
    }

    /// <summary>Finds rewards and shop goods that contain nothing.</summary>
    private IEnumerable<Mistake> Goods() =>
        from wrong in (IEnumerable<Func<string, Mistake>>)
        [
            .. Rows<LoginBonusDay>().Where(static day => day.Row.Goods.Count == 0).Select(static day => day.Wrong),
            .. Rows<Mission>().Where(static mission => mission.Row.Goods.Count == 0).Select(static mission => mission.Wrong),
            .. Rows<ShopGoods>().Where(static goods => goods.Row.Goods.Count == 0 && goods.Row.PaidStars == 0).Select(static goods => goods.Wrong),
        ]
        select wrong("Goods: the row gives nothing; write ids and quantities, like 101x500.");

    /// <summary>Finds offers in the shop that use the same picture. That is a mistake, because each picture contains the name of its offer.</summary>
    private IEnumerable<Mistake> Offers() =>
        from offers in Rows<ShopGoods>().Where(static goods => goods.Row.Category == ShopCategory.Limit).GroupBy(static goods => goods.Row.Image)
        from offer in offers.Skip(1)
        select offer.Wrong($"Image: the picture '{offers.Key}' shows the name of another offer; draw a new one in ShopPictures.cs.");

    /// <summary>
    /// Finds wrong numbers in the descriptions of shop goods. These are written by hand, so they can be forgotten when the goods change.
    /// </summary>
    private IEnumerable<Mistake> Descriptions() =>
        from entry in Rows<ShopGoods>()
        let goods = entry.Row
        let drinks = Rows<Item>().Where(item => goods.Goods.Exists(gift => gift.Id == item.Row.ItemId)).Select(static item => item.Row.Effect)
        from number in Numbers().Matches(goods.Description).Select(static number => number.Value)
        let known = (int[])[goods.Price, goods.PaidStars, goods.Limit, .. goods.Goods.Select(static gift => gift.Quantity), .. drinks]
        where !known.Contains(int.Parse(number.Replace(",", "")))
        select entry.Wrong($"Description: it says {number}, but the row has no such number; correct one of them.");

    /// <summary>
    /// Matches a digit and all digits and commas after it, so that "1,500" is one number and not
    /// two. Descriptions removes the commas before it parses, which also copes with a comma that
    /// ends a clause, as in "10, ".
    /// </summary>
    [GeneratedRegex(@"\d[\d,]*")]
    private static partial Regex Numbers();

    /// <summary>
    /// Finds the table by the name of the class T, and returns nothing if it isn't loaded. The
    /// function beside each row remembers the row's line, so rules need only write the message.
    /// </summary>
    private IEnumerable<(T Row, Func<string, Mistake> Wrong)> Rows<T>() =>
        tables.TryGetValue(typeof(T).Name, out var table)
            ? table.Rows.Values.Select(row => ((T)row.Value, (Func<string, Mistake>)(message => table.Wrong(row.Line, message))))
            : [];

    /// <summary>
    /// Whether the table is loaded but has no row as wanted. A loaded table without rows lacks
    /// everything, while one that isn't loaded lacks nothing; testing Rows alone would report every
    /// partner row as missing in the second case.
    /// </summary>
    private bool Lacks<T>(Func<T, bool> wanted) => tables.ContainsKey(typeof(T).Name) && !Rows<T>().Any(entry => wanted(entry.Row));
}
