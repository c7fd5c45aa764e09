using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The page of a lottery, and its tab.</summary>
public sealed class GachaSelectContent : Component
{
    private readonly GachaTabText[] tabTexts =
    [
        new(GachaCategory.Rare, "Gacha006"), new(GachaCategory.LimitedRare, "Gacha004"), new(GachaCategory.BirthRare, "Gacha005"),
        new(GachaCategory.Ticket, "Gacha007"), new(GachaCategory.Friend, "Gacha008"),
    ];

    /// <summary>Makes a colour the line around white letters on it.</summary>
    private static readonly Color Shade = new(0.62f, 0.42f, 0.5f, 1);

    [FromScene] private GachaCounter counter = null!;
    [FromScene] private SceneObject periodArea = null!;
    [FromScene] private StandardText periodText = null!, nameText = null!, descriptionText = null!;
    [FromScene] private Image keyVisualImage = null!;

    /// <summary>Has the colour of its kind, until the tab is chosen: then the tab itself has it.</summary>
    [FromScene] private StandardText tabText = null!;
    [FromScene] private StandardText chosenTabText = null!;

    /// <summary>The lottery's name on both of them, because there may be several of a kind.</summary>
    [FromScene] private StandardText[] tabNameTexts = [];
    [FromScene] private ImageToggle tabImage = null!;
    private GachaStruct gachaStruct = new();

    /// <summary>All that it shows is there.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>The pictures of a lottery for which the screen waits. Pages in the background have a large one only when it is on the device.</summary>
    /// <param name="gacha">The lottery.</param>
    /// <param name="isOpen">Its page is the first to be seen.</param>
    public static IEnumerable<string> PicturesOf(GachaStruct gacha, bool isOpen)
    {
        string[] tab = [TabPath(gacha, isChosen: true), TabPath(gacha, isChosen: false)];
        return IsReady(gacha, isOpen) ? [.. tab, PathHelper.GachaKeyVisualPath(gacha.ImageId)] : tab;
    }

    /// <param name="gacha">The lottery.</param>
    /// <param name="isOpen">Its page is the first to be seen.</param>
    public IEnumerator SetContent(GachaStruct gacha, bool isOpen)
    {
        gachaStruct = gacha;
        // Side by side, or the player would wait for one after the other. How long he does is the screen's to say.
        List<Step> pictures =
        [
            StartStep(AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(TabPath(gacha, isChosen: true), sprite => tabImage.OnSprite = sprite)),
            StartStep(AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(TabPath(gacha, isChosen: false), sprite => tabImage.OffSprite = sprite)),
        ];
        if (IsReady(gacha, isOpen)) pictures.Add(LoadKeyVisual());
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

    /// <summary>Called when the page is opened: loads its large picture unless that is there.</summary>
    public void ShowKeyVisual()
    {
        if (keyVisualImage.Sprite is null) LoadKeyVisual();
    }

    private static bool IsReady(GachaStruct gacha, bool isOpen) =>
        isOpen || AssetBundleService.Instance.IsOnDevice(PathHelper.GachaKeyVisualPath(gacha.ImageId));

    private static string TabPath(GachaStruct gacha, bool isChosen)
    {
        var name = gacha.Category.ToString().ToLowerInvariant();
        return isChosen ? PathHelper.GachaSelectTabPath(name) : PathHelper.GachaUnSelectTabPath(name);
    }

    /// <summary>A kind that this client doesn't know yet goes by the lottery's name.</summary>
    private void ShowKind(GachaStruct gacha)
    {
        var kind = Array.Find(tabTexts, row => row.category == gacha.Category);
        if (kind is not null)
        {
            tabText.Color = ColorHelper.GetColor(ColorHelper.GetGachaColor(gacha.Category), 255);
            ((Label)chosenTabText).OutlineColor = tabText.Color * Shade;
        }
        foreach (var text in (StandardText[])[tabText, chosenTabText]) text.SetTextId(kind?.textId ?? gacha.Name);
    }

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
