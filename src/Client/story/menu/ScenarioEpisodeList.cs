using System.Numerics;

namespace Tivane;

/// <summary>Lists the episodes of a group of stories, such as a chapter, an event or a card.</summary>
public sealed class ScenarioEpisodeList : Component
{
    [FromScene] private Template episodeObject = null!;
    [FromScene] private SceneObject episodeGroup = null!;
    private string? shownGroup;

    /// <param name="group">Identifies the group. If another group was shown before, the list starts at its top again.</param>
    /// <param name="onEndScenario">Called with a story's id when the player has read it, or has learned that its period has ended.</param>
    public void Show<T>(string group, IEnumerable<T> stories, Action<string> onEndScenario) where T : ScenarioStruct
    {
        if (group != shownGroup) episodeGroup.Transform.Position = Vector3.Zero;
        shownGroup = group;
        episodeGroup.DestroyChildren();
        foreach (var story in stories.OrderBy(static story => story.ScenarioNo))
            episodeObject.Create<ScenarioEpisodeObject<T>>(episodeGroup, episode => episode.SetEpisodeObject(story, onEndScenario));
    }
}
