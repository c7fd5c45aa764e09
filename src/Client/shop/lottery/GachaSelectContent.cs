using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The page of a gacha in the gacha selection, and the texts and pictures of its tab.</summary>
public sealed class GachaSelectContent : Component
{
    private readonly GachaTabText[] tabTexts =
    [
        new(GachaCategory.Rare, "Gacha006"), new(GachaCategory.LimitedRare, "Gacha004"), new(GachaCategory.BirthRare, "Gacha005"),
        new(GachaCategory.Ticket, "Gacha007"), new(GachaCategory.Friend, "Gacha008"),
    ];

    /// <summary>Multiplied with a tab's colour to get the darker outline of the white text on that tab.</summary>
    private static readonly Color Shade = new(0.62f, 0.42f, 0.5f, 1);

    [FromScene] private GachaCounter counter = null!;
    [FromScene] private SceneObject periodArea = null!;
    [FromScene] private StandardText periodText = null!, nameText = null!, descriptionText = null!;
    [FromScene] private Image keyVisualImage = null!;

    /// <summary>
    /// Text of the unselected tab, in the colour of the gacha's category. When the tab is selected, its picture has that colour instead.
    /// </summary>
    [FromScene] private StandardText tabText = null!;
    [FromScene] private StandardText chosenTabText = null!;

    /// <summary>
    /// Name of the gacha on the unselected and the selected tab. The category alone isn't enough, because several gachas can belong to one.
    /// </summary>
    [FromScene] private StandardText[] tabNameTexts = [];
    [FromScene] private ImageToggle tabImage = null!;
    private GachaStruct gachaStruct = new();

    /// <summary>Whether the texts and buttons are set, and all pictures are loaded or have failed to load.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>
    /// Returns the pictures of a gacha that should be loaded before the screen opens. The large key visual of a hidden page is only included if it is
    /// already on the device.
    /// </summary>
    /// <param name="isOpen">Whether the gacha's page is the first one shown.</param>
    public static IEnumerable<string> PicturesOf(GachaStruct gacha, bool isOpen)
    {
        string[] tab = [TabPath(gacha, isChosen: true), TabPath(gacha, isChosen: false)];
        return PreloadsKeyVisual(gacha, isOpen) ? [.. tab, PathHelper.GachaKeyVisualPath(gacha.ImageId)] : tab;
    }

    /// <param name="isOpen">Whether the gacha's page is the first one shown.</param>
    public IEnumerator SetContent(GachaStruct gacha, bool isOpen)
    {
        gachaStruct = gacha;
        // Both pictures load at the same time, so that the player waits only as long as the slower one takes. GachaSelectView stops waiting after a
        // while (LongLoad.Wait).
        List<Step> pictures =
        [
            StartStep(AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(TabPath(gacha, isChosen: true), sprite => tabImage.OnSprite = sprite)),
            StartStep(AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(TabPath(gacha, isChosen: false), sprite => tabImage.OffSprite = sprite)),
        ];
        if (PreloadsKeyVisual(gacha, isOpen)) pictures.Add(LoadKeyVisual());
        yield return counter.Show(gacha);
        nameText.SetTextId(gacha.Name);
        descriptionText.SetTextId(gacha.Description);
        SetPeriod(gacha.StartDate, gacha.EndDate);
        ShowKind(gacha);
        foreach (var text in tabNameTexts) text.SetTextId(gacha.Name);
        counter.CreateGachaButton();
        foreach (var picture in pictures) yield return picture;
        IsInitialized = true;
    }

    /// <summary>Called when the page becomes visible. Loads the key visual if it isn't loaded yet.</summary>
    public void ShowKeyVisual()
    {
        if (keyVisualImage.Sprite is null) LoadKeyVisual();
    }

    /// <summary>Whether the key visual is loaded together with the page, and not only when the player selects the page's tab.</summary>
    private static bool PreloadsKeyVisual(GachaStruct gacha, bool isOpen) =>
        isOpen || AssetBundleService.Instance.IsOnDevice(PathHelper.GachaKeyVisualPath(gacha.ImageId));

    private static string TabPath(GachaStruct gacha, bool isChosen)
    {
        var name = gacha.Category.ToString().ToLowerInvariant();
        return isChosen ? PathHelper.GachaSelectTabPath(name) : PathHelper.GachaUnSelectTabPath(name);
    }

    /// <summary>Shows the category on the tab, or the gacha's name if this version of the client doesn't know the category.</summary>
    private void ShowKind(GachaStruct gacha)
    {
        var kind = Array.Find(tabTexts, row => row.category == gacha.Category);
        if (kind is not null)
        {
            (tabText.Color, tabText.Tint) = (ColorHelper.GetColor(ColorHelper.GetGachaColor(gacha.Category), 255), ColorHelper.ReadableOnWhite);
            foreach (var text in (Label[])[chosenTabText, .. tabNameTexts]) text.OutlineColor = tabText.Color * Shade;
        }
        foreach (var text in (StandardText[])[tabText, chosenTabText]) text.SetTextId(kind?.textId ?? gacha.Name);
    }

    // Without a time limit of its own, because GachaSelectView stops waiting for the picture after a while (LongLoad.Wait). The picture appears when
    // it is loaded.
    private Step LoadKeyVisual() => keyVisualImage.Load(PathHelper.GachaKeyVisualPath(gachaStruct.ImageId), double.PositiveInfinity);

    private void SetPeriod(string start, string end)
    {
        var (from, until) = (Read(start), Read(end));
        periodArea.Active = from > 0;
        periodText.SetTextParams(Date(from), Date(until));

        static long Read(string time) => long.TryParse(time, NumberStyles.None, CultureInfo.InvariantCulture, out var seconds) ? seconds : 0;

        static string Date(long time) => TimeHelper.GetDateTimeString(QIR.CORVANTE.TimeHelper.GetDateTime(time));
    }

    private void OnClickRateListButton() =>
        ViewService.Instance.AddView(new GachaRatePopupView.Context { GachaTitle = gachaStruct.Name, ProbabilityStruct = gachaStruct.Probability });

    public sealed class GachaTabText(GachaCategory category, string textId)
    {
        public GachaCategory category = category;
        public string textId = textId;
    }
}
