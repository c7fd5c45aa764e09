namespace Tivane;

/// <summary>The title of a song in the song list.</summary>
public sealed class LiveSelectMusicObject : CurveCell
{
    private const int MusicFadeMilliSec = 500;

    [FromScene] private StandardText musicTitleText = null!;
    [FromScene] private SceneObject lockObject = null!, newObject = null!;
    [FromScene] private CanvasGroup look = null!;
    private int index;
    private Action<int>? onClickAction;

    public SelectMusicStruct MusicStruct { get; private set; } = new();

    public void SetMusicObject(SelectMusicStruct music, int index, Action<int>? onClickAction)
    {
        (MusicStruct, this.index, this.onClickAction) = (music, index, onClickAction);
        musicTitleText.Text = music.Title;
        lockObject.Active = music.UnlockText.Length > 0;
        newObject.Active = music.IsNew;
    }

    /// <summary>Plays a short excerpt of the song in a loop. If this excerpt is already playing, it goes on without a restart.</summary>
    public void PlayBgm()
    {
        var path = PathHelper.ShortMusicPath(MusicStruct.SoundSource);
        if (!BgmService.Instance.Keep(path)) BgmService.Instance.Play(path, loop: true, MusicFadeMilliSec);
    }

    public void Fade(float alpha) => look.Alpha = alpha;

    private void OnClick() => onClickAction?.Invoke(index);
}
