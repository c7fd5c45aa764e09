using System.Numerics;

namespace Tivane;

/// <summary>The episodes of a group, in a list that begins anew for another group.</summary>
public sealed class ScenarioEpisodeList : Component
{
    [FromScene] private Template episodeObject = null!;
    [FromScene] private SceneObject episodeGroup = null!;
    private string? shownGroup;

    /// <param name="group">Tells this group from others.</param>
    /// <param name="onEndScenario">Gets the id of the story that has been read.</param>
    public void Show<T>(string group, IEnumerable<T> stories, Action<string> onEndScenario) where T : ScenarioStruct
    {
        if (group != shownGroup) episodeGroup.Transform.Position = Vector3.Zero;
        shownGroup = group;
        episodeGroup.DestroyChildren();
        foreach (var story in stories.OrderBy(static story => story.ScenarioNo))
            episodeObject.Create<ScenarioEpisodeObject<T>>(episodeGroup, episode => episode.SetEpisodeObject(story, onEndScenario));
    }
}
