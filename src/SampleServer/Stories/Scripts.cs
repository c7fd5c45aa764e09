namespace Tivane.SampleServer;

/// <summary>
/// The story that the player has begun last. They may finish it even if it has been locked since then, for example because its event has ended.
/// </summary>
internal sealed class BegunStory
{
    public string Id = "";
}

internal sealed class Scripts : Area
{
    private const int StarsForReading = 50;

    /// <summary>
    /// Returns the script of a story that the player may read. If the story has just been locked, the reply has no script, but contains the current
    /// lists of stories.
    /// </summary>
    [Path("scenario/play")]
    public ScenarioPlayStruct Play(ScenarioPlayStruct request)
    {
        var story = Find(request.ScenarioId);
        // A story without a script is locked. In the first part of the tutorial the player couldn't go on without it, so a short replacement is sent.
        var needsReplacement = Master.StoryOf(story.ScenarioId) is null && With<Tutorial>().IsInFirstPart;
        if (!story.IsUnlocked && !needsReplacement)
        {
            // Called only because it adds the current lists of stories to the reply.
            With<StoryTop>().Collect();
            return new(story.ScenarioId) { StatusCode = StatusCode.Error };
        }
        Of<BegunStory>().Id = story.ScenarioId;
        return new(story.ScenarioId) { CommandList = Read(story.ScenarioId) };
    }

    /// <summary>Marks a story as read. The first time, the player gets a reward, and other stories may be unlocked.</summary>
    [Path("scenario/finish"), Path("tutorial/setscenarioprogress")]
    public ScenarioProgressStruct Finish(ScenarioProgressStruct request)
    {
        var story = Find(request.ScenarioId);
        if (!story.IsUnlocked && Of<BegunStory>().Id != story.ScenarioId) throw new Refusal(Refusal.Failure, $"'{story.Title}' is still locked.");
        // The list of unlocked songs remains empty, because stories don't unlock songs.
        var reply = new ScenarioProgressStruct
        {
            ScenarioId = story.ScenarioId, ScenarioStatus = request.ScenarioStatus, UnLockMusicList = new(), UnLockScenarioList = new(),
        };
        var open = With<StoryTop>().Readable.Select(static story => story.ScenarioId).ToHashSet();
        if (request.ScenarioStatus != ScenarioStatusType.End || !Of<ReadStories>().Ids.Add(story.ScenarioId)) return reply;
        reply.UnLockScenarioList.ListData.AddRange(With<StoryTop>().Readable.Where(story => !open.Contains(story.ScenarioId)));
        With<Deeds>().Count(Deed.Story);
        // 101 is the id of the free stars.
        var gift = new Gift("101", StarsForReading);
        gift.GiveTo(Call.Player, Master);
        reply.Present.PresentGoodsList.Add(gift.Show(Master));
        return reply;
    }

    /// <summary>Returns the commands of a story's script. If it is missing, returns a page that says so.</summary>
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
