using System.Collections;

namespace Tivane;

/// <summary>Which song it was.</summary>
public sealed class LiveResultInformation : Component
{
    [FromScene] private StandardText titleText = null!, levelText = null!, difficultyText = null!;
    [FromScene] private Image jacketImage = null!;
    [FromScene] private ImageSelector attributeIcon = null!;

    /// <summary>Coloured by the difficulty.</summary>
    [FromScene] private Image difficultyFrame = null!, difficultyBackImage = null!;

    /// <summary>The jacket is there, or there is none.</summary>
    public bool IsInitialized { get; private set; }

    public void SetInformation(LiveMusicStruct music)
    {
        titleText.Text = music.Title;
        levelText.SetTextParams(music.Level);
        attributeIcon.SelectedKey = music.Attribute.ToString();
        difficultyText.TextId = LiveHelper.GetDifficultyTextId(music.Difficulty);
        difficultyFrame.Color = difficultyBackImage.Color = levelText.Color = ColorHelper.GetColor(ColorHelper.GetDifficultyColor(music.Difficulty), 255);
        StartStep(SetJacket(music.Icon));
    }

    private IEnumerator SetJacket(string name)
    {
        yield return jacketImage.Load(PathHelper.JacketNamePath(name));
        IsInitialized = true;
    }
}
