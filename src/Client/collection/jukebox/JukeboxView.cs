using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Screen of the jukebox, with the songs' covers on a ring. A song that was started on the detail screen continues here, and so do the songs after
/// it.
/// </summary>
public sealed class JukeboxView : TivaneViewBase, IViewDidLoadHandler, IViewDidAddHandler
{
    [FromScene] private string fadeInAnimationName = "fadein", fadeOutAnimationName = "fadeout";

    /// <summary>
    /// Minimum number of covers on the ring. If there are fewer songs, each has several covers, because the endless ring would have gaps otherwise.
    /// </summary>
    [FromScene] private int minJacketAmount = 8;
    [FromScene] private string musicPlayTextId = "Jukebox003", musicStopTextId = "Jukebox009";
    [FromScene] private Animator animator = null!;
    [FromScene] private JukeboxPlayer player = null!;
    [FromScene] private JukeboxMusicScroller scroller = null!;
    [FromScene] private Template musicJacketObject = null!;
    [FromScene] private SceneObject jacketGroup = null!;

    /// <summary>Title and singer of the song in the middle of the jukebox's ring.</summary>
    [FromScene] private StandardText musicTitleText = null!, singerText = null!;

    /// <summary>
    /// The first contains title and singer of the selected song; the second is a message that is shown instead if the jukebox has no songs.
    /// </summary>
    [FromScene] private SceneObject musicDetail = null!, empty = null!;

    /// <summary>Display of the song that is playing, and the icons for shuffle and repeat.</summary>
    [FromScene] private SceneObject playMusicObject = null!, shuffleIcon = null!;
    [FromScene] private Image playJacketImage = null!;
    [FromScene] private StandardText playStatusText = null!, playTitleText = null!;

    /// <summary>Icons for the repeat type, in the order of <see cref="JukeBoxMusicDetailView.RepeatType"/>.</summary>
    [FromScene] private SceneObject[] repeatIconObjects = [];
    private readonly List<JukeboxMusicObject> jacketObjectList = [];

    /// <summary>Ids of the songs that the player had already heard when the screen opened.</summary>
    private string[] beforeMusicPlayedIds = [];
    private JukeboxMusicObject? lastScrolledTo;

    private IEnumerable<string> PlayedIds => jacketObjectList.Where(static jacket => !jacket.IsNew).Select(static jacket => jacket.Id).Distinct();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        List<JukeboxMusicStruct> songs = [];
        List<SelectMusicStruct> titles = [];
        yield return APIHelper.SideBySide(
            APIService.Instance.SendAsync("jukebox/collect", new JukeboxTopStruct(), reply => songs = reply.MusicList.ListData),
            APIHelper.SendOrFindCacheAsync("music/selectmusiclistnew", new SelectMusicList(), list => titles = list.ListData));
        yield return CreateJacketObject([.. from song in songs
                                            orderby song.MusicId
                                            let title = titles.Find(title => title.MusicId == song.MusicId)
                                            where title is not null
                                            select (song, title)]);
        player.SetJackets(jacketObjectList);
        player.OnChange += UpdatePlayMusicDetail;
        beforeMusicPlayedIds = [.. PlayedIds];
        (musicDetail.Active, empty.Active) = (jacketObjectList.Count > 0, jacketObjectList.Count == 0);
        UpdatePlayMusicDetail();
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        // The layout of the jukebox's ring depends on positions on the screen, which are final only when the view has been added.
        scroller.Initialize();
        animator.Play(fadeInAnimationName);
        yield break;
    }

    /// <summary>
    /// Restores the previous music, and tells the server which new songs the player has heard. The screen closes only after the server's reply.
    /// </summary>
    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        player.RestoreMusic();
        List<string> played = [.. PlayedIds.Except(beforeMusicPlayedIds)];
        var reporting = played.Count > 0 ? StartStep(APIService.Instance.SendAsync("jukebox/play", new JukeboxPlayStruct(played))) : null;
        // If the detail screen is open on top, this screen has already faded out.
        if (!animator.IsPlaying(fadeOutAnimationName)) yield return animator.PlayAndWait(fadeOutAnimationName);
        yield return reporting;
    }

    /// <param name="title">The title itself, not a text id.</param>
    /// <param name="singer">Text id of the singer's name.</param>
    public void UpdateMusicDetailText(string title, string singer)
    {
        musicTitleText.SetTextParams(title);
        singerText.SetTextParams(LanguageService.Instance.Text(singer));
    }

    /// <summary>Opens the detail screen of a song on top of this screen.</summary>
    public void TransitionMusicPlayView(int index) => StartStep(LoadMusicPlayView(index));

    public IEnumerator LoadMusicPlayView(int index)
    {
        if (index >= jacketObjectList.Count || ViewService.Instance.GetView<JukeBoxMusicDetailView>() is not null) yield break;
        using var input = InputService.Instance.ScopeLock();
        yield return animator.PlayAndWait(fadeOutAnimationName);
        var opening = ViewService.Instance.AddView(new JukeBoxMusicDetailView.Context { NowIndex = index, Player = player, OnClose = ShowRing });
        yield return opening;
        if (!opening.IsCompleted) ShowRing();
    }

    /// <summary>Creates the covers. If there are few songs, the list is repeated until the ring has <see cref="minJacketAmount"/> covers.</summary>
    private IEnumerator CreateJacketObject(List<(JukeboxMusicStruct Song, SelectMusicStruct Title)> songs)
    {
        // A song whose picture is missing would leave an empty place on the jukebox's ring.
        songs.RemoveAll(static song => !AssetBundleService.Instance.IsExistAsset(PathHelper.JacketNamePath(song.Title.Icon)));
        while (songs.Count > 0 && jacketObjectList.Count < minJacketAmount)
            foreach (var (song, title) in songs)
            {
                var jacket = musicJacketObject.Create<JukeboxMusicObject>(jacketGroup);
                jacket.StartStep(jacket.SetJacket(song, title, jacketObjectList.Count, scroller.ClickJacketSelect));
                jacketObjectList.Add(jacket);
            }
        while (!jacketObjectList.TrueForAll(static jacket => jacket.IsInitialized)) yield return null;
    }

    /// <summary>
    /// Shows the jukebox's ring again, with the current song in the middle. Called when the detail screen closes or couldn't be opened.
    /// </summary>
    private void ShowRing()
    {
        if ((player.Playing ?? player.Shown) is { } jacket) scroller.Show(jacket);
        animator.Play(fadeInAnimationName);
    }

    private void UpdatePlayMusicDetail()
    {
        playMusicObject.Active = player.Playing is not null;
        if (player.Playing is { } playing)
        {
            playJacketImage.Load(PathHelper.JacketNamePath(playing.SelectMusicStruct.Icon));
            playTitleText.SetTextParams(playing.Title);
        }
        playStatusText.SetTextId(player.State.IsPlay ? musicPlayTextId : musicStopTextId);
        shuffleIcon.Active = player.State.IsShuffle;
        for (var i = 0; i < repeatIconObjects.Length; i++) repeatIconObjects[i].Active = i == (int)player.State.RepeatType;
        // When another song starts, the jukebox's ring scrolls to it once. After that the player can scroll to other songs without being interrupted.
        if (player.Playing is not null && !ReferenceEquals(lastScrolledTo, player.Playing)) scroller.ClickJacketSelect(player.Playing, isMoveonly: true);
        lastScrolledTo = player.Playing;
    }

    private void OnClickMusicPlayDetail()
    {
        if (player.Playing is { } playing) TransitionMusicPlayView(playing.Index);
    }

    private void OnClickNextButton() => scroller.ScrollNext();

    private void OnClickPrevButton() => scroller.ScrollPrev();

    /// <summary>Returns to the home screen. Does nothing while the detail screen is open on top, because that has a back button of its own.</summary>
    private void OnClickBackButton()
    {
        if (ViewService.Instance.GetView<JukeBoxMusicDetailView>() is null) ViewService.Instance.ChangeView(new HomeView.Context());
    }

    /// <summary>State of the jukebox's playback. It is lost when the jukebox closes.</summary>
    public sealed class DetailParameter
    {
        /// <summary>Index of the displayed song's cover on the jukebox's ring. Without shuffle, the songs are played in this order.</summary>
        public int Index;

        /// <summary>Index of the displayed song's cover in <see cref="ShuffleMusicObjectList"/>.</summary>
        public int ShuffleIndex;

        /// <summary>Whether a song has started and not yet ended. Also true while it is paused.</summary>
        public bool IsStarted;

        /// <summary>Whether the player wants the song to play. False while it is paused.</summary>
        public bool IsPlay;
        public bool IsShuffle;

        /// <summary>The position from which the song was started, in seconds.</summary>
        public float SeekbarValue;
        public JukeBoxMusicDetailView.RepeatType RepeatType;

        /// <summary>One cover of each song, in random order. Null until the player first turns shuffle on.</summary>
        public List<JukeboxMusicObject>? ShuffleMusicObjectList;
    }

    public sealed class Context : TivaneViewContext
    {
        public override IEnumerable<string> PicturesAhead =>
            UserService.Instance.StructCache.Get<SelectMusicList>()?.ListData.SelectMany(
                static song => (string[])[PathHelper.JacketNamePath(song.Icon), PathHelper.JacketRecordPath(song.Icon)]) ?? [];
    }
}
