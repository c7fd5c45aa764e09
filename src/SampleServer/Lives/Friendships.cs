namespace Tivane.SampleServer;

/// <summary>The player's friendship points with each idol. In the client's records, friendship is called intimacy.</summary>
internal sealed class Intimacies
{
    public Dictionary<string, int> Points = [];
}

/// <summary>A row of the table of voice lines that are unlocked by friendship levels. Each row stands for one line of every idol.</summary>
internal sealed class IntimacyVoice : INeedsTexts
{
    public int Level;

    /// <summary>Number of the voice line among all lines of an idol.</summary>
    public string Line = "";

    IEnumerable<string> INeedsTexts.TextIds => ["VoiceTitle" + Line];
}

internal sealed class Friendships : Area
{
    private const int MemberPoints = 1, LeaderPoints = 2;

    [WithMasterData, CachedByClient]
    public CharacterIntimacyList Collect() => new()
    {
        ListData = [.. Master.Of<Idol>()
            .Select(idol => new CharacterIntimacyStruct
            {
                CharacterId = idol.CharacterId,
                Intimacy = PointsOf(idol.CharacterId),
                IntimacyLevel = LevelOf(idol.CharacterId),
            })],
    };

    public int LevelOf(string characterId) => LevelOf(PointsOf(characterId));

    /// <summary>Adds friendship points for a live: some for every idol in the unit, and more for its leader.</summary>
    public LiveResultCharacterList RaiseIntimacy(Deck deck)
    {
        var members = deck.Cards
            .Select((card, i) => (Id: card, Slot: i + 1))
            .Where(static member => member.Id != Deck.EmptySlot)
            .Select(member => (Card: Of<CardBox>().Find(member.Id).Trained(Master), member.Slot))
            // The client adds up the points of neighbouring entries of the same idol only once.
            .GroupBy(static member => member.Card.CharacterId)
            .SelectMany(static same => same)
            .ToList();
        var leader = members.Find(member => member.Slot == deck.LeaderSlot).Card?.CharacterId;
        var (all, most) = (Of<Intimacies>().Points, Master.Of<IntimacyLevelMstStruct>().Max(static level => level.Intimacy));
        // The stories that can be read before the friendship points are added. Further ones that can be read afterwards were unlocked by these
        // points.
        var open = With<StoryTop>().Readable.Select(static story => story.ScenarioId).ToHashSet();
        // An idol who is in the unit twice gets points only once.
        var before = members.Select(static member => member.Card.CharacterId).Distinct().ToDictionary(static id => id, PointsOf);
        foreach (var (id, points) in before) all[id] = Math.Min(points + (id == leader ? LeaderPoints : MemberPoints), most);
        var opened = With<StoryTop>().Readable.Where(story => !open.Contains(story.ScenarioId)).ToLookup(static story => story.CharacterId);
        return new()
        {
            ListData = [.. members.Select(member => new LiveResultCharacterStruct
            {
                CharacterId = member.Card.CharacterId,
                SlotIndex = member.Slot,
                DressId = member.Card.DressId,
                IntimacyUp = Show(member.Card.CharacterId, before[member.Card.CharacterId], opened[member.Card.CharacterId]),
            })],
        };
    }

    private IntimacyUpStruct Show(string characterId, int before, IEnumerable<UnLockScenarioStruct> stories)
    {
        var (level, levelAfter) = (LevelOf(before), LevelOf(characterId));
        var voices = Master.Of<IntimacyVoice>()
            .Where(voice => voice.Level > level && voice.Level <= levelAfter)
            .Select(voice => new UnLockVoiceStruct { CharacterId = characterId, IntimacyLevel = voice.Level, Title = "VoiceTitle" + voice.Line });
        return new()
        {
            CharacterId = characterId,
            Intimacy = before,
            IntimacyAfter = PointsOf(characterId),
            Level = level,
            LevelAfter = levelAfter,
            UnLockScenarioList = new() { ListData = [.. stories] },
            UnLockVoiceList = new() { ListData = [.. voices] },
        };
    }

    private int PointsOf(string characterId) => Of<Intimacies>().Points.GetValueOrDefault(characterId);

    private int LevelOf(int points) => Master.Of<IntimacyLevelMstStruct>().Last(level => level.Intimacy <= points).Level;
}
