using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Album of stills, which are pictures from stories, four on a page. A tap enlarges a still to the size of the screen.</summary>
public sealed class BookStillAlbumView : OverHomeView
{
    /// <summary>Alpha of the tab for event stories while it contains no stills.</summary>
    private const float PaleAlpha = 0.45f;

    [FromScene] private int displayStillMax = 4;

    /// <summary>How long a still takes to grow or shrink, and its pop-up to fade, in seconds.</summary>
    [FromScene] private float zoomSpeed = 0.3f, fadeSpeed = 0.1f;

    /// <summary>Animates the page when the player turns it.</summary>
    [FromScene] private Animator pageAnimator = null!;
    [FromScene] private string nextPageAnimationName = "Page_next", prevPageAnimationName = "Page_prev", openPageAnimationName = "Page_in";
    [FromScene] private SceneObject contentTrans = null!;
    [FromScene] private Template unlockObject = null!, lockObject = null!;

    /// <summary>Window with the enlarged still. It grows from the tapped still to the size of <see cref="zoomRect"/>.</summary>
    [FromScene] private SceneObject zoomObject = null!;
    [FromScene] private Image zoomImage = null!;

    /// <summary>Shows the still's thumbnail until its large picture has loaded.</summary>
    [FromScene] private Image zoomPreview = null!;
    [FromScene] private Transform zoomRect = null!;
    [FromScene] private CanvasGroup popupGroup = null!;
    [FromScene] private SceneObject nextPager = null!, prevPager = null!;
    [FromScene] private StandardText pageText = null!;
    [FromScene] private TabGroup tabs = null!;
    [FromScene] private CanvasGroup eventButton = null!;
    private Context context = new();
    private HashSet<string> newStills = [];

    /// <summary>Index of the first still on the current page.</summary>
    private int index;
    private bool isPushBackButton;

    /// <summary>Position and size of the tapped still, to which the enlarged one shrinks back.</summary>
    private (Vector3 Position, Vector2 Size) place;

    private bool IsMain => tabs.SelectedIndex == 0;

    private List<BookStillStruct> Stills => IsMain ? context.MainStillList : context.EventStillList;

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        if (ViewService.Instance.GetView<BookSelectView>() is { } shelf) shelf.IsPushBackButton = isPushBackButton;
        // Tells the server about viewed stills while the closing animation plays, so that closing doesn't take longer.
        var reporting = StartStep(RegisterNewParameter());
        yield return base.OnViewRemoveEffectCoroutine(viewRemoveContext);
        yield return reporting;
    }

    protected override IEnumerator Fill(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        newStills = [.. from still in context.MainStillList.Concat(context.EventStillList) where still.IsNew select still.StillId];
        context.DisplayChangeAction?.Invoke();
        eventButton.Interactable = context.EventStillList.Count > 0;
        if (!eventButton.Interactable) eventButton.Alpha = PaleAlpha;
        yield return SetPage(0);
        StartStep(AssetBundleService.Instance.FetchAhead(context.MainStillList.Concat(context.EventStillList).Where(static still => still.IsUnlocked)
            .Select(static still => PathHelper.StillThumbnailPath(still.StillId))));
    }

    protected override void OnClickBackButton()
    {
        context.CallbackAction?.Invoke(new() { MainStillList = context.MainStillList, EventStillList = context.EventStillList });
        isPushBackButton = true;
        base.OnClickBackButton();
    }

    private void OnNextPager() => StartStep(Turn(index + displayStillMax, nextPageAnimationName));

    private void OnPrevPager() => StartStep(Turn(index - displayStillMax, prevPageAnimationName));

    private void OnTab() => StartStep(Turn(0, nextPageAnimationName));

    private IEnumerator Turn(int first, string motion)
    {
        using var input = InputService.Instance.ScopeLock();
        SoundHelper.PlaySeOneShot(SoundUlvoService.Instance, (int)SeId.SePage);
        yield return pageAnimator.PlayAndWait(motion);
        yield return SetPage(first);
        pageAnimator.Play(openPageAnimationName);
    }

    private IEnumerator SetPage(int first)
    {
        index = first;
        contentTrans.DestroyChildren();
        List<Step> tiles = [];
        foreach (var still in Stills.Skip(first).Take(displayStillMax))
        {
            var tile = (still.IsUnlocked ? unlockObject : lockObject).Create<BookStillObject>(contentTrans);
            tiles.Add(StartStep(tile.SetStill(still, ShowPopupStill, IsMain)));
        }
        nextPager.Active = first + displayStillMax < Stills.Count;
        prevPager.Active = first > 0;
        pageText.SetTextParams(PagesOf(Math.Min(first + displayStillMax, Stills.Count)), PagesOf(Stills.Count));
        foreach (var tile in tiles) yield return tile;
    }

    private int PagesOf(int stills) => (stills + displayStillMax - 1) / displayStillMax;

    private void ShowPopupStill(BookStillObject tile) => StartStep(StartTweenAnimation(tile));

    private IEnumerator StartTweenAnimation(BookStillObject tile)
    {
        using var input = InputService.Instance.ScopeLock();
        zoomPreview.Load(PathHelper.StillThumbnailPath(tile.StillId));
        yield return zoomImage.Load(PathHelper.StillLargePath(tile.StillId));
        if (!zoomImage.Enabled && !zoomPreview.Enabled) yield break;
        var zoom = zoomObject.Transform;
        zoomObject.Active = true;
        (zoom.WorldPosition, zoom.Size) = (tile.Picture.ToWorld(new(tile.Picture.Rect.Center, 0)), tile.Picture.Size);
        place = (zoom.LocalPosition, zoom.Size);
        GlobalMenuService.Instance.Header?.HideHeader();
        GlobalMenuService.Instance.Footer?.HideFooter();
        Game.Tweens.Create().Alpha(popupGroup, 1, fadeSpeed);
        yield return MoveStill(Vector3.Zero, zoomRect.Size);
    }

    private void HidePopupStill() => StartStep(EndTweenAnimation());

    private IEnumerator EndTweenAnimation()
    {
        using var input = InputService.Instance.ScopeLock();
        GlobalMenuService.Instance.Header?.ShowHeader();
        GlobalMenuService.Instance.Footer?.ShowFooter();
        MoveStill(place.Position, place.Size);
        yield return Wait.Seconds(zoomSpeed - fadeSpeed);
        yield return Game.Tweens.Create().Alpha(popupGroup, 0, fadeSpeed);
        zoomObject.Active = false;
    }

    private Tween MoveStill(Vector3 position, Vector2 size)
    {
        Game.Tweens.Create().MoveLocal(zoomObject.Transform, position, zoomSpeed).SetEase(EaseType.easeOutCubic);
        return Game.Tweens.Create().Resize(zoomObject.Transform, size, zoomSpeed).SetEase(EaseType.easeOutCubic);
    }

    /// <summary>Tells the server which new stills the player has looked at on this screen.</summary>
    private IEnumerator RegisterNewParameter()
    {
        List<string> seen = [.. from still in context.MainStillList.Concat(context.EventStillList) where !still.IsNew && newStills.Contains(still.StillId)
            select still.StillId];
        if (seen.Count > 0) yield return APIService.Instance.Send("book/updatestill", new BookStillDisplayUpdateStruct(seen), static _ => { });
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>
        /// The stills from main stories and from event stories. This screen resets <see cref="BookStillStruct.IsNew"/> in these records, which the
        /// caller sees too.
        /// </summary>
        public List<BookStillStruct> MainStillList = [], EventStillList = [];

        /// <summary>Called while this screen opens, so that the bookshelf below it hides its shelf.</summary>
        public Action? DisplayChangeAction;

        /// <summary>Called when the player leaves this screen by the back button. Gets the lists of stills.</summary>
        public Action<BookSelectView.CallbackStillParameter>? CallbackAction;

        public override IEnumerator FillSample() =>
            APIService.Instance.SendAsync("book/collect", new BookTopStruct(),
                books => (MainStillList, EventStillList) = (books.MainStillList.ListData, books.EventStillList.ListData));
    }
}
