namespace Tivane.SampleServer;

/// <summary>How well a player knows each idol.</summary>
internal sealed class Intimacies
{
    public Dictionary<string, int> Points = [];
}

/// <summary>A row of what an idol says only to those who know her well enough: a line of hers for each level.</summary>
internal sealed class IntimacyVoice
{
    public int Level;

    /// <summary>The number of the line among hers.</summary>
    public string Line = "";
}

internal sealed class Friendships : Area
{
    private const int Together = 1, Leading = 2;

    [WithMasterData, Kept]
    public CharacterIntimacyList Collect() => new()
    {
        ListData = [.. Master.Of<Idol>().Select(idol => new CharacterIntimacyStruct { CharacterId = idol.CharacterId, Intimacy = PointsOf(idol.CharacterId), IntimacyLevel = LevelOf(idol.CharacterId) })],
    };

    public int LevelOf(string characterId) => LevelOf(PointsOf(characterId));

    /// <summary>A live brings the player nearer to everybody in the unit, and nearest to its leader.</summary>
    public LiveResultCharacterList Grow(Deck deck)
    {
        Dictionary<string, IntimacyUpStruct> grown = [];
        var members = deck.Cards.Select((card, i) => (Id: card, Slot: i + 1)).Where(static member => member.Id != Deck.Nobody).Select(member => (Of<CardBox>().Find(member.Id).Trained(Master), member.Slot)).ToList();
        var leader = members.Find(member => member.Slot == deck.LeaderSlot).Item1?.CharacterId;
        return new() { ListData = [.. members.Select(Show)] };

        LiveResultCharacterStruct Show((TrainedCard Card, int Slot) member)
        {
            var id = member.Card.CharacterId;
            // Twice in a unit she is still one.
            if (!grown.TryGetValue(id, out var up)) grown.Add(id, up = Grow(id, id == leader ? Leading : Together));
            return new() { CharacterId = id, SlotIndex = member.Slot, DressId = member.Card.DressId, IntimacyUp = up };
        }
    }

    private IntimacyUpStruct Grow(string characterId, int points)
    {
        var closed = StoriesOf(characterId).Where(static story => !story.IsUnlocked).Select(static story => story.ScenarioId).ToHashSet();
        var all = Of<Intimacies>().Points;
        var before = all.GetValueOrDefault(characterId);
        var after = all[characterId] = Math.Min(before + points, Master.Of<IntimacyLevelMstStruct>().Max(static level => level.Intimacy));
        var (level, levelAfter) = (LevelOf(before), LevelOf(after));
        var voices = Master.Of<IntimacyVoice>().Where(voice => voice.Level > level && voice.Level <= levelAfter);
        var opened = StoriesOf(characterId).Where(story => story.IsUnlocked && closed.Contains(story.ScenarioId));
        return new()
        {
            CharacterId = characterId,
            Intimacy = before,
            IntimacyAfter = after,
            Level = level,
            LevelAfter = levelAfter,
            UnLockScenarioList = new() { ListData = [.. opened.Select(Show)] },
            UnLockVoiceList = new() { ListData = [.. voices.Select(voice => new UnLockVoiceStruct { CharacterId = characterId, IntimacyLevel = voice.Level, Title = "VoiceTitle" + voice.Line })] },
        };

        UnLockScenarioStruct Show(ScenarioStruct story) =>
            new() { ScenarioId = story.ScenarioId, Type = (int)(story is SideScenarioStruct ? ScenarioType.Side : ScenarioType.Secret), ScenarioNo = story.ScenarioNo, Title = story.Title, CharacterId = characterId };
    }

    private IEnumerable<ScenarioStruct> StoriesOf(string characterId) =>
    [
        .. With<SideStories>().Collect().ListData.Where(story => story.CharacterId == characterId),
        .. With<SecretStories>().Collect().ListData.Where(story => story.CharacterId == characterId),
    ];

    private int PointsOf(string characterId) => Of<Intimacies>().Points.GetValueOrDefault(characterId);

    private int LevelOf(int points) => Master.Of<IntimacyLevelMstStruct>().Last(level => level.Intimacy <= points).Level;
}
