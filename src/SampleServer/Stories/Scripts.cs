using System.Text.Json;

namespace Tivane.SampleServer;

internal sealed class Scripts : Area
{
    /// <summary>Gives the script of a story that the player may read.</summary>
    [Path("scenario/play")]
    public ScenarioPlayStruct Play(ScenarioPlayStruct request)
    {
        var story = With<MainStory>().Find(request.ScenarioId);
        if (!story.IsUnlocked) throw new Refusal(Refusal.Failure, $"'{story.Title}' is still locked.");
        return new(story.ScenarioId) { CommandList = Read(story.ScenarioId) };
    }

    /// <summary>Each command is a list: its name, and its parameters.</summary>
    private ScenarioPlayCommandList Read(string scenarioId)
    {
        var file = Path.Combine(Master.Folder, "Script", scenarioId + ".json");
        if (!File.Exists(file)) throw new Refusal(Refusal.Unknown, $"The story {scenarioId} has no script yet.");
        return new() { ListData = [.. JsonSerializer.Deserialize<List<List<string>>>(File.ReadAllText(file))!.Select(static line => new ScenarioPlayCommandStruct { CommandName = line[0], Parameters = line[1..] })] };
    }
}
