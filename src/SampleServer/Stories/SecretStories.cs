namespace Tivane.SampleServer;

/// <summary>A row of what cards hold.</summary>
internal sealed class SecretStory
{
    public string ScenarioId = "";
    public string CardId = "";
    public int ScenarioNo;

    /// <summary>The level of intimacy with its idol at which it opens.</summary>
    public int Intimacy;
}

internal sealed class SecretStories : StoryArea
{
    /// <summary>What the player's cards hold.</summary>
    public IEnumerable<SecretStory> Owned => Master.Of<SecretStory>().Where(row => Cards.Any(card => card.CardId == row.CardId));

    private IEnumerable<OwnedCard> Cards => Of<CardBox>().Cards.Concat(Of<CardBox>().Waiting);

    [WithMasterData, Kept]
    public SecretScenarioList Collect() => new() { ListData = [.. Owned.GroupBy(static row => row.CardId).SelectMany(rows => Link(rows.Select(Show)))] };

    [WithMasterData, Kept]
    public SecretScenarioCountList Count() => new()
    {
        ListData = [.. Collect().ListData.GroupBy(static story => story.CardId).Select(static stories => new SecretScenarioCountStruct
        {
            BaseCardId = int.Parse(stories.Key),
            TotalCount = stories.Count(),
            UnlockedCount = stories.Count(static story => story.IsUnlocked),
        })],
    };

    private SecretScenarioStruct Show(SecretStory row)
    {
        var characterId = Master.Of<Card>()[row.CardId].CharacterId;
        // Of several alike, the best counts.
        var rarity = Cards.Where(card => card.CardId == row.CardId).Max(card => (int)card.Rarity(Master));
        return Show(new SecretScenarioStruct { CharacterId = characterId, CardId = row.CardId, CardName = "CardName" + row.CardId, Rarity = rarity },
            row.ScenarioId, row.ScenarioNo, With<Friendships>().Missing(characterId, row.Intimacy));
    }
}
