namespace Tivane;

/// <summary>A song in the <see cref="SongBook"/>: a row with words, or its cover alone.</summary>
public sealed class SongRow : Component
{
    [FromScene] private Image? jacket;
    [FromScene] private IShowsText? title;
    [FromScene] private IShowsText? note;
    [FromScene] private SceneObject? words;

    /// <summary>The first singer; there is a picture for each.</summary>
    [FromScene] private Image? face;

    /// <summary>Its place in tonight's concert.</summary>
    [FromScene] private SceneObject? number;

    public SampleSong Song { get; set; } = null!;

    public void ShowAsCover(bool isCover)
    {
        words!.Active = !isCover;
        jacket!.Sprite = isCover ? Song.Jacket : Song.SmallJacket;
    }

    /// <param name="place">From 1; 0 when it is not sung tonight.</param>
    public void ShowNumber(int place)
    {
        number!.Active = place > 0;
        number.GetBelow<IShowsText>(includeInactive: true)!.Text = $"{place}";
    }

    protected override void OnCreate()
    {
        ShowAsCover(false);
        title!.Text = Song.Title;
        note!.Text = $"{Song.By}  ·  {SampleSong.TimeOf(Song.Seconds)}";
        for (var i = 0; i < Song.Singers.Count; i++)
        {
            var picture = i == 0 ? face! : face!.Object.Clone().Get<Image>()!;
            picture.Sprite = Game.Assets.Load<Sprite>($"Tivane/Common/Image/Face/{Song.Singers[i]}.png");
        }
    }
}
