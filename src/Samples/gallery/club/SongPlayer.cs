namespace Tivane;

/// <summary>Shows the cover, the title and the singer of the selected song, like a music player. It plays no sound.</summary>
public sealed class SongPlayer : Component
{
    [FromScene] private Image? jacket;
    [FromScene] private TextScroller? title;
    [FromScene] private SceneObject? singer;
    [FromScene] private IShowsText? note;
    private SampleSong? song;

    private void Play(SampleSong chosen)
    {
        if (song == chosen) return;
        song = chosen;
        jacket!.Sprite = song.Jacket;
        title!.SetText(song.Title);
        note!.Text = $"{song.By}  ·  {SampleSong.TimeOf(song.Seconds)}";
        singer!.Find("Jumper/Figure")!.Get<Image>()!.Sprite = Game.Assets.Load<Sprite>($"Tivane/Common/Image/Idol/{song.Singers[0]}.png");
    }
}
