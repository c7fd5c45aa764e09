namespace Tivane.SampleServer;

/// <summary>Whether the player has ever opened a part of the main story in the menu.</summary>
internal sealed class StoryAccess
{
    public bool HasChosenPart;
}

internal sealed class StoryTop : Area
{
    /// <summary>The stories of all kinds, including those that are still locked.</summary>
    public IEnumerable<ScenarioStruct> All =>
        from list in Lists
        from place in Enumerable.Range(0, list.Count)
        select (ScenarioStruct)list[place];

    /// <summary>The stories that the player can read now, as records that announce newly unlocked stories.</summary>
    public IEnumerable<UnLockScenarioStruct> Readable =>
        All.Where(static story => story is { IsUnlocked: true, ScenarioNo: > 0 }).Select(Announce);

    private BaseList[] Lists =>
    [
        With<MainStory>().Collect(),
        With<SideStories>().Collect(),
        With<SecretStories>().Collect(),
        With<EventStories>().Collect(),
    ];

    /// <summary>Adds to the reply everything that the story menus list.</summary>
    [Path("scenario/collect")]
    public ScenarioTopStruct Collect()
    {
        foreach (var list in Lists) Call.Add(list);
        Call.Add(With<Friendships>().Collect());
        return new() { IsFirstAccess = !Of<StoryAccess>().HasChosenPart };
    }

    /// <exception cref="Refusal">The main story has no such part.</exception>
    [Path("scenario/access")]
    public MainScenarioFirstAccessStruct Access(MainScenarioFirstAccessStruct request)
    {
        if (!Master.Of<Scenario>().Any(scenario => scenario.PartNo == request.PartNo))
            throw new Refusal(Refusal.Unknown, $"There is no part {request.PartNo}.");
        Of<StoryAccess>().HasChosenPart = true;
        return request;
    }

    public static UnLockScenarioStruct Announce(ScenarioStruct story)
    {
        var news = new UnLockScenarioStruct { ScenarioId = story.ScenarioId, ScenarioNo = story.ScenarioNo, Title = story.Title };
        (var type, news.PartNo, news.ChapterNo, news.CharacterId) = story switch
        {
            MainScenarioStruct main => (ScenarioType.Main, main.PartNo, main.ChapterNo, ""),
            SideScenarioStruct side => (ScenarioType.Side, 0, 0, side.CharacterId),
            SecretScenarioStruct secret => (ScenarioType.Secret, 0, 0, secret.CharacterId),
            _ => (ScenarioType.Event, 0, 0, ""),
        };
        news.Type = (int)type;
        return news;
    }

    [Notice(MenuType.Scenario)]
    public int CountNew() => All.Count(static story => story is { IsNew: true, ScenarioNo: > 0 });
}
