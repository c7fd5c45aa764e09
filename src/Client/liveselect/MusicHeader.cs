namespace Tivane;

/// <summary>Which song it is about, and how hard it is: the same on every screen between the choice and the result.</summary>
public sealed class MusicHeader : Component
{
    [FromScene] private TextScroller title = null!;
    [FromScene] private ImageSelector attributeIcon = null!;
    [FromScene] private StandardText levelText = null!, difficultyText = null!;

    /// <summary>All that has the colour of the difficulty, beside the level.</summary>
    [FromScene] private Image[] difficultyImages = [];

    /// <param name="music">The song.</param>
    /// <param name="difficulty">One in which the song can be played.</param>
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
        levelText.Color = color;
    }
}
