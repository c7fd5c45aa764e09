namespace Tivane;

/// <summary>A row in the log of a story: one page that the player has read.</summary>
public sealed class ScenarioLog : Component
{
    /// <summary>Key of the frame for speakers who have none of their own.</summary>
    private const string defaultKey = "98";

    [FromScene] private ImageSelector? characterImage;
    [FromScene] private Image characterNameImage = null!;
    [FromScene] private ImageSelector? talkFrameImage;
    [FromScene] private StandardText nameText = null!, messegeText = null!;
    private int scenarioIndex;
    private Action<int>? onClickLog;

    public void SetLog(Action<int>? onClickLog, int index, string nameKey, string charaName, string msg, Color frameColor)
    {
        (this.onClickLog, scenarioIndex) = (onClickLog, index);
        characterNameImage.Color = frameColor;
        talkFrameImage?.SelectedKey = string.IsNullOrWhiteSpace(nameKey) ? defaultKey : nameKey;
        nameText.Text = string.IsNullOrWhiteSpace(charaName) ? "" : charaName;
        messegeText.Text = string.IsNullOrWhiteSpace(msg) ? "" : msg;
        characterImage?.SelectedKey = nameKey;
    }

    public void OnClickLog() => onClickLog?.Invoke(scenarioIndex);
}
