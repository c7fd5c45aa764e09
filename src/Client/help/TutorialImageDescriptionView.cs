using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Explains something in pictures, page by page. The last page has a button, and whoever opened the view says what it does; who knows it all skips to that.
/// </summary>
public sealed class TutorialImageDescriptionView : FramedPopupView, IUndisturbed, IViewDidLoadHandler
{
    private readonly Dictionary<int, Description> descriptions = [];

    [FromScene] private StandardButton prevButton = null!, nextButton = null!;

    /// <summary>On all pages before the last, in the place of its button, and leads to the same.</summary>
    [FromScene] private StandardButton? skipButton;
    [FromScene] private Image contentImage = null!;
    [FromScene] private ButtonInfo[] buttonInfos = [];
    [FromScene] private StandardText pageText = null!;

    /// <summary>Shown in the place of the pages while they load, when they can't be loaded, and in both cases.</summary>
    [FromScene] private SceneObject coming = null!, missing = null!, backButton = null!;

    /// <summary>Seen where no screen lies below.</summary>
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
        // The frame opens when there is something in it.
        Popup.Object.Active = false;
        showing = StartStep(Show());
        yield return Patience.WaitFor(showing, Patience.Sign);
        if (showing.HasEnded) yield break;
        ShowInstead(coming);
        StartStep(TellLater());
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        // A page that arrives while the frame closes would be marked as read.
        showing?.Stop();
        HidePageButtons();
        return base.OnViewRemoveEffectCoroutine(viewRemoveContext);
    }

    public void NextPage() => Turn(1);

    public void PrevPage() => Turn(-1);

    public void OnDecision() => context.OnDecision?.Invoke();

    /// <summary>Loads all pages and then shows the first: none is without its picture.</summary>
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
            ShowInstead(missing);
            yield break;
        }
        decisionButton = Array.Find(buttonInfos, info => info.ButtonColor == description.ButtonColor)?.Button;
        decisionButton?.GetBelow<StandardText>(includeInactive: true)?.SetTextId(description.ButtonTextId);
        ShowInstead(null);
        ShowPage();
        context.OnShown?.Invoke();
    }

    private IEnumerator TellLater()
    {
        yield return Patience.WaitFor(showing!, Patience.Wanted);
        if (!showing!.HasEnded) ShowInstead(missing);
    }

    /// <param name="notice">What is seen in the place of the pages; nothing when they are there.</param>
    private void ShowInstead(SceneObject? notice)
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

    /// <summary>Nothing of the template comes to life.</summary>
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
        public string ImageDescriptionPrefabName = "";

        /// <summary>Does not close the view by itself.</summary>
        public Action? OnDecision;

        /// <summary>The player sees the first page.</summary>
        public Action? OnShown;
        public bool HideGlobalMenu;

        public override IEnumerator FillSample()
        {
            (ImageDescriptionPrefabName, OnDecision) = (HelpPage.PathOf(FlagType.TUTORIAL_HOME), HelpPage.Close);
            yield break;
        }
    }
}
