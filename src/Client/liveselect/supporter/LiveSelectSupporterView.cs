using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The screen on which the player selects a supporter for the song: another player who lends a card.</summary>
public sealed class LiveSelectSupporterView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    private readonly List<LiveSelectSupporterObject> supporterObjectList = [];

    [FromScene] private Template supporterObject = null!;
    [FromScene] private SceneObject supporterGroup = null!;

    /// <summary>The list of supporters. It is scrolled back to the top when other supporters have been loaded.</summary>
    [FromScene] private ScrollView scroll = null!;
    [FromScene] private MusicHeader musicHeader = null!;
    [FromScene] private LiveSelectViewChangeAnimation viewChangeAnimation = null!;

    /// <summary>Shown instead of the list if there are no supporters.</summary>
    [FromScene] private SceneObject empty = null!;
    [FromScene] private SceneObject tutorialArrowRoot = null!;
    [FromScene] private Transform tutorialArrowTarget = null!;
    private SupportSelectDisplayStruct supporterDisplayStruct = new();
    private SelectMusicStruct musicStruct = new();
    private DifficultyType difficultyType;

    /// <summary>The controls that the tutorial has disabled. They are enabled again when the screen closes.</summary>
    private Component[]? tutorialDisableBehaviours;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        (musicStruct, difficultyType) = (context.MusicStruct ?? musicStruct, context.DifficultyType);
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        yield return APIHelper.SideBySide(FindMusic(), GetSupportSelectDisplayStruct());
        musicHeader.Show(musicStruct, difficultyType);
        if (TutorialService.IsTutorialPart1()) yield return PointAtSupporters();
    }

    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        viewChangeAnimation.IsBack = viewLoadEvent.GetContext<Context>()?.isBack ?? false;
        viewChangeAnimation.OnAnimationEnd = static () => AssetBundleService.Instance.ReadAhead(new LiveSelectDeckView.Context().GetViewPath(), []);
        yield break;
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        if (tutorialDisableBehaviours is not null) TutorialService.SetEventEnable(tutorialDisableBehaviours);
        if (TutorialService.IsTutorialPart1()) yield return TutorialService.Instance.SetNextProgress((int)TutorialProgress.LiveSupportSelect);
    }

    /// <summary>Loads the song's data if only its id is known. That is the case when an interrupted tutorial continues with this screen.</summary>
    private IEnumerator FindMusic()
    {
        if (musicStruct.PlaymusicList.Count == 0)
            yield return APIHelper.SendOrFindCacheAsync(TutorialService.IsTutorialPart1() ? "tutorial/collectmusic" : "music/selectmusiclistnew",
                new SelectMusicList(),
                list => musicStruct = list.FindOrFirst(musicStruct.MusicId));
    }

    private IEnumerator GetSupportSelectDisplayStruct()
    {
        yield return APIService.Instance.SendAsync(TutorialService.IsTutorialPart1() ? "tutorial/collectsupporter" : "supporter/supportselectdisplaystructnew",
            new SupportSelectDisplayStruct(), reply => supporterDisplayStruct = reply);
        CreateSupportObject();
        while (!supporterObjectList.TrueForAll(static supporter => supporter.IsInitialized)) yield return null;
    }

    private void CreateSupportObject()
    {
        supporterGroup.DestroyChildren();
        supporterObjectList.Clear();
        foreach (var supporter in supporterDisplayStruct.SupporterList.ListData)
        {
            var row = supporterObject.Create<LiveSelectSupporterObject>(supporterGroup);
            row.StartStep(row.SetSupporterObject(supporter, OnSelect));
            supporterObjectList.Add(row);
        }
        scroll.Velocity = default;
        scroll.Content.Position = scroll.Content.Position with { Y = 0 };
        empty.Active = supporterObjectList.Count == 0;
    }

    private IEnumerator PointAtSupporters()
    {
        tutorialDisableBehaviours = TutorialService.SetAllEventDisable();
        foreach (var supporter in supporterObjectList) TutorialService.SetEventEnable([.. supporter.Object.GetAllBelow<StandardButton>()]);
        yield return TutorialService.Instance.CreateTutorialArrowGuide(tutorialArrowTarget, tutorialArrowRoot.Transform, TutorialArrowGuide.DirectionType.Up,
            null);
    }

    private IEnumerator ReloadSupporterList()
    {
        using var input = InputService.Instance.ScopeLock();
        yield return GetSupportSelectDisplayStruct();
    }

    private void OnSelect(SupportSelectSupporterStruct supporter)
    {
        viewChangeAnimation.IsBack = false;
        ViewService.Instance.ChangeView(new LiveSelectDeckView.Context
        {
            MusicStruct = musicStruct,
            DifficultyType = difficultyType,
            SupporterStruct = supporter,
            SupporterListVersion = supporterDisplayStruct.SupporterListVersion,
        });
    }

    private void OnClickBackButton()
    {
        if (TutorialService.IsTutorialPart1()) return;
        viewChangeAnimation.IsBack = true;
        ViewService.Instance.ChangeView(new LiveSelectView.Context { MuiscId = musicStruct.MusicId, DifficultyType = difficultyType, isBack = true });
    }

    private void OnClickUpdateListButton() => StartStep(ReloadSupporterList());

    public sealed class Context : TivaneViewContext
    {
        public SelectMusicStruct? MusicStruct;
        public DifficultyType DifficultyType = DifficultyType.Normal;

        /// <summary>Whether the player returns from the next screen. The opening animation then moves in the opposite direction.</summary>
        public bool isBack;

        /// <summary>
        /// The supporters aren't known yet. But all small card pictures lie in the same package, so preloading the picture of the player's own card
        /// loads all of them.
        /// </summary>
        public override IEnumerable<string> PicturesAhead =>
            UserService.Instance.StructCache.Get<UserStruct>() is { } player ? [PathHelper.SmallCardIconPath(player.CardId)] : [];
    }
}
