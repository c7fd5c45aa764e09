namespace Tivane.SampleServer;

/// <summary>The last story that a player has begun. He may finish it, also when its time has run out meanwhile.</summary>
internal sealed class BegunStory
{
    public string Id = "";
}

internal sealed class Scripts : Area
{
    private const int StonesForReading = 50;

    /// <summary>Gives the script of a story that the player may read. One that has just closed comes without, and with the lists as they are now.</summary>
    [Path("scenario/play")]
    public ScenarioPlayStruct Play(ScenarioPlayStruct request)
    {
        var story = Find(request.ScenarioId);
        // Newcomers can't go around one whose script is lost.
        var isPassedOver = Master.StoryOf(story.ScenarioId) is null && With<Tutorial>().IsInFirstPart;
        if (!story.IsUnlocked && !isPassedOver)
        {
            With<StoryTop>().Collect();
            return new(story.ScenarioId) { StatusCode = StatusCode.Error };
        }
        Of<BegunStory>().Id = story.ScenarioId;
        return new(story.ScenarioId) { CommandList = Read(story.ScenarioId) };
    }

    /// <summary>The first reading is paid, and may open another story.</summary>
    [Path("scenario/finish"), Path("tutorial/setscenarioprogress")]
    public ScenarioProgressStruct Finish(ScenarioProgressStruct request)
    {
        var story = Find(request.ScenarioId);
        if (!story.IsUnlocked && Of<BegunStory>().Id != story.ScenarioId) throw new Refusal(Refusal.Failure, $"'{story.Title}' is still locked.");
        // No story unlocks a song.
        var reply = new ScenarioProgressStruct
        {
            ScenarioId = story.ScenarioId, ScenarioStatus = request.ScenarioStatus, UnLockMusicList = new(), UnLockScenarioList = new(),
        };
        var open = With<StoryTop>().Readable.Select(static story => story.ScenarioId).ToHashSet();
        if (request.ScenarioStatus != ScenarioStatusType.End || !Of<ReadStories>().Ids.Add(story.ScenarioId)) return reply;
        reply.UnLockScenarioList.ListData.AddRange(With<StoryTop>().Readable.Where(story => !open.Contains(story.ScenarioId)));
        With<Deeds>().Count(Deed.Story);
        var gift = new Gift("101", StonesForReading);
        gift.GiveTo(Call.Player, Master);
        reply.Present.PresentGoodsList.Add(gift.Show(Master));
        return reply;
    }

    /// <summary>What the builder has made of a written story, or a page that stands in for it.</summary>
    public ScenarioPlayCommandList Read(string scriptId)
    {
        var commands = Master.StoryOf(scriptId)?.Commands ?? [["Talk", "", "", Master.TextOf("LostStory002")]];
        var records = commands.Select(static line => new ScenarioPlayCommandStruct { CommandName = line[0], Parameters = line[1..] });
        return new() { ListData = [.. records] };
    }

    private ScenarioStruct Find(string scenarioId) =>
        With<StoryTop>().All.FirstOrDefault(story => story.ScenarioId == scenarioId && story.ScenarioNo > 0)
        ?? throw new Refusal(Refusal.Unknown, $"There is no story '{scenarioId}'.");
}
