using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Where the player looks through the songs, hears each of them, and takes one to the stage.</summary>
public sealed class LiveSelectView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    private readonly List<LiveSelectJacketObject> jacketObjectList = [];

    [FromScene] private LiveSelectScroller scroller = null!;
    [FromScene] private LiveSelectMusicInformation musicInformation = null!;
    [FromScene] private Template selectMusicObject = null!, jacketObject = null!;
    [FromScene] private SceneObject selectMusicGroup = null!, jacketGroup = null!;
    [FromScene] private LiveSelectViewChangeAnimation viewChangeAnimation = null!;
    [FromScene] private StandardButton nextButton = null!;

    /// <summary>Leads to the event that is running.</summary>
    [FromScene] private StandardButton eventBanner = null!;

    /// <summary>Everything that moves the songs.</summary>
    [FromScene] private CanvasGroup scrollArea = null!;

    /// <summary>Shown in place of the songs where there are none.</summary>
    [FromScene] private SceneObject empty = null!;

    /// <summary>A short list is repeated until it has this many cells, because it has no end.</summary>
    [FromScene] private int minMusicAmount = 12;

    /// <summary>What the tutorial has switched off.</summary>
    private Component[]? tutorialDisableBehaviours;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        SelectMusicList? music = null;
        yield return APIHelper.SideBySide(
            APIService.Instance.SendAsync("event/collectEventMusic", new EventMusicList(), list =>
            {
                scroller.SetEventMusicList(list);
                StartStep(EventHelper.ShowButton(eventBanner, list.EventId, EventHelper.liveKey, isAdditive: false));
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
            // Where the player is about to go, while he chooses.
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

    /// <summary>Songs that can be played come first. The whole list is repeated, so that it goes on in its order where it begins anew.</summary>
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
        /// <summary>The song that is selected at first, if any.</summary>
        public string MuiscId = "";
        public DifficultyType DifficultyType = DifficultyType.Normal;

        /// <summary>The player comes back from the next screen.</summary>
        public bool isBack;

        public override IEnumerable<string> PicturesAhead =>
            UserService.Instance.StructCache.Get<SelectMusicList>()?.ListData.ConvertAll(static music => PathHelper.JacketNamePath(music.Icon)) ?? [];
    }
}
