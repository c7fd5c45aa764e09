namespace Tivane;

/// <summary>
/// Shows title, attribute, level and difficulty of the selected song. Used on the screens from the supporter selection to the result.
/// </summary>
public sealed class MusicHeader : Component
{
    [FromScene] private TextScroller title = null!;
    [FromScene] private ImageSelector attributeIcon = null!;
    [FromScene] private StandardText levelText = null!, difficultyText = null!;

    /// <summary>The images that are tinted in the colour of the difficulty. The level text is tinted too.</summary>
    [FromScene] private Image[] difficultyImages = [];

    public void Show(SelectMusicStruct music, DifficultyType difficulty) =>
        Show(music.Title, music.Attribute, difficulty, music.PlaymusicList.ListData.Find(playmusic => playmusic.Difficulty == difficulty)?.Level ?? 0);

    public void Show(LiveMusicStruct music) => Show(music.Title, music.Attribute, music.Difficulty, music.Level);

    private void Show(string name, AttributeType attribute, DifficultyType difficulty, int level)
    {
        title.SetText(name);
        attributeIcon.SelectedKey = attribute.ToString();
        levelText.SetTextParams(level);
        difficultyText.TextId = LiveHelper.GetDifficultyTextId(difficulty);
        var color = ColorHelper.GetColor(ColorHelper.GetDifficultyColor(difficulty), 255);
        foreach (var image in difficultyImages) image.Color = color;
        (levelText.Color, levelText.Tint) = (color, ColorHelper.ReadableOnWhite);
    }
}
