using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Explains something in several pages with a picture each. The code that opens the view defines what the button on the last page does. A skip button
/// on the other pages does the same.
/// </summary>
public sealed class TutorialImageDescriptionView : FramedPopupView, IUndisturbed, IViewDidLoadHandler
{
    private readonly Dictionary<int, Description> descriptions = [];

    [FromScene] private StandardButton prevButton = null!, nextButton = null!;

    /// <summary>Visible on all pages but the last one. It does the same as the button of the last page.</summary>
    [FromScene] private StandardButton? skipButton;
    [FromScene] private Image contentImage = null!;
    [FromScene] private ButtonInfo[] buttonInfos = [];
    [FromScene] private StandardText pageText = null!;

    /// <summary>
    /// Notices shown instead of the pages: <see cref="coming"/> while they load, <see cref="missing"/> if they can't be loaded. The back button is
    /// visible with both.
    /// </summary>
    [FromScene] private SceneObject coming = null!, missing = null!, backButton = null!;

    /// <summary>A background that is visible only if no other screen is open below this view.</summary>
    [FromScene] private SceneObject hall = null!;
    private Context context = new();
    private Step? showing;
    private int contentIndex;
    private SceneObject? decisionButton;

    public enum ButtonColor
    {
        Blue = 0,
        Yellow = 1,
        Red = 2,
        White = 3,
    }

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        if (context.HideGlobalMenu) HideGlobalMenu();
        hall.Active = ViewService.Instance.GetViews<ViewService.ViewBase>().Length == 1;
        HidePageButtons();
        if (!AssetBundleService.Instance.IsExistAsset(context.ImageDescriptionPrefabName))
            throw new InvalidOperationException($"There is no help page '{context.ImageDescriptionPrefabName}'.");
        // The frame stays hidden until there is something to show in it: the first page or a notice.
        Popup.Object.Active = false;
        showing = StartStep(Show());
        yield return Timeouts.WaitFor(showing, Timeouts.Indicator);
        if (showing.HasEnded) yield break;
        ShowNotice(coming);
        StartStep(ShowMissingAfterTimeout());
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        // Stops the loading, as a page that arrives during the closing animation would be marked as seen.
        showing?.Stop();
        HidePageButtons();
        return base.OnViewRemoveEffectCoroutine(viewRemoveContext);
    }

    public void NextPage() => Turn(1);

    public void PrevPage() => Turn(-1);

    public void OnDecision() => context.OnDecision?.Invoke();

    /// <summary>Loads the pictures of all pages before it shows the first page, so that no page is without its picture.</summary>
    private IEnumerator Show()
    {
        Template? template = null;
        yield return AssetBundleService.Instance.LoadOptionalAssetAsync<Template>(context.ImageDescriptionPrefabName, loaded => template = loaded);
        var description = template is null ? null : Read(template);
        foreach (var page in description?.Descriptions ?? [])
        {
            Sprite? sprite = null;
            yield return AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(page.SpriteName, loaded => sprite = loaded);
            if (sprite is null)
            {
                description = null;
                break;
            }
            descriptions[descriptions.Count] = new(sprite, page.TitleTextId);
        }
        if (description is null)
        {
            ShowNotice(missing);
            yield break;
        }
        decisionButton = Array.Find(buttonInfos, info => info.ButtonColor == description.ButtonColor)?.Button;
        decisionButton?.GetBelow<StandardText>(includeInactive: true)?.SetTextId(description.ButtonTextId);
        ShowNotice(null);
        ShowPage();
        context.OnShown?.Invoke();
    }

    private IEnumerator ShowMissingAfterTimeout()
    {
        yield return Timeouts.WaitFor(showing!, Timeouts.MainContent);
        if (!showing!.HasEnded) ShowNotice(missing);
    }

    /// <param name="notice">The notice to show instead of the pages; null to show the pages.</param>
    private void ShowNotice(SceneObject? notice)
    {
        Popup.Object.Active = true;
        coming.Active = notice == coming;
        missing.Active = notice == missing;
        backButton.Active = notice is not null;
    }

    private static void HideGlobalMenu()
    {
        if (!GlobalMenuService.IsValid) return;
        GlobalMenuService.Instance.Header?.HideHeader();
        GlobalMenuService.Instance.Footer?.HideFooter();
    }

    /// <summary>
    /// Reads the help page from its template. The template's object is created inactive and destroyed at once, so that none of its components start.
    /// </summary>
    private TutorialImageDescription Read(Template template)
    {
        var place = new SceneObject("Description", Object, active: false);
        var description = template.Create<TutorialImageDescription>(place);
        place.Destroy();
        return description;
    }

    private void Turn(int pages)
    {
        contentIndex = Math.Clamp(contentIndex + pages, 0, descriptions.Count - 1);
        ShowPage();
    }

    private void ShowPage()
    {
        var (sprite, titleId) = descriptions[contentIndex];
        contentImage.Sprite = sprite;
        Popup.TitleText.SetTextId(titleId);
        contentImage.Enabled = pageText.Object.Active = true;
        pageText.SetTextParams(contentIndex + 1, descriptions.Count);
        var isLast = contentIndex == descriptions.Count - 1;
        prevButton.Object.Active = contentIndex > 0;
        nextButton.Object.Active = !isLast;
        if (skipButton is not null) skipButton.Object.Active = !isLast;
        if (decisionButton is not null) decisionButton.Active = isLast;
    }

    private void HidePageButtons() => prevButton.Object.Active = nextButton.Object.Active = false;

    public sealed record Description(Sprite Sprite, string TitleId);

    public sealed class ButtonInfo
    {
        public ButtonColor ButtonColor;
        public SceneObject? Button;
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Path of the template that contains the pages, a <see cref="TutorialImageDescription"/>.</summary>
        public string ImageDescriptionPrefabName = "";

        /// <summary>Called when the player presses the button of the last page or the skip button. The callback has to close the view.</summary>
        public Action? OnDecision;

        /// <summary>Called when the first page is visible.</summary>
        public Action? OnShown;
        public bool HideGlobalMenu;

        public override IEnumerator FillSample()
        {
            (ImageDescriptionPrefabName, OnDecision) = (HelpPage.PathOf(FlagType.TUTORIAL_HOME), HelpPage.Close);
            yield break;
        }
    }
}
