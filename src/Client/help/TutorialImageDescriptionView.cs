using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Explains something in pictures, page by page. The last page has a button, and whoever opened the view says what it does; who knows it all skips to that.
/// </summary>
public sealed class TutorialImageDescriptionView : FramedPopupView, IViewDidLoadHandler
{
    private readonly Dictionary<int, Description> descriptions = [];

    [FromScene] private StandardButton prevButton = null!, nextButton = null!;

    /// <summary>On all pages before the last, in the place of its button, and leads to the same.</summary>
    [FromScene] private StandardButton? skipButton;
    [FromScene] private Image contentImage = null!;
    [FromScene] private ButtonInfo[] buttonInfos = [];
    [FromScene] private StandardText pageText = null!;

    /// <summary>Seen where no screen lies below.</summary>
    [FromScene] private SceneObject hall = null!;
    private Context context = new();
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
        // The frame opens when there is something in it.
        Popup.Object.Active = false;
        Template? template = null;
        yield return AssetBundleService.Instance.LoadAssetAsync<Template>(context.ImageDescriptionPrefabName, loaded => template = loaded);
        if (template is null && AssetBundleService.Instance.IsExistAsset(context.ImageDescriptionPrefabName))
        {
            // Whoever can't be helped goes on by himself.
            StartStep(GoOn());
            yield break;
        }
        var description = Read(template ?? throw new InvalidOperationException($"There is no help page '{context.ImageDescriptionPrefabName}'."));
        for (var i = 0; i < description.Descriptions.Count; i++)
        {
            var page = description.Descriptions[i];
            Sprite? sprite = null;
            yield return AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(page.SpriteName, loaded => sprite = loaded);
            descriptions[i] = new(sprite, page.TitleTextId);
        }
        decisionButton = Array.Find(buttonInfos, info => info.ButtonColor == description.ButtonColor)?.Button;
        decisionButton?.GetBelow<StandardText>(includeInactive: true)?.SetTextId(description.ButtonTextId);
        Popup.Object.Active = true;
        ShowPage();
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        HidePageButtons();
        return base.OnViewRemoveEffectCoroutine(viewRemoveContext);
    }

    public void NextPage() => Turn(1);

    public void PrevPage() => Turn(-1);

    public void OnDecision() => context.OnDecision?.Invoke();

    private IEnumerator GoOn()
    {
        yield return Wait.Until(() => IsLoaded);
        OnDecision();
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

    public sealed record Description(Sprite? Sprite, string TitleId);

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
        public bool HideGlobalMenu;

        public override IEnumerator FillSample()
        {
            (ImageDescriptionPrefabName, OnDecision) = (HomeView.HelpPath, HelpPage.Close);
            yield break;
        }
    }
}
