using System.Collections;

namespace Tivane;

/// <summary>A still on a page of the album, or the place that waits for it.</summary>
public sealed class BookStillObject : Component
{
    [FromScene] private string mainScenarioTextId = "BookStillAlbum006", eventScenarioTextId = "BookStillAlbum007";

    /// <summary>An open still has a picture, a title and its story; a locked one says how it opens.</summary>
    [FromScene] private Image? image;
    [FromScene] private SceneObject? newIcon;
    [FromScene] private StandardText? descriptionText, titleText, scenarioText;
    private BookStillStruct still = new();
    private Action<BookStillObject>? popupAction;

    public string StillId => still.StillId;

    /// <summary>What a closer look grows out of.</summary>
    public Transform Picture => image?.Transform ?? Transform;

    /// <summary>Called once. The step ends when the picture has come.</summary>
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
            label.SetTextId(mainScenarioTextId, episode.ChapterNo, episode.ScenarioNo, episode.PartNo);
        else if (!isMainScenario && known.Get<EventScenarioList>()?.ListData.Find(story => story.ScenarioId == still.ScenarioId) is { } told)
            label.SetTextId(eventScenarioTextId, told.ScenarioNo);
        else label.Text = "";
    }

    private void OnStillThumbnail()
    {
        still.IsNew = false;
        if (newIcon is not null) newIcon.Active = false;
        popupAction?.Invoke(this);
    }
}
