/*
 * Fills one entry of the song list and connects its difficulty buttons to a callback. Show only
 * stores the song and the callback, while OnStart does the drawing and reads the song without a
 * null check, so Show has to be called before OnStart runs.
 */
namespace Tivane;

/// <summary>A song in the list, with a button for each difficulty.</summary>
public sealed class LiveSelectSong : Component
{
    [FromScene] private Image? jacket;
    [FromScene] private StandardText? title;
    [FromScene] private ImageSelector? attribute;

    /// <summary>From easy to expert.</summary>
    [FromScene] private List<Difficulty> difficulties = [];
    private SelectMusicStruct? music;
    private Action<PlaymusicStruct>? onStart;

    public void Show(SelectMusicStruct music, Action<PlaymusicStruct> onStart) => (this.music, this.onStart) = (music, onStart);

    protected override void OnStart()
    {
        title!.Text = music!.Title;
        // The selector counts from 0, so the attribute with value 1 gets index 0.
        attribute!.SelectedIndex = (int)music.Attribute - 1;
        jacket!.Load(PathHelper.JacketNamePath(music.Icon));
        foreach (var difficulty in difficulties)
        {
            var playmusic = music.PlaymusicList.ListData.Find(found => found.Difficulty == difficulty.Type);
            // A song with an UnlockText still shows its levels, but none of its buttons can be
            // pressed.
            difficulty.Button!.Interactable = playmusic is not null && music.UnlockText.Length == 0;
            if (playmusic is null) continue;
            difficulty.Level!.SetTextParams(playmusic.Level);
            difficulty.Button.OnClick.Add(() => onStart!(playmusic));
        }
    }

    public sealed class Difficulty
    {
        public DifficultyType Type;
        public StandardButton? Button;
        public StandardText? Level;
    }
}
