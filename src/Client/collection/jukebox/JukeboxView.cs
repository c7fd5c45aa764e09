using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The troupe's songs as a ring of records. One that was started in the player goes on here, and so do those that follow it.</summary>
public sealed class JukeboxView : TivaneViewBase, IViewDidLoadHandler, IViewDidAddHandler
{
    [FromScene] private string fadeInAnimationName = "fadein", fadeOutAnimationName = "fadeout";

    /// <summary>With fewer songs there are copies of them, or the ring could not go round.</summary>
    [FromScene] private int minJacketAmount = 8;
    [FromScene] private string musicPlayTextId = "Jukebox003", musicStopTextId = "Jukebox009";
    [FromScene] private Animator animator = null!;
    [FromScene] private JukeboxPlayer player = null!;
    [FromScene] private JukeboxMusicScroller scroller = null!;
    [FromScene] private Template musicJacketObject = null!;
    [FromScene] private SceneObject jacketGroup = null!;

    /// <summary>Of the song in the middle, which there is unless the ring is empty.</summary>
    [FromScene] private StandardText musicTitleText = null!, singerText = null!;
    [FromScene] private SceneObject musicDetail = null!, empty = null!;

    /// <summary>What is played, and how it goes on.</summary>
    [FromScene] private SceneObject playMusicObject = null!, shuffleIcon = null!;
    [FromScene] private Image playJacketImage = null!;
    [FromScene] private StandardText playStatusText = null!, playTitleText = null!;
    [FromScene] private SceneObject[] repeatIconObjects = [];
    private readonly List<JukeboxMusicObject> jacketObjectList = [];
    private string[] beforeMusicPlayedIds = [];
    private JukeboxMusicObject? followed;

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
        // Now that it has its place on the screen, by which the ring is bent.
        scroller.Initialize();
        animator.Play(fadeInAnimationName);
        yield break;
    }

    /// <summary>The screen goes when the server knows what has been heard.</summary>
    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        player.GiveMusicBack();
        List<string> played = [.. PlayedIds.Except(beforeMusicPlayedIds)];
        var telling = played.Count > 0 ? StartStep(APIService.Instance.SendAsync("jukebox/play", new JukeboxPlayStruct(played))) : null;
        // It has made room for the player's screen already, if that is what he leaves.
        if (!animator.IsPlaying(fadeOutAnimationName)) yield return animator.PlayAndWait(fadeOutAnimationName);
        yield return telling;
    }

    /// <param name="title">The title itself.</param>
    /// <param name="singer">A text id.</param>
    public void UpdateMusicDetailText(string title, string singer)
    {
        musicTitleText.SetTextParams(title);
        singerText.SetTextParams(LanguageService.Instance.Text(singer));
    }

    /// <summary>Opens the player over this screen.</summary>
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

    /// <summary>Makes the ring of songs; the shorter the list, the more often it goes round.</summary>
    private IEnumerator CreateJacketObject(List<(JukeboxMusicStruct Song, SelectMusicStruct Title)> songs)
    {
        // A song without a picture would be an empty place on the ring.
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

    /// <summary>The player is about to go.</summary>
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
        // The ring turns with the music, but not under a finger that is looking for another song.
        if (player.Playing is not null && !ReferenceEquals(followed, player.Playing)) scroller.ClickJacketSelect(player.Playing, isMoveonly: true);
        followed = player.Playing;
    }

    private void OnClickMusicPlayDetail()
    {
        if (player.Playing is { } playing) TransitionMusicPlayView(playing.Index);
    }

    private void OnClickNextButton() => scroller.ScrollNext();

    private void OnClickPrevButton() => scroller.ScrollPrev();

    /// <summary>The player over it has its own way back.</summary>
    private void OnClickBackButton()
    {
        if (ViewService.Instance.GetView<JukeBoxMusicDetailView>() is null) ViewService.Instance.ChangeView(new HomeView.Context());
    }

    /// <summary>What is played, and how it goes on. It lives as long as the jukebox is open.</summary>
    public sealed class DetailParameter
    {
        /// <summary>Place on the ring of the jacket that is shown; without shuffle, songs follow each other from there.</summary>
        public int Index;

        /// <summary>Place of the jacket that is shown in the shuffled order.</summary>
        public int ShuffleIndex;

        /// <summary>A song has begun and not ended yet, though it may be paused.</summary>
        public bool IsStarted;

        /// <summary>The player wants to hear it now.</summary>
        public bool IsPlay;
        public bool IsShuffle;

        /// <summary>From which second on the song was started.</summary>
        public float SeekbarValue;
        public JukeBoxMusicDetailView.RepeatType RepeatType;

        /// <summary>One jacket of each song, in the order of chance; none before the first shuffle.</summary>
        public List<JukeboxMusicObject>? ShuffleMusicObjectList;
    }

    public sealed class Context : TivaneViewContext
    {
        public override IEnumerable<string> PicturesAhead =>
            UserService.Instance.StructCache.Get<SelectMusicList>()?.ListData.SelectMany(
                static song => (string[])[PathHelper.JacketNamePath(song.Icon), PathHelper.JacketRecordPath(song.Icon)]) ?? [];
    }
}
