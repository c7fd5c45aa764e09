namespace Tivane.SampleServer;

/// <summary>A row of the table of secret stories, which belong to cards.</summary>
internal sealed class SecretStory
{
    public string ScenarioId = "";
    public string CardId = "";
    public int ScenarioNo;

    /// <summary>The friendship level with the card's idol from which on the story can be read.</summary>
    public int Intimacy;

    /// <summary>Whether the story is unlocked by a square on the card's training board.</summary>
    public bool IsOnBoard;
}

internal sealed class SecretStories : StoryArea
{
    /// <summary>
    /// Returns the secret stories of all cards that the player owns. If there are several copies of a card, the highest rarity among them is shown.
    /// </summary>
    [WithMasterData, CachedByClient]
    public SecretScenarioList Collect()
    {
        var cards = Of<CardBox>().Cards.Concat(Of<CardBox>().Waiting).ToLookup(static card => card.CardId);
        var stories = Master.Of<SecretStory>()
            .Where(row => cards.Contains(row.CardId))
            .GroupBy(static row => row.CardId)
            .SelectMany(rows => Link(rows.Select(row => Show(row, [.. cards[row.CardId]]))));
        return new() { ListData = [.. stories] };
    }

    [WithMasterData, CachedByClient]
    public SecretScenarioCountList Count() => new()
    {
        ListData = [.. Collect().ListData.GroupBy(static story => story.CardId).Select(static stories => new SecretScenarioCountStruct
        {
            BaseCardId = int.Parse(stories.Key),
            TotalCount = stories.Count(),
            UnlockedCount = stories.Count(static story => story.IsUnlocked),
        })],
    };

    private SecretScenarioStruct Show(SecretStory row, List<OwnedCard> cards)
    {
        var story = new SecretScenarioStruct
        {
            CharacterId = Master.Of<Card>()[row.CardId].CharacterId,
            CardId = row.CardId,
            CardName = "CardName" + row.CardId,
            Rarity = cards.Max(card => (int)card.Trained(Master).Rarity),
        };
        return Show(story, row.ScenarioId, row.ScenarioNo, [.. Missing(row)]);
    }

    private IEnumerable<string> Missing(SecretStory row)
    {
        var found = Of<CardBox>().FoundStories;
        // A story on the training board continues the card's earlier ones, so it opens them too, whatever friendship level they need.
        var isContinued = Master.Of<SecretStory>()
            .Any(next => next.CardId == row.CardId && next.ScenarioNo > row.ScenarioNo && found.Contains(next.ScenarioId));
        if (!isContinued && With<Friendships>().LevelOf(Master.Of<Card>()[row.CardId].CharacterId) < row.Intimacy)
            yield return Master.TextOf("StoryLock005", row.Intimacy);
        if (row.IsOnBoard && !found.Contains(row.ScenarioId)) yield return Master.TextOf("StoryLock006");
    }
}
