/*
 * Plays on a test server for a month and checks that rewards, songs, cards and ranks last and suit
 * the player's progress. Each day runs through presents, lives, stories, missions, draws and
 * training, in part with what the step before has brought. Scores are computed here with
 * LiveGameScore and sent to the server when a live ends. Start returns a unit, and the tests or
 * Sing collect these in the list of units, from which CheckRanks finds the best score for each
 * song. That list must not be empty when ranks are checked.
 */
using Tivane.SampleServer;
using Judgement = Tivane.LivePlayerParameter.InsideResultType;

namespace Tivane.Tests.Server;

/// <summary>Simulates weeks of play, to check whether the amounts in the tables are balanced.</summary>
public sealed class MonthTests : IDisposable
{
    private const int Day = 86_400;

    private const string Event = "800000001";

    private readonly TestServer server = new(hasGamesContent: true);
    private readonly TestPlayer player;

    /// <summary>The units that the player has used today, each with another supporter.</summary>
    private readonly List<LiveStartStruct> units = [];

    public MonthTests() => player = new TestPlayer(server).Begin();

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    /// <summary>
    /// Each day the player uses up the stamina in lives of a suitable difficulty, receives all presents and rewards, draws cards, and trains the
    /// strongest ones.
    /// </summary>
    [Fact]
    public void A_month_of_daily_play_does_not_run_out_of_rewards_and_reaches_every_song_rank()
    {
        // A lastRewardOn of 0 means that the event still has rewards to give.
        var (ranks, lastRewardOn, kinds) = (new HashSet<RankType>(), 0, 0);
        for (var day = 1; day <= 30; day++)
        {
            player.LogIn().Call<HomeStruct>("home/collect", new() { IsLogin = true });
            TakePresents();
            // Only units of the current day count in the checks below. The player sings on Normal
            // up to day 5, on Hard up to day 12 and then on Expert, until Sing returns null for
            // lack of stamina.
            units.Clear();
            while (Sing(day <= 5 ? DifficultyType.Normal : day <= 12 ? DifficultyType.Hard : DifficultyType.Expert) is { } rank) ranks.Add(rank);
            // Easy and Normal must give at least a C. The upper limits are S on Easy, A on Normal
            // and B on anything harder. So an A on Normal is right, an S there is too good, and on
            // Hard even no rank at all is accepted.
            if (day == 1)
                CheckRanks("A new player", Well, static (song, rank) => (song.Difficulty > DifficultyType.Normal || rank >= RankType.C)
                    && rank <= song.Difficulty switch { DifficultyType.Easy => RankType.S, DifficultyType.Normal => RankType.A, _ => RankType.B });
            // True if exactly one of the two holds: songs on Expert must not give an S, and all
            // others must.
            if (day == 21)
                CheckRanks("A player after three weeks", Well,
                    static (song, rank) => song.Difficulty == DifficultyType.Expert != (rank == RankType.S));
            // Stories and lives come before the missions, missions before the draws, and draws
            // before the training, so that rewards can pay for draws and new cards can be trained
            // on the same day.
            Read();
            TakeMissions();
            Draw();
            Train();
            var cards = player.Call<UserCardList>("card/collect").ListData;
            kinds = cards.Select(static card => card.BaseCardId).Distinct().Count();
            // Without a next reward, its EventId is empty. Only the first such day is kept.
            if (lastRewardOn == 0 && EventPoints().NextReward!.EventId.Length == 0) lastRewardOn = day;
            // After ten days there must be something left of everything. After thirty, this is
            // asked only of the main missions and the cards.
            if (day is 10 or 30)
            {
                var missions = player.Call<MissionTopStruct>("mission/collect");
                Assert.True(missions.MainMission!.MissionList.ListData.Exists(static mission => !mission.IsReceived),
                    $"All missions of the group Main are done on day {day}. Add harder ones to Mission.txt.");
                if (day == 10)
                {
                    Assert.True(player.Call<MainScenarioList>("scenario/collect").ListData.Exists(static story => !story.IsUnlocked),
                        "The whole main story is unlocked on day 10. Raise the Rank of its last episodes in Scenario.txt.");
                    // The side stories came with the reply to scenario/collect above, so that call
                    // has to be made first.
                    Assert.True(player.Last<SideScenarioList>().ListData.Exists(static story => !story.IsUnlocked),
                        "All side stories are unlocked on day 10. Raise the Intimacy of the last ones in SideStory.txt.");
                    Assert.True(missions.SpecialMission!.MissionList.ListData.Exists(static mission => !mission.IsReceived),
                        "All missions of the group Special are done on day 10. Raise their Times in Mission.txt.");
                    Assert.True(EventPoints().Rank > 1,
                        "The player is first in the event's ranking on day 10. Raise the Talent of some players in OtherPlayer.txt.");
                }
                Assert.True(kinds < server.Running.Master.Of<Card>().Count,
                    $"The player has every card on day {day}. Make rare cards rarer in Lottery.txt, or give less for draws.");
            }
            server.Running.Switches.Set($"skip {Day}");
        }
        Assert.True(ranks.IsSupersetOf([RankType.C, RankType.B, RankType.A, RankType.S]),
            $"In a month the player has only got the ranks {string.Join(", ", ranks.Order())}. Change the units in ScoreUnit.txt.");
        // Either the rewards last for the whole month, or they run out on day 21 at the earliest.
        Assert.True(lastRewardOn is 0 or > 20,
            $"The player already had all rewards of the event on day {lastRewardOn}. Raise the RequiredPoint of the last ones in EventReward.txt.");
    }

    /// <summary>On Expert, even the trained unit has to hit more than nine of ten notes for this rank.</summary>
    [Fact]
    public void A_new_unit_with_many_misses_never_gets_rank_S_and_a_trained_one_without_misses_always_does()
    {
        // One started live is enough to have a unit for the check; it is never finished.
        units.Add(Start(Songs["6100000011"]));
        // Misses the notes 4, 8, 12 and so on, so no combo gets longer than 3.
        CheckRanks("A new player who misses every fourth note", static note => note % 4 == 0 ? Judgement.Miss : Judgement.Perfect,
            static (_, rank) => rank != RankType.S);
        server.Running.Switches.Set("player veteran");
        player.LogIn();
        // Removes the new player's unit, so that only trained ones are compared.
        units.Clear();
        // Each start is with another supporter. After four rounds, the units include strong supporters for songs of every attribute.
        for (var i = 0; i < 4; i++) units.AddRange(Songs.Where(static song => song.Difficulty == DifficultyType.Easy).Select(Start));
        CheckRanks("A player with trained cards and no misses", static _ => Judgement.Perfect, static (_, rank) => rank == RankType.S);
        // Here no combo gets longer than 9. Only Expert is checked; on the other difficulties any
        // rank is right.
        CheckRanks("A player with trained cards who misses every tenth note", static note => note % 10 == 0 ? Judgement.Miss : Judgement.Perfect,
            static (song, rank) => song.Difficulty != DifficultyType.Expert || rank != RankType.S);
    }

    private Table<Playmusic> Songs => server.Running.Master.Of<Playmusic>();

    /// <summary>
    /// Computes a rank for each song on each difficulty and collects those that isRight rejects, so
    /// that one failure names all of them. The judge says how the player hits a note, by its
    /// number.
    /// </summary>
    private void CheckRanks(string who, Func<int, Judgement> judge, Func<Playmusic, RankType, bool> isRight)
    {
        var wrong = Songs.Select(song => (Song: song, Rank: RankOf(song, judge))).Where(result => !isRight(result.Song, result.Rank))
            .Select(result => $"{server.Running.Master.Of<Music>()[result.Song.MusicId].Title} on {result.Song.Difficulty}: {result.Rank}").ToList();
        Assert.True(wrong.Count == 0, $"{who} gets ranks that are too good or too bad: {string.Join(", ", wrong)}. "
            + "Name stronger or weaker cards for the difficulty in ScoreUnit.txt, or change the Skills there.");
    }

    /// <summary>Returns the rank that the best of today's units would get for a song.</summary>
    private RankType RankOf(Playmusic song, Func<int, Judgement> judge)
    {
        var score = units.Max(unit => Play(unit, song, judge));
        // Of the ranks whose required score is reached, the highest in the order of the enum
        // counts. If C took 10,000 points and B 20,000, a score of 15,000 would give C. If none is
        // reached, the result is the default value of RankType.
        return LiveCalls.RanksOf(song, server.Running.Master).Where(rank => score >= rank.Score).Select(static rank => rank.Rank).DefaultIfEmpty().Max();
    }

    /// <summary>
    /// The play of a good but not perfect player. The miss is tested first, so it wins on notes
    /// like 150 that are multiples of both 50 and 6. Of 300 notes, 6 are missed, 48 are Great and
    /// 246 Perfect.
    /// </summary>
    private static Judgement Well(int note) => note % 50 == 0 ? Judgement.Miss : note % 6 == 0 ? Judgement.Great : Judgement.Perfect;

    /// <summary>Reads all unlocked stories, and those that are unlocked by that.</summary>
    private void Read()
    {
        // Fetches the stories anew after each one, because finishing it may unlock others. The
        // loop ends only because a finished story comes back as clear. Entries with the number 0
        // are passed over.
        while (Stories().Find(static story => story is { IsUnlocked: true, IsClear: false, ScenarioNo: > 0 }) is { } story)
            player.Call("scenario/finish", new ScenarioProgressStruct { ScenarioId = story.ScenarioId, ScenarioStatus = ScenarioStatusType.End });

        // One request brings all three lists, which are then taken from the last reply.
        List<ScenarioStruct> Stories()
        {
            player.Call<ScenarioTopStruct>("scenario/collect");
            return [.. player.Last<MainScenarioList>().ListData, .. player.Last<SideScenarioList>().ListData, .. player.Last<SecretScenarioList>().ListData];
        }
    }

    private EventTotalPointStruct EventPoints() => player.Call("event/totalPoint", new EventTotalPointStruct { EventId = Event });

    /// <summary>
    /// Receives everything in the box by its ids; an empty box causes no request.
    /// </summary>
    private void TakePresents()
    {
        var waiting = player.Call<PresentBoxStruct>("present/collect").PresentList.ListData;
        if (waiting.Count > 0)
            player.Call("present/receive", new PresentReceiveStruct(PresentReceiveType.All, waiting.ConvertAll(static present => present.PresentBoxId)));
    }

    /// <summary>
    /// Asks for all rewards of each group at once. The replies aren't checked, so a group without a
    /// finished mission doesn't stop the month.
    /// </summary>
    private void TakeMissions()
    {
        var top = player.Call<MissionTopStruct>("mission/collect");
        foreach (var group in new[] { top.MainMission!, top.WeeklyMission!, top.SpecialMission! })
            player.Call("mission/receivepresent", new MissionPresentReceiveStruct(MissionPresentReceiveType.All, group.MissionGroupId, ""));
    }

    /// <summary>Starts a live with the player's strongest unit for this song and the strongest supporter.</summary>
    private LiveStartStruct Start(Playmusic song)
    {
        var attribute = server.Running.Master.Of<Music>()[song.MusicId].Attribute;
        player.Call("deck/deckselectrecommend", new DeckSelectRecommendStruct { DeckIndex = 1, MusicAttribute = attribute });
        var helpers = player.Call("supporter/supportselectdisplaystructnew", new SupportSelectDisplayStruct());
        var best = helpers.SupporterList.ListData.MaxBy(static helper => helper.Rock + helper.Pops + helper.Ballade)!;
        player.Call("deck/collectdeckselectdeck",
            new DeckSelectDisplayStruct { SupporterListVersion = helpers.SupporterListVersion, SupporterPlayerId = best.PlayerId });
        return player.Call("live/livestartstructnew", new LiveStartStruct(song.PlaymusicId, new(1), new(), isAuto: false, LiveBoostType.None));
    }

    /// <returns>The rank; null if the player has not enough stamina for any song.</returns>
    private RankType? Sing(DifficultyType difficulty)
    {
        var stamina = player.Call<UserParameterStruct>("user/userparameter").Stamina;
        var open = player.Call<SelectMusicList>("music/selectmusiclistnew").ListData.Where(static song => song.UnlockText.Length == 0)
            .Select(static song => song.MusicId).ToHashSet();
        // Takes an open song that the stamina is enough for. The remainder makes the choice change
        // with the stamina, yet the same in each run. With the songs 3 and 5, a stamina of 50
        // gives 4 and 6, so song 3 is sung; a stamina of 37 gives 5 and 0, so it is song 5.
        var song = Songs.Where(song => song.Difficulty == difficulty && song.Stamina <= stamina && open.Contains(song.MusicId))
            .MinBy(song => (stamina + int.Parse(song.MusicId)) % 7);
        if (song is null) return null;
        units.Add(Start(song));
        // The score needs the unit that the server has just returned, and the server needs the
        // score to answer with a rank.
        var score = Play(units[^1], song, Well);
        return player.Call("live/livefinishstructnew", new LiveFinishStruct(100, 20, 0, 3, score, 49)).Rank;
    }

    /// <summary>Computes the score that a unit gets for a song, with the effects that its skills have on average.</summary>
    private int Play(LiveStartStruct start, Playmusic song, Func<int, Judgement> judge)
    {
        // Changes the unit itself, which is used for many songs. So the attribute has to be set on
        // each call, and before Initialize, which is given the unit.
        start.LiveMusic!.Attribute = server.Running.Master.Of<Music>()[song.MusicId].Attribute;
        // A new object for each song, so that the effects added below don't pile up from one call
        // to the next.
        var (score, combo, total) = (new LiveGameScore(), 0, 0);
        score.Initialize(start, false);
        var slots = start.LiveUserDeck!.LiveUserDeckSlotList!.ListData;
        var notes = server.Running.Master.NotesIn(song);
        // The leader's and the supporter's skills count in full, those of the cards only for the
        // share of the song in which they are active. A missing skill has no effects and is passed
        // over below.
        IEnumerable<(LiveSkillStruct? Skill, float Share)> skills = [(start.LiveUserDeck.LiveLeaderSkill, 1), (start.LiveSupporter?.LiveLearderSkill, 1),
            .. slots.Select(slot => (slot.LiveCardSkill, slot.LiveCardSkill is { } skill ? ShareOf(skill) : 0))];
        // Each effect goes to every member of the unit, and several effects on the same attribute
        // add up.
        foreach (var (skill, share) in skills)
            foreach (var effect in skill?.EffectList?.ListData ?? [])
                foreach (var member in score.CharacterParamList.Take(slots.Count))
                {
                    // Effects are given in ten-thousandths. A value of 1,500 with a share of 0.5
                    // adds 0.075.
                    var more = effect.EffectValue / 10_000f * share;
                    // AllScoreUp is named in all three conditions, so it raises every attribute.
                    if (effect.EffectType is SkillEffectType.RockScoreUp or SkillEffectType.AllScoreUp) member.RockEffect += more;
                    if (effect.EffectType is SkillEffectType.PopsScoreUp or SkillEffectType.AllScoreUp) member.PopsEffect += more;
                    if (effect.EffectType is SkillEffectType.BalladeScoreUp or SkillEffectType.AllScoreUp) member.BalladeEffect += more;
                }
        // Notes are numbered from 1, as the judges expect. The combo already includes the current
        // note, and AddScore returns the total so far, so the last value is the result.
        for (var note = 1; note <= notes; note++)
        {
            var judgement = judge(note);
            combo = judgement == Judgement.Miss ? 0 : combo + 1;
            total = score.AddScore(judgement, combo);
        }
        return total;
    }

    /// <summary>Returns for which share of a song a card's skill is active, on average. All skills of the game begin by time.</summary>
    private static float ShareOf(LiveSkillStruct skill) =>
        Math.Min(1, skill.Rate / 10_000f * skill.Termination!.TimingValue / skill.Invocation!.TimingValue);

    /// <summary>Draws cards as long as the player can pay for a lottery's largest draw.</summary>
    private void Draw()
    {
        // Each round makes at most one draw and then starts again, because money, items and the
        // number of cards have changed. The first lottery in the line-up that the player can pay
        // for is taken. A round without a draw ends the loop.
        for (var hasDrawn = true; hasDrawn;)
        {
            hasDrawn = false;
            TradeIn();
            var (money, items) = (player.Call<UserMoneyStruct>("user/usermoney"), player.Call<UserItemList>("item/collect").ListData);
            foreach (var lottery in player.Call<GachaTopStruct>("gacha/lineup").GachaList.ListData)
            {
                var draw = lottery.PlayCountList.ListData[^1];
                // Lotteries that aren't paid with stones or friend points cost an item; a player
                // who doesn't have it owns 0.
                var owned = lottery.UseType switch
                {
                    GachaUseType.Stone => money.FreeStone,
                    GachaUseType.ChargedStone => money.PaidStone,
                    GachaUseType.FriendPoint => money.FriendPoint,
                    _ => items.Find(item => item.ItemId == lottery.ItemId)?.Quantity ?? 0,
                };
                if (owned < draw.Quantity) continue;
                var drawn = new GachaPlayStruct(lottery.GachaId, draw.PlayCount, draw.No);
                // A draw that could be repeated has to be accepted with a second request.
                if (player.Call("gacha/draw", drawn).Redrawable) player.Call("gacha/decide", drawn);
                hasDrawn = true;
                break;
            }
        }
    }

    /// <summary>When the card list is nearly full, withdraws all cards but the best of each kind.</summary>
    private void TradeIn()
    {
        var cards = player.Call<UserCardList>("card/collect").ListData;
        // Starts 20 cards below the limit, to keep room for the next draw.
        if (cards.Count < ConstList.CARD_LIST_MAX_QUANTITY - 20) return;
        // Sorting first makes DistinctBy keep the card with the highest level of each kind.
        var best = cards.OrderByDescending(static card => card.Level).DistinctBy(static card => card.BaseCardId).ToHashSet();
        // The card on the player's profile and those in any deck are kept too, even if there is a
        // better one of their kind.
        string[] kept = [player.Call<UserStruct>("user/user").UserCardId,
            .. player.Call<UserDeckList>("deck/collect").ListData.SelectMany(static deck => deck.UserDeckSlotList!.ListData)
                .Select(static slot => slot.UserCardId)];
        // Sells at most 20 cards per request.
        foreach (var part in cards.Where(card => !best.Contains(card) && !kept.Contains(card.UserCardId)).Chunk(20))
            player.Call("card/sell",
                new UserCardSellList { ListData = [.. part.Select(static card => new UserCardSellStruct { UserCardId = card.UserCardId })] });
    }

    /// <summary>
    /// Opens up to two more squares on the training board of each of the six strongest cards, if the player has the items for them.
    /// </summary>
    private void Train()
    {
        // Of several cards of the same kind, only the strongest is trained, so the six are of
        // different kinds.
        foreach (var card in player.Call<UserCardList>("card/collect").ListData.OrderByDescending(static card => card.Rock + card.Pops + card.Ballade)
            .DistinctBy(static card => card.BaseCardId).Take(6))
        {
            var board = player.Call("training/get", new TrainingBoardStruct { UserCardId = card.UserCardId });
            // A square can be opened if it is still closed, if one of its ways is paid with items
            // and the player has enough of each, and if its parent is open or it has none, which
            // is a ParentNodeId of 0. Both squares are chosen by the board as it was fetched, so
            // one whose parent is opened in this round has to wait for the next day.
            var next = board.Nodes.Where(node => !node.Opened
                && node.MaterialGroups.Exists(static way =>
                    way.MaterialGroup == TrainingBoardMaterialType.Item && way.Materials.TrueForAll(static each => each.PosessionQuantity >= each.NeedQuantity))
                && (node.ParentNodeId == 0 || board.Nodes.Exists(parent => parent.NodeId == node.ParentNodeId && parent.Opened))).Take(2);
            foreach (var node in next)
                player.Ask("training/train",
                    new TrainingBoardRequestStruct
                    {
                        UserCardId = card.UserCardId,
                        Nodes = [new() { NodeId = node.NodeId, UsingMaterialGroup = TrainingBoardMaterialType.Item }],
                    });
        }
    }
}
