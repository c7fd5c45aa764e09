using System.Collections;

namespace Tivane;

/// <summary>
/// Tile for a still (a picture from a story) in the album. There are two templates: one for unlocked stills, and a placeholder for locked ones.
/// </summary>
public sealed class BookStillObject : Component
{
    [FromScene] private string mainScenarioTextId = "BookStillAlbum006", eventScenarioTextId = "BookStillAlbum007";

    /// <summary>Null in the template for locked stills, which contains only a description of how to unlock the still.</summary>
    [FromScene] private Image? image;
    [FromScene] private SceneObject? newIcon;
    [FromScene] private StandardText? descriptionText, titleText, scenarioText;
    private BookStillStruct still = new();
    private Action<BookStillObject>? popupAction;

    public string StillId => still.StillId;

    /// <summary>The area from which the enlarged still grows.</summary>
    public Transform Picture => image?.Transform ?? Transform;

    /// <summary>Shows a still in this tile. Ends when the still's thumbnail has loaded.</summary>
    public IEnumerator SetStill(BookStillStruct still, Action<BookStillObject> popupAction, bool isMainScenario)
    {
        (this.still, this.popupAction) = (still, popupAction);
        if (newIcon is not null) newIcon.Active = still is { IsNew: true, IsUnlocked: true };
        titleText?.SetTextId(still.Title);
        descriptionText?.SetTextParams(still.Description);
        if (scenarioText is not null) SetScenarioText(scenarioText, isMainScenario);
        if (image is not null) yield return image.Load(PathHelper.StillThumbnailPath(StillId));
    }

    private void SetScenarioText(StandardText label, bool isMainScenario)
    {
        var known = UserService.Instance.StructCache;
        if (isMainScenario && known.Get<MainScenarioList>()?.ListData.Find(story => story.ScenarioId == still.ScenarioId) is { } episode)
            label.SetTextId(mainScenarioTextId, episode.ChapterNo, episode.ScenarioNo);
        else if (!isMainScenario && known.Get<EventScenarioList>()?.ListData.Find(story => story.ScenarioId == still.ScenarioId) is { } eventStory)
            label.SetTextId(eventScenarioTextId, eventStory.ScenarioNo);
        else label.Text = "";
    }

    private void OnStillThumbnail()
    {
        still.IsNew = false;
        if (newIcon is not null) newIcon.Active = false;
        popupAction?.Invoke(this);
    }
}
