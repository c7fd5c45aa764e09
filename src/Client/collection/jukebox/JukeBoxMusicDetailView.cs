using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The song that the jukebox plays, as large as it gets, with all that one can do to it. It shows what <see cref="JukeboxPlayer"/> does.</summary>
public sealed class JukeBoxMusicDetailView : TivaneViewBase, IViewDidLoadHandler, IViewDidAddHandler, IViewWillChangeHandler, IUpdate
{
    [FromScene] private string fadeInAnimationName = "fadein", fadeOutAnimationName = "fadeout";
    [FromScene] private Animator animator = null!;
    [FromScene] private Image image = null!;

    /// <summary>The seek bar, in seconds.</summary>
    [FromScene] private Slider slider = null!;
    [FromScene] private StandardText titleText = null!, singerText = null!, playbackTimeText = null!, maxTimeText = null!;

    /// <summary>The credits with the lyrics.</summary>
    [FromScene] private SceneObject popupCanvasObject = null!;
    [FromScene] private StandardText popupTitleText = null!, popupSingerText = null!, popupLyricistText = null!, popupComposerText = null!,
        popupLyricsText = null!;
    [FromScene] private ScrollView scrollRect = null!;
    [FromScene] private SceneObject playIconObject = null!, stopIconObject = null!, shuffleOnIconObject = null!, shuffleOffIconObject = null!;

    /// <summary>They make no sense while one song is repeated.</summary>
    [FromScene] private StandardButton[] interactableChangeButtons = [];
    [FromScene] private SceneObject[] childRepeatIconObjects = [];

    /// <summary>The record that turns while it is played, and the song's colours, which fill the room.</summary>
    [FromScene] private TurningRecord record = null!;
    [FromScene] private Image recordImage = null!;
    [FromScene] private RawImage room = null!;
    private Context context = new();
    private JukeboxMusicObject? shown;
    private int shownSecond = -1;
    private bool isReplaced;

    /// <summary>What follows a song, in the order in which the button offers it.</summary>
    public enum RepeatType
    {
        RepeatOff = 0,
        RepeatOne = 1,
        RepeatAll = 2,
    }

    /// <summary>A finger has the seek bar, which is not to move by itself then.</summary>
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

    /// <summary>The music goes on. The ring of songs comes back, unless another screen takes the place of both.</summary>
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

    /// <summary>The song goes on from where the seek bar was let go.</summary>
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
        // Nobody knows it until the song has come.
        maxTimeText.Object.Active = Player.Length > 0;
        maxTimeText.SetTextParams(TimeOf(Player.Length));
        var state = Player.State;
        record.IsTurning = Player.IsHeard;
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

    private void OnClickPrevButton() => Player.Turn(isNext: false);

    private void OnClickNextButton() => Player.Turn(isNext: true);

    private void OnClickShuffleButton() => Player.ChangeShuffle();

    private void OnClickRepeatButton() => Player.ChangeRepeat();

    private void OnClickLyricsButton()
    {
        popupCanvasObject.Active = true;
        ShowFirstLine();
    }

    private void OnCloseLyricsButton() => popupCanvasObject.Active = false;

    private void OnClickBackButton()
    {
        if (popupCanvasObject.Active) OnCloseLyricsButton();
        else ViewService.Instance.RemoveView(this);
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>The jacket's place on the ring. Its song begins, unless it is the one that is played.</summary>
        public int NowIndex;
        public JukeboxPlayer Player = null!;

        /// <summary>The player has had enough of it, and sees the ring again.</summary>
        public Action? OnClose;

        /// <summary>It is a part of the jukebox.</summary>
        public override IEnumerator FillSample()
        {
            var jukebox = new JukeboxView.Context();
            yield return ViewService.Instance.ChangeView(jukebox.GetViewPath(), jukebox);
            yield return ViewService.Instance.GetView<JukeboxView>()?.LoadMusicPlayView(NowIndex);
        }
    }
}
