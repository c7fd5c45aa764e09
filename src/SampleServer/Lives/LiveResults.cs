namespace Tivane.SampleServer;

/// <summary>
/// A row of the table of items that players get for a live with at least this rank. Without an attribute, the row is valid for all songs.
/// </summary>
internal sealed class LiveDrop
{
    public string LiveDropId = "";
    public AttributeType Attribute;
    public RankType Rank;

    /// <summary>Id of an event. Only lives with that event's songs give the item. Empty for all songs.</summary>
    public string EventId = "";
    public Gift Item = null!;
}

/// <summary>The calls that end a live: they store its result and give the rewards.</summary>
internal sealed class LiveResults : Area
{
    /// <summary>Rewards for each unit of stamina that the song costs, and for each rank of the result: once for C, up to four times for S.</summary>
    private const int ExpPerStamina = 10, GoldPerStamina = 60, GoldPerRank = 200;

    /// <summary>
    /// Stores the result of the last live that was started, and only once. A live can't be failed: every song that was played to its end counts as
    /// cleared.
    /// </summary>
    [Path("live/livefinishstructnew"), RepeatedByClient]
    public LiveFinishStruct Finish(LiveFinishStruct request)
    {
        var (reply, live) = (CountResult(request), Of<StartedLive>());
        // After their first song outside the tutorial, the player is led to the current event.
        Of<EventNews>().HasSung = true;
        if (With<Events>().OfSong(live.PlaymusicId) is { Length: > 0 } eventId) With<Events>().GivePoints(eventId, reply, live);
        return reply;
    }

    /// <summary>
    /// Stores the result of a live in the tutorial. It gives no event points, because their pop-ups would lead the new player away from the result.
    /// </summary>
    [Path("tutorial/livefinish"), RepeatedByClient]
    public LiveFinishStruct FinishFirst(LiveFinishStruct request) => CountResult(request);

    private LiveFinishStruct CountResult(LiveFinishStruct request)
    {
        var live = Of<StartedLive>();
        if (!live.IsOpen) throw new Refusal(Refusal.Unknown, "No live has been started whose result is missing.");
        live.IsOpen = false;
        var playmusic = Master.Of<Playmusic>().Find(live.PlaymusicId) ?? throw new Refusal(ErrorCode.Outdated, "This song has been withdrawn.");
        var locked = With<MainStory>().LockedIds();
        var reachedRanks = LiveCalls.RanksOf(playmusic, Master)
            .Where(rank => request.Score >= rank.Score)
            .Select(static rank => rank.Rank);
        var reply = new LiveFinishStruct(request.Perfect, request.Great, request.Good, request.Miss, request.Score, request.Combo)
        {
            Rank = reachedRanks.DefaultIfEmpty().Max(),
            ClearType = ClearTypeOf(request, live.IsAuto),
            LiveBoost = live.Boost,
            PlaymusicMissionList = With<MusicCalls>().MissionsOf(playmusic),
            // Songs that a higher player rank unlocks are listed in RankUp.
            UnLockMusicList = new(),
            LiveResultCharacterList = With<Friendships>().RaiseIntimacy(With<DeckCalls>().Find(live.DeckIndex)),
            Supporter = With<Friends>().Suggest(live.SupporterId),
        };
        With<Deeds>().Count(Deed.Song);
        // If the supporter is a real player on this server, their home screen tells them later that their card has helped.
        With<OtherPlayers>().CountAppearance(live.SupporterId);
        CountRecord(playmusic, reply);
        Earn(playmusic, reply, live);
        reply.UnLockMainScenario = With<MainStory>().OpenByLive(locked);
        return reply;
    }

    /// <summary>Returns how well the song was cleared. The rules are those of the live screen, which has already shown the outcome.</summary>
    private static PlaymusicClearType ClearTypeOf(LiveFinishStruct counts, bool isAuto) => counts switch
    {
        { Great: 0, Good: 0, Miss: 0 } => PlaymusicClearType.PerfectFullCombo,
        { Miss: 0 } when !isAuto => PlaymusicClearType.FullCombo,
        _ => PlaymusicClearType.Clear,
    };

    private void CountRecord(Playmusic playmusic, LiveFinishStruct reply)
    {
        var records = Of<MusicRecords>().Best;
        var before = records.GetValueOrDefault(playmusic.PlaymusicId) ?? new();
        // AttainsCount is how often the player has finished the song.
        (reply.PreHighScore, reply.PreMaxCombo, reply.PreAttainsCount) = (before.MaxScore, before.MaxCombo, before.AttainsCount);
        var missions = reply.PlaymusicMissionList!.ListData;
        // The icon of a mission's reward is the id of the item.
        foreach (var mission in missions.Where(reply.HasReached)) new Gift(mission.Icon, mission.Quantity).GiveTo(Call.Player, Master);
        var best = reply.BestAfter;
        best.ClearType = (PlaymusicClearType)Math.Max((int)before.ClearType, (int)reply.ClearType);
        best.ScoreRank = RankOf(PlaymusicMissionType.Score);
        best.ComboRank = RankOf(PlaymusicMissionType.Combo);
        best.AttainsRank = RankOf(PlaymusicMissionType.Attains);
        records[playmusic.PlaymusicId] = best;

        RankType RankOf(PlaymusicMissionType type) => missions
            .Where(mission => mission.MissionType == type && mission.IsReachedWith(best))
            .Select(static mission => mission.RankType)
            .DefaultIfEmpty()
            .Max();
    }

    private void Earn(Playmusic playmusic, LiveFinishStruct reply, StartedLive live)
    {
        var boost = (int)live.Boost + 1;
        reply.Gold = (playmusic.Stamina * GoldPerStamina + (int)reply.Rank * GoldPerRank) * boost;
        var isFriend = With<Supporters>().IsFriend(live.SupporterId);
        reply.FriendPoint = (isFriend ? ConstList.USE_FRIEND_SUPPORTER_POINT : ConstList.USE_GUEST_SUPPORTER_POINT) * boost;
        Gift.Of(ItemCategory.Gold, reply.Gold, Master).GiveTo(Call.Player, Master);
        Gift.Of(ItemCategory.FriendPoint, reply.FriendPoint, Master).GiveTo(Call.Player, Master);
        reply.Items = Drop(playmusic, reply.Rank, live.Items, boost);

        var rank = With<Parameters>().Parameter().Rank;
        reply.Exp = With<Parameters>().AddExp(playmusic.Stamina * ExpPerStamina * boost);
        var rankAfter = With<Parameters>().Parameter().Rank;
        With<Deeds>().Count(Deed.Rank, rankAfter - rank);
        var opened = Master.Of<Music>()
            .Where(music => With<MusicCalls>().IsLocked(music, rank) && !With<MusicCalls>().IsLocked(music, rankAfter))
            .Select(static music => new UnLockMusicStruct { Icon = music.MusicId, Title = music.Title, Singer = music.Singer });
        reply.RankUp = new()
        {
            Rank = rank,
            RankAfter = rankAfter,
            UnLockMusicList = new() { ListData = [.. opened] },
            UnLockScenarioList = new(),
        };
    }

    private LiveResultItemList Drop(Playmusic playmusic, RankType rank, List<string> used, int boost)
    {
        var attribute = Master.Of<Music>()[playmusic.MusicId].Attribute;
        var eventId = With<Events>().OfSong(playmusic.PlaymusicId);
        var drops = Master.Of<LiveDrop>().Where(drop =>
            rank >= drop.Rank
            && (drop.Attribute == attribute || drop.Attribute == AttributeType.None)
            && (drop.EventId.Length == 0 || drop.EventId == eventId));
        // By how much the items that the player has used raise the quantities, in hundredths of a percent.
        var raise = used
            .Select(Master.Of<Item>().Find)
            .OfType<Item>()
            .Where(static item => item.EffectType == ItemEffectType.DropUp)
            .Sum(static item => item.EffectValue);
        var factor = 1 + raise / 10_000f;
        var items = new LiveResultItemList();
        foreach (var drop in drops)
        {
            var gift = drop.Item with { Quantity = (int)MathF.Ceiling(drop.Item.Quantity * factor) * boost };
            gift.GiveTo(Call.Player, Master);
            items.ListData.Add(new() { Icon = gift.Id, Quantity = gift.Quantity });
        }
        return items;
    }
}
