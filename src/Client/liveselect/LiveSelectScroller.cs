using System.Numerics;

namespace Tivane;

/// <summary>
/// The endless list of songs, whose titles lie on a curve. The song in the middle is selected: its title is shown in a frame, its music plays, and
/// the panel beside the list shows the player's records for it.
/// </summary>
public sealed class LiveSelectScroller : FramedCurveScroller
{
    private const int MusicFadeMilliSec = 500;

    /// <summary>
    /// Distances at the upper and lower end of the list: titles are invisible within <see cref="Margin"/>, and fade out over <see cref="FadeWay"/>
    /// before that.
    /// </summary>
    private const float FadeWay = 92, Margin = 22;

    /// <summary>A title that is closer to the middle than this counts as being in place.</summary>
    private const float InPlace = 2;

    private readonly List<LiveSelectMusicObject> cells = [];

    [FromScene] private TextScroller musicTitleScroller = null!;

    /// <summary>
    /// Icons on the selected song, in this order: it counts for the current event; the player has never cleared it in some difficulty; it is locked.
    /// </summary>
    [FromScene] private SceneObject pointUpObject = null!, newObject = null!, lockObject = null!;

    [FromScene] private LiveSelectMusicInformation musicInformation = null!;
    [FromScene] private LiveSelectJacketScroller jacketScroller = null!;

    /// <summary>
    /// The alpha of the selected song's title: <see cref="maxAlpha"/> if the song can be played, <see cref="minAlpha"/> if it is locked.
    /// </summary>
    [FromScene] private float maxAlpha = 1, minAlpha = 0.5f;

    private EventMusicList eventMusicList = new();

    /// <summary>Whether the screen's opening animation has ended. Before that, no music is played.</summary>
    private bool isInitialized;

    protected override Vector2 defaultAnchor => new(0.5f);

    protected override Vector2 direction => -Vector2.UnitY;

    protected override float contentPosition => Content.Position.Y;

    public override void Initialize()
    {
        base.Initialize();
        cells.Clear();
        foreach (var cell in defaultContentList) cells.Add(cell.Object.Get<LiveSelectMusicObject>()!);
        jacketScroller.Initialize();
        SetSelectedMusic();
    }

    /// <summary>Called when the screen's opening animation has ended: from now on, the music of the selected song plays.</summary>
    public void InitializeContentsPosition()
    {
        isInitialized = true;
        SetSelectedMusic();
    }

    public void SetEventMusicList(EventMusicList list) => eventMusicList = list;

    /// <summary>Selects a song at once, without an animation. If there is no such song, the last one is selected.</summary>
    public void MoveJustSelectedMusic(string musicId)
    {
        var index = cells.FindIndex(cell => cell.MusicStruct.MusicId == musicId);
        if (index < 0) index = cells.Count - 1;
        // The endless list scrolls in the shorter direction: forward by a negative number of cells, back by a positive one.
        ScrollSelectMoment(index < MathF.Round(cells.Count * 0.5f) ? -index : cells.Count - index);
        OnScroll();
    }

    protected override void OnScroll()
    {
        MoveCellsRound();
        UpdateContentsBar();
    }

    protected override void OnEndScroll() => SetSelectedMusic();

    private void SetSelectedMusic()
    {
        ShowSelected();
        if (cells.Count == 0) return;
        var cell = cells[selectedIndex];
        var music = cell.MusicStruct;
        var isLocked = music.UnlockText.Length > 0;
        if (isInitialized && !isLocked) cell.PlayBgm();
        else if (isInitialized) BgmService.Instance.Stop(MusicFadeMilliSec);

        UpdateContentsBar();
        pointUpObject.Active =
            music.PlaymusicList.ListData.Exists(playmusic => eventMusicList.ListData.Exists(counted => counted.PlaymusicId == playmusic.PlaymusicId));
        newObject.Active = music.IsNew;
        lockObject.Active = isLocked;
        musicTitleScroller.SetText(music.Title);
        musicTitleScroller.MusicTitle.Color = musicTitleScroller.MusicTitle.Color.WithAlpha(isLocked ? minAlpha : maxAlpha);
        musicInformation.UpdateMusicInfomation(music, isLocked);
    }

    protected override void UpdateContentsBar()
    {
        base.UpdateContentsBar();
        var reach = Transform.Size.Y / 2 - Margin;
        for (var i = 0; i < cells.Count; i++)
        {
            var away = MathF.Abs(cells[i].Transform.Position.Y + contentPosition);
            // The title in the middle is hidden while the selection frame in front of it shows the same title. Otherwise both would be visible when
            // the screen fades.
            cells[i].Fade(away < InPlace && selectedObject.Active ? 0 : Math.Clamp((reach - away) / FadeWay, 0, 1));
        }
        jacketScroller.UpdateJaketPosition(contentPosition, contentSpace);
    }
}
