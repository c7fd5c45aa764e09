namespace Tivane.SampleServer;

/// <summary>The player has been to the main story's menu.</summary>
internal sealed class StoryAccess
{
    public bool HasChosenPart;
}

internal sealed class StoryTop : Area
{
    /// <summary>Brings all that the story menus list.</summary>
    [Path("scenario/collect")]
    public ScenarioTopStruct Collect()
    {
        Call.Add(With<MainStory>().Collect());
        return new() { IsFirstAccess = !Of<StoryAccess>().HasChosenPart };
    }

    /// <exception cref="Refusal">There is no such part.</exception>
    [Path("scenario/access")]
    public MainScenarioFirstAccessStruct Access(MainScenarioFirstAccessStruct request)
    {
        if (!Master.Of<Scenario>().Any(scenario => scenario.PartNo == request.PartNo)) throw new Refusal(Refusal.Unknown, $"There is no part {request.PartNo}.");
        Of<StoryAccess>().HasChosenPart = true;
        return request;
    }
}
