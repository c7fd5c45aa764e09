namespace Tivane;

/// <summary>A song in the <see cref="SongBook"/>: either a row with text, or only the cover.</summary>
public sealed class SongRow : Component
{
    [FromScene] private Image? jacket;
    [FromScene] private IShowsText? title;
    [FromScene] private IShowsText? note;
    [FromScene] private SceneObject? words;

    /// <summary>Picture of the first singer. It is cloned for each of the others.</summary>
    [FromScene] private Image? face;

    /// <summary>Shows the song's position in the concert.</summary>
    [FromScene] private SceneObject? number;

    public SampleSong Song { get; set; } = null!;

    public void ShowAsCover(bool isCover)
    {
        words!.Active = !isCover;
        jacket!.Sprite = isCover ? Song.Jacket : Song.SmallJacket;
    }

    /// <param name="place">Position of the song in the concert, from 1. With 0, the song is not in the concert and no number is shown.</param>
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
