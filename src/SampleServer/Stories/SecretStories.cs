namespace Tivane.SampleServer;

/// <summary>A row of what cards hold.</summary>
internal sealed class SecretStory
{
    public string ScenarioId = "";
    public string CardId = "";
    public int ScenarioNo;

    /// <summary>How far the card has to be trained for it.</summary>
    public int Level;
}

internal sealed class SecretStories : StoryArea
{
    /// <summary>Those of the cards that the player has. Of several alike, the best counts.</summary>
    [WithMasterData, Kept]
    public SecretScenarioList Collect()
    {
        var cards = Of<CardBox>().Cards.Concat(Of<CardBox>().Waiting).ToLookup(static card => card.CardId);
        return new() { ListData = [.. Master.Of<SecretStory>().Where(row => cards.Contains(row.CardId)).GroupBy(static row => row.CardId).SelectMany(rows => Link(rows.Select(row => Show(row, [.. cards[row.CardId]]))))] };
    }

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

    private SecretScenarioStruct Show(SecretStory row, List<OwnedCard> cards) => Show(new SecretScenarioStruct
    {
        CharacterId = Master.Of<Card>()[row.CardId].CharacterId,
        CardId = row.CardId,
        CardName = "CardName" + row.CardId,
        Rarity = cards.Max(card => (int)card.Rarity(Master)),
    }, row.ScenarioId, row.ScenarioNo, cards.Max(static card => card.Level) >= row.Level ? [] : [$"Train the card to level {row.Level}."]);
}
