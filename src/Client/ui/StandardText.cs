namespace Tivane;

/// <summary>A text that is found by its id, in the sizes, colours and spacing of the game.</summary>
public class StandardText : Label
{
    private const float UnderlayAlpha = 0.3f;

    /// <summary>The rim of all letters on a face that can't be used.</summary>
    private static readonly Color offOutline = ColorHelper.GetColor(0xB7AED0, 255);

    [FromScene] private string textId = "";

    /// <summary>Where nothing is said about it, an id counts as soon as there is one.</summary>
    [FromScene] private bool? textIdValid;
    [FromScene] private bool enableLinefeed = true;
    [FromScene] private bool enableFontSizeEven = true;
    [FromScene] private bool enableFontColor = true;
    [FromScene] private FontColor standardFontColor = FontColor.DarkGray;
    [FromScene] private bool enableOutlineColor = true;
    [FromScene] private OutlineColor standardOutlineColor = Tivane.OutlineColor.White;
    [FromScene] private bool outLineThick;
    [FromScene] private Color fadeColor = Color.White;
    private object?[]? parameters;

    public string TextId
    {
        get => textId;
        set => SetTextId(value, parameters);
    }

    public object?[]? Params
    {
        get => parameters;
        set => SetTextId(textId, value);
    }

    /// <summary>Whether the text is one found by its id. Setting it changes nothing that is shown: <see cref="UpdateText"/> does.</summary>
    public bool TextIdValid
    {
        get => textIdValid != false && textId.Length > 0;
        set => textIdValid = value;
    }

    public FontColor FontColor
    {
        get => standardFontColor;
        set
        {
            standardFontColor = value;
            ApplyProperties();
        }
    }

    public new OutlineColor OutlineColor
    {
        get => standardOutlineColor;
        set
        {
            standardOutlineColor = value;
            ApplyProperties();
        }
    }

    /// <summary>Multiplies what lies around the letters, so that it follows the picture of the control that the text is on.</summary>
    public Color FadeColor
    {
        get => fadeColor;
        set
        {
            fadeColor = value;
            ApplyProperties();
        }
    }

    /// <summary>Shows with the next <see cref="ApplyProperties"/>.</summary>
    public bool IsOutLineThick { get => outLineThick; set => outLineThick = value; }

    /// <summary>Shows with the next <see cref="ApplyProperties"/>.</summary>
    public bool EnableFontColor { get => enableFontColor; set => enableFontColor = value; }

    /// <summary>It lies on a button that can't be used: whatever its colours are, it is white with a pale rim until that is over.</summary>
    public bool IsOff { get; set; }

    /// <summary>How many characters the text has, tags not counted: see <see cref="Label.VisibleCount"/>.</summary>
    public int TextLength => Layout.CharacterCount;

    protected override (Color Color, TextStyle Style) Look => IsOff
        ? (Color.White.WithAlpha(Color.A), new TextStyle { Outline = offOutline, OutlineWidth = 0.2f, FaceDilation = 0.2f })
        : base.Look;

    /// <summary>Takes the game's colours for a label that is chosen, or for one that is not.</summary>
    public void ShowChosen(bool isChosen) =>
        (FontColor, OutlineColor) = isChosen ? (FontColor.White, Tivane.OutlineColor.Yellow) : (FontColor.DarkGray, Tivane.OutlineColor.White);

    public void SetTextId(string textId, params object?[]? parameters)
    {
        this.textId = textId;
        SetTextParams(parameters);
    }

    public void SetTextParams(params object?[]? parameters)
    {
        this.parameters = parameters;
        UpdateText();
    }

    /// <summary>Looks the text up anew. One that was set directly stays while <see cref="TextIdValid"/> is off.</summary>
    public void UpdateText()
    {
        if (!(textIdValid ?? textId.Length > 0) || !LanguageService.IsValid) return;
        var text = LanguageService.Instance.Text(textId, parameters);
        Text = enableLinefeed ? text : text.Replace("\r", "").Replace("\n", "");
    }

    /// <summary>Brings size, colours and outline in line with the fields.</summary>
    public void ApplyProperties()
    {
        if (enableFontSizeEven) FontSize = EvenSize(FontSize);
        if (enableFontColor) Color = ColorHelper.GetColor((int)standardFontColor, 255);
        LetterSpacing = outLineThick ? 3 : 1.5f;
        // Without one of the game's outlines, the text keeps what its file gives it.
        if (!enableOutlineColor) return;
        var color = ColorHelper.GetColor((int)standardOutlineColor, 255) * fadeColor;
        base.OutlineColor = color;
        UnderlayColor = color.WithAlpha(UnderlayAlpha);
        Dilation = OutlineWidth = outLineThick ? 0.25f : 0.2f;
        UnderlayOffset = new(0, outLineThick ? -0.5f : 0);
        UnderlayDilation = outLineThick ? 0.5f : 0;
        OutlineSoftness = UnderlaySoftness = 0;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        ApplyProperties();
        // The first picture comes before the start.
        UpdateText();
    }

    protected override void OnStart()
    {
        base.OnStart();
        UpdateText();
    }

    private static float EvenSize(float size)
    {
        var whole = (int)MathF.Round(size);
        return whole % 2 == 0 ? whole : whole + 1;
    }
}
