namespace Tivane.SampleServer;

/// <summary>
/// The calls that start a live. The client's screens only let the player start lives that are allowed, so a request that breaks a rule is answered
/// with a <see cref="Refusal"/>.
/// </summary>
internal sealed class LiveCalls : Area
{
    /// <summary>The score that each rank requires, as a share of the song's full score.</summary>
    private static readonly (RankType Rank, float Share)[] ranks = [(RankType.C, 0.25f), (RankType.B, 0.45f), (RankType.A, 0.65f), (RankType.S, 0.85f)];

    /// <summary>
    /// Starts a live: takes the stamina and the items, and returns everything that the live needs. If the client starts it again without selecting a
    /// unit anew, the first live has never begun: the reply was lost, or the player has declined a download. Then they get back what it cost.
    /// </summary>
    [Path("live/livestartstructnew")]
    public LiveStartStruct Start(LiveStartStruct request) => Start(request, isFree: false);

    /// <summary>
    /// Starts a live in the tutorial. It costs no stamina, because a new player who closes the game too often during their first song could otherwise
    /// not go on.
    /// </summary>
    [Path("tutorial/livestart")]
    public LiveStartStruct StartFirst(LiveStartStruct request) => Start(request, isFree: With<Tutorial>().IsInFirstPart);

    /// <summary>Returns the scores that the song requires for the ranks from C to S.</summary>
    public static IEnumerable<LiveScoreRankStruct> RanksOf(Playmusic playmusic, Master master) =>
        ranks.Select(rank => new LiveScoreRankStruct { Rank = rank.Rank, Score = (int)(master.FullScoreOf(playmusic) * rank.Share) });

    private LiveStartStruct Start(LiveStartStruct request, bool isFree)
    {
        var playmusic = Master.Of<Playmusic>().Find(request.PlaymusicId) ?? throw new Refusal(Refusal.Unknown, "There is no such song.");
        if (With<MusicCalls>().IsLocked(Master.Of<Music>()[playmusic.MusicId]))
            throw new Refusal(Refusal.Unknown, "This song is still locked.");
        var deck = With<DeckCalls>().Find(request.LiveUserDeck?.DeckIndex ?? 0);
        if (deck.Cards[deck.LeaderSlot - 1] == Deck.EmptySlot) throw new Refusal(Refusal.Unknown, "This unit has no leader.");
        if (!Enum.IsDefined(request.LiveBoost)) throw new Refusal(Refusal.Unknown, "There is no such boost.");
        var live = Of<StartedLive>();
        if (live.IsOpen) Refund(live);
        live.IsOpen = true;
        live.PlaymusicId = playmusic.PlaymusicId;
        live.DeckIndex = deck.Index;
        live.Boost = request.LiveBoost;
        live.IsAuto = request.IsAuto;
        live.Stamina = isFree ? 0 : playmusic.Stamina * ((int)request.LiveBoost + 1);
        live.Items = [.. (request.UseLiveItemList?.ListData ?? []).Select(static item => item.ItemId)];
        With<Parameters>().TakeStamina(live.Stamina);
        return new(playmusic.PlaymusicId, Show(deck), UseItems(live.Items), request.IsAuto, request.LiveBoost)
        {
            LiveMusic = Show(playmusic),
            MonitorMovieList = Movies(Master.Of<Music>()[playmusic.MusicId]),
            LiveSupporter = With<Supporters>().Show(live.SupporterId, deck),
        };
    }

    /// <summary>
    /// Gives back what a live without a result has cost: after a login, and when a player who has declined the download for the live returns to the
    /// supporters or to the home screen. A player who leaves a running live returns to the list of songs, which ends the live without a refund.
    /// </summary>
    public void RefundUnfinished()
    {
        var live = Of<StartedLive>();
        if (live.IsOpen) Refund(live);
        live.IsOpen = false;
    }

    private void Refund(StartedLive live)
    {
        With<Parameters>().GiveStamina(live.Stamina);
        live.Items.Select(static id => new Gift(id, 1)).GiveTo(Call.Player, Master);
    }

    private LiveItemList UseItems(List<string> wanted)
    {
        var items = wanted.ConvertAll(id => Master.Of<Item>().Find(id) is { Category: ItemCategory.Live } item
            ? new LiveItemStruct { ItemId = item.ItemId, EffectType = item.EffectType, EffectValue = item.EffectValue }
            : throw new Refusal(Refusal.Unknown, "There is no such item."));
        wanted.Select(static id => new Price(id, 1)).TakeFrom(Call.Player, Master);
        return new() { ListData = items };
    }

    /// <summary>Returns the id of the film for each monitor on the stage, in each part of the song.</summary>
    private static MonitorMovieList Movies(Music music) => new()
    {
        ListData =
        [
            .. from monitor in Enum.GetValues<MonitorType>()
               from melody in Enum.GetValues<MelodyType>()
               select new MonitorMovieStruct
               {
                   Monitor = monitor,
                   Melody = melody,
                   MovieId = melody == MelodyType.Chorus ? music.ChorusMovie : music.VerseMovie,
               },
        ],
    };

    private LiveMusicStruct Show(Playmusic playmusic)
    {
        var music = Master.Of<Music>()[playmusic.MusicId];
        return new()
        {
            MusicId = music.MusicId,
            SoundSource = music.MusicId,
            Icon = music.MusicId,
            LiveStage = music.Stage,
            LiveFloor = music.Floor,
            Title = music.Title,
            Attribute = music.Attribute,
            Chorus = Master.ChorusOf(music),
            Composer = music.Composer,
            Lyricist = music.Lyricist,
            Singer = music.Singer,
            Difficulty = playmusic.Difficulty,
            Level = playmusic.Level,
            LiveScoreRankList = new() { ListData = [.. RanksOf(playmusic, Master)] },
        };
    }

    private LiveUserDeckStruct Show(Deck deck)
    {
        var leader = Of<CardBox>().Find(deck.Cards[deck.LeaderSlot - 1]).Trained(Master).Kind;
        var members = deck.Cards
            .Select((card, i) => (Id: card, Slot: i + 1))
            .Where(static member => member.Id != Deck.EmptySlot);
        return new(deck.Index)
        {
            LearderSlotIndex = deck.LeaderSlot,
            LiveLeaderSkill = LiveSkills.ShowLeader(Master.Of<LeaderSkill>()[leader.LeaderSkill], deck),
            LeaderSkillVoiceId = Voices.Skill(leader.CharacterId),
            LastNortsVoiceId = Voices.LastNote(leader.CharacterId),
            FullComboVoiceId = Voices.FullCombo(leader.CharacterId),
            PerfectFullComboVoiceId = Voices.FullCombo(leader.CharacterId),
            LiveUserDeckSlotList = new() { ListData = [.. members.Select(member => Show(Of<CardBox>().Find(member.Id), member.Slot, deck))] },
        };
    }

    private LiveUserDeckSlotStruct Show(OwnedCard card, int slot, Deck deck)
    {
        var trained = card.Trained(Master);
        return new()
        {
            SlotIndex = slot,
            CardId = trained.ShownCardId,
            CharacterId = trained.CharacterId,
            DressId = trained.DressId,
            Attribute = trained.Attribute,
            Rock = trained.Rock,
            Pops = trained.Pops,
            Ballade = trained.Ballade,
            LiveCardSkill = LiveSkills.Show(trained, deck),
            SkillVoiceIds = [Voices.Skill(trained.CharacterId)],
        };
    }
}
