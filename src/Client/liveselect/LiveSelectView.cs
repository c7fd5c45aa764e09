using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The screen on which the player browses the songs, listens to them and selects one to play.</summary>
public sealed class LiveSelectView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    private readonly List<LiveSelectJacketObject> jacketObjectList = [];

    [FromScene] private LiveSelectScroller scroller = null!;
    [FromScene] private LiveSelectMusicInformation musicInformation = null!;
    [FromScene] private Template selectMusicObject = null!, jacketObject = null!;
    [FromScene] private SceneObject selectMusicGroup = null!, jacketGroup = null!;
    [FromScene] private LiveSelectViewChangeAnimation viewChangeAnimation = null!;
    [FromScene] private StandardButton nextButton = null!;

    /// <summary>Opens the screen of the current event. Hidden if there is none.</summary>
    [FromScene] private StandardButton eventBanner = null!;

    /// <summary>Contains the song list and all buttons that scroll it.</summary>
    [FromScene] private CanvasGroup scrollArea = null!;

    /// <summary>Shown instead of the song list if there are no songs.</summary>
    [FromScene] private SceneObject empty = null!;

    /// <summary>
    /// The minimum number of cells in the song list. A shorter list of songs is repeated, as the endless list needs enough cells to fill the screen.
    /// </summary>
    [FromScene] private int minMusicAmount = 12;

    /// <summary>The controls that the tutorial has disabled. They are enabled again when the screen closes.</summary>
    private Component[]? tutorialDisableBehaviours;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        SelectMusicList? music = null;
        yield return APIHelper.SideBySide(
            APIService.Instance.SendAsync("event/collectEventMusic", new EventMusicList(), list =>
            {
                scroller.SetEventMusicList(list);
                // In the tutorial, the player can't leave for an event.
                if (!TutorialService.IsTutorialPart1()) StartStep(EventHelper.ShowButton(eventBanner, list.EventId, EventHelper.liveKey, isAdditive: false));
            }),
            APIHelper.SendOrFindCacheAsync(TutorialService.IsTutorialPart1() ? "tutorial/collectmusic" : "music/selectmusiclistnew", new SelectMusicList(),
                list => music = list));
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        CreateLiveSelectObject(music!);
        empty.Active = jacketObjectList.Count == 0;
        scrollArea.Object.Active = musicInformation.Object.Active = !empty.Active;
        while (!jacketObjectList.TrueForAll(static jacket => jacket.IsInitialized)) yield return null;
        scroller.Initialize();
        if (context.MuiscId.Length > 0) scroller.MoveJustSelectedMusic(context.MuiscId);
        musicInformation.OnClickDifficultyButton(context.DifficultyType);
        if (TutorialService.IsTutorialPart1()) yield return PointAtNextButton();
    }

    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        viewChangeAnimation.IsBack = viewLoadEvent.GetContext<Context>()?.isBack ?? false;
        viewChangeAnimation.OnAnimationEnd = () =>
        {
            scroller.InitializeContentsPosition();
            // Preloads the screen that the player will probably open next.
            AssetBundleService.Instance.ReadAhead(new LiveSelectSupporterView.Context().GetViewPath(), []);
            if (!TutorialService.IsTutorialPart1()) HelpPage.OpenOnce(FlagType.TUTORIAL_LIVE_SELECT);
        };
        yield break;
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        if (tutorialDisableBehaviours is not null) TutorialService.SetEventEnable(tutorialDisableBehaviours);
        if (TutorialService.IsTutorialPart1()) yield return TutorialService.Instance.SetNextProgress((int)TutorialProgress.LiveMusicSelect);
    }

    /// <summary>
    /// Creates the cells of the song list, playable songs first. A short list is always repeated as a whole, so that the order stays correct where
    /// the endless list starts again.
    /// </summary>
    private void CreateLiveSelectObject(SelectMusicList list)
    {
        SelectMusicStruct[] songs =
            [.. list.ListData.OrderBy(static music => music.UnlockText.Length > 0).ThenBy(static music => music.MusicId, StringComparer.Ordinal)];
        while (songs.Length > 0 && jacketObjectList.Count < minMusicAmount)
            foreach (var music in songs)
            {
                var index = jacketObjectList.Count;
                selectMusicObject.Create<LiveSelectMusicObject>(selectMusicGroup).SetMusicObject(music, index, scroller.OnClickContent);
                var jacket = jacketObject.Create<LiveSelectJacketObject>(jacketGroup);
                jacket.Get<StandardButton>()!.OnClick.Add(() => scroller.OnClickContent(index));
                jacket.StartStep(jacket.SetJacket(music));
                jacketObjectList.Add(jacket);
            }
    }

    private IEnumerator PointAtNextButton()
    {
        tutorialDisableBehaviours = TutorialService.SetAllEventDisable();
        scrollArea.BlocksTouches = false;
        TutorialService.SetEventEnable(nextButton);
        yield return TutorialService.Instance.CreateTutorialArrowGuide(nextButton.Transform, nextButton.Object.Parent!.Transform,
            TutorialArrowGuide.DirectionType.Up, null);
    }

    private void OnClickBackButton()
    {
        if (TutorialService.IsTutorialPart1()) return;
        viewChangeAnimation.IsBack = true;
        ViewService.Instance.ChangeView(new HomeView.Context());
    }

    private void OnClickDescription() => HelpPage.Open(FlagType.TUTORIAL_LIVE_SELECT);

    public class Context : TivaneViewContext
    {
        /// <summary>Id of the song that is selected at first; empty for the first song of the list.</summary>
        public string MuiscId = "";
        public DifficultyType DifficultyType = DifficultyType.Normal;

        /// <summary>Whether the player returns from the next screen. The opening animation then moves in the opposite direction.</summary>
        public bool isBack;

        public override IEnumerable<string> PicturesAhead =>
            UserService.Instance.StructCache.Get<SelectMusicList>()?.ListData.ConvertAll(static music => PathHelper.JacketNamePath(music.Icon)) ?? [];
    }
}
