using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows the jukebox's current song in large size, with seek bar, lyrics and playback buttons. <see cref="JukeboxPlayer"/> plays the song and holds
/// the state.
/// </summary>
public sealed class JukeBoxMusicDetailView : TivaneViewBase, IViewDidLoadHandler, IViewDidAddHandler, IViewWillChangeHandler, IUpdate
{
    [FromScene] private string fadeInAnimationName = "fadein", fadeOutAnimationName = "fadeout";
    [FromScene] private Animator animator = null!;
    [FromScene] private Image image = null!;

    /// <summary>Seek bar. Its value is the position in the song, in seconds.</summary>
    [FromScene] private Slider slider = null!;
    [FromScene] private StandardText titleText = null!, singerText = null!, playbackTimeText = null!, maxTimeText = null!;

    /// <summary>Pop-up with the song's credits and lyrics.</summary>
    [FromScene] private SceneObject popupCanvasObject = null!;
    [FromScene] private StandardText popupTitleText = null!, popupSingerText = null!, popupLyricistText = null!, popupComposerText = null!,
        popupLyricsText = null!;
    [FromScene] private ScrollView scrollRect = null!;
    [FromScene] private SceneObject playIconObject = null!, stopIconObject = null!, shuffleOnIconObject = null!, shuffleOffIconObject = null!;

    /// <summary>Buttons that are disabled while a single song is repeated, such as the one for shuffle.</summary>
    [FromScene] private StandardButton[] interactableChangeButtons = [];

    /// <summary>Icons of the repeat button, in the order of <see cref="RepeatType"/>.</summary>
    [FromScene] private SceneObject[] childRepeatIconObjects = [];

    /// <summary>The record that turns while the song can be heard, and its picture.</summary>
    [FromScene] private TurningRecord record = null!;
    [FromScene] private Image recordImage = null!;

    /// <summary>Background picture in the song's colours, which fills the screen.</summary>
    [FromScene] private RawImage room = null!;
    private Context context = new();
    private JukeboxMusicObject? shown;
    private int shownSecond = -1;

    /// <summary>Whether another screen is about to replace this one and the jukebox.</summary>
    private bool isReplaced;

    /// <summary>What happens when a song ends. The repeat button switches through these values in this order.</summary>
    public enum RepeatType
    {
        RepeatOff = 0,
        RepeatOne = 1,
        RepeatAll = 2,
    }

    /// <summary>Whether the player is dragging the seek bar. The seek bar doesn't follow the music then.</summary>
    public bool IsDrag { get; set; }

    private JukeboxPlayer Player => context.Player;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>()!;
        Player.Choose(context.NowIndex);
        Player.OnChange += Show;
        Show();
        yield break;
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        animator.Play(fadeInAnimationName);
        yield break;
    }

    public IEnumerator OnViewWillChange(ViewLoadContext nextViewLoadEvent)
    {
        isReplaced = true;
        yield break;
    }

    /// <summary>Closes this screen while the music continues. The jukebox below is shown again, unless another screen replaces both.</summary>
    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        if (!isReplaced) context.OnClose?.Invoke();
        yield return animator.PlayAndWait(fadeOutAnimationName);
    }

    public void Update()
    {
        if (shown is null) return;
        if (!IsDrag) slider.SetQuietly(Player.Position);
        if ((int)slider.Value is var second && second != shownSecond) playbackTimeText.SetTextParams(TimeOf(shownSecond = second));
    }

    /// <summary>Continues the song from the position of the seek bar. Called when the player releases the bar.</summary>
    public void SetSeekMusic() => Player.Seek(slider.Value);

    protected override void OnDestroy()
    {
        if (Player.Exists()) Player.OnChange -= Show;
    }

    private static string TimeOf(float seconds) => TimeSpan.FromSeconds(seconds).ToString(@"mm\:ss");

    private void Show()
    {
        if (Player.Shown is not { } jacket) return;
        if (!jacket.Equals(shown)) ShowSong(jacket);
        shown = jacket;
        slider.Max = Player.Length;
        // The length is unknown until the song is loaded.
        maxTimeText.Object.Active = Player.Length > 0;
        maxTimeText.SetTextParams(TimeOf(Player.Length));
        var state = Player.State;
        record.IsTurning = Player.IsAudible;
        (playIconObject.Active, stopIconObject.Active) = (!state.IsPlay, state.IsPlay);
        (shuffleOnIconObject.Active, shuffleOffIconObject.Active) = (state.IsShuffle, !state.IsShuffle);
        foreach (var button in interactableChangeButtons) button.Interactable = state.RepeatType != RepeatType.RepeatOne;
        for (var i = 0; i < childRepeatIconObjects.Length; i++) childRepeatIconObjects[i].Active = i == (int)state.RepeatType;
    }

    private void ShowSong(JukeboxMusicObject jacket)
    {
        var (song, icon, language) = (jacket.JukeboxMusicStruct, jacket.SelectMusicStruct.Icon, LanguageService.Instance);
        image.Load(PathHelper.JacketNamePath(icon));
        recordImage.Load(PathHelper.JacketRecordPath(icon));
        room.Load(PathHelper.JacketRoomPath(icon));
        titleText.SetTextParams(jacket.Title);
        singerText.SetTextParams(language.Text(song.Singer));
        popupTitleText.SetTextParams(jacket.Title);
        popupSingerText.SetTextParams(language.Text(song.Singer));
        popupLyricistText.SetTextParams(language.Text(song.Lyricist));
        popupComposerText.SetTextParams(language.Text(song.Composer));
        popupLyricsText.SetTextId(song.Lyric);
        ShowFirstLine();
    }

    private void ShowFirstLine()
    {
        if (!popupCanvasObject.Active) return;
        Game.Layout.Rebuild(popupCanvasObject);
        scrollRect.NormalizedPosition = Vector2.UnitY;
    }

    private void OnClickPlayButton() => Player.PlayOrPause();

    private void OnClickPrevButton() => Player.ChangeSong(isNext: false);

    private void OnClickNextButton() => Player.ChangeSong(isNext: true);

    private void OnClickShuffleButton() => Player.ChangeShuffle();

    private void OnClickRepeatButton() => Player.ChangeRepeat();

    private void OnClickLyricsButton()
    {
        popupCanvasObject.Active = true;
        ShowFirstLine();
    }

    private void OnCloseLyricsButton() => popupCanvasObject.Active = false;

    private void OnClickBackButton() => ViewService.Instance.RemoveView(this);

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Index of the chosen cover on the jukebox's ring. Its song starts, unless it is already playing.</summary>
        public int NowIndex;
        public JukeboxPlayer Player = null!;

        /// <summary>Called when the player returns to the jukebox, but not if another screen replaces it.</summary>
        public Action? OnClose;

        /// <summary>
        /// When a developer opens this screen by its name, the jukebox is opened first, because this screen needs its <see cref="JukeboxPlayer"/>.
        /// </summary>
        public override IEnumerator FillSample()
        {
            var jukebox = new JukeboxView.Context();
            yield return ViewService.Instance.ChangeView(jukebox.GetViewPath(), jukebox);
            yield return ViewService.Instance.GetView<JukeboxView>()?.LoadMusicPlayView(NowIndex);
        }
    }
}
