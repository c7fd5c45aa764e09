namespace Tivane;

/// <summary>A label whose text is looked up by an id, with the game's font sizes, colours and letter spacing.</summary>
public class StandardText : Label
{
    private const float UnderlayAlpha = 0.3f;

    /// <summary>The outline colour of texts on disabled buttons.</summary>
    private static readonly Color offOutline = ColorHelper.GetColor(0xB7AED0, 255);

    [FromScene] private string textId = "";

    /// <summary>Whether the text is looked up by its id. If null, that is the case as soon as an id is set.</summary>
    [FromScene] private bool? textIdValid;

    // Whether line breaks are kept, and whether the font size is rounded to an even number.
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

    /// <summary>
    /// Whether the text is looked up by <see cref="TextId"/>. Setting this doesn't change the visible text until <see cref="UpdateText"/> is called.
    /// </summary>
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

    /// <summary>A factor for the colour of outline and shadow, so that they darken together with the control that the text is on.</summary>
    public Color FadeColor
    {
        get => fadeColor;
        set
        {
            fadeColor = value;
            ApplyProperties();
        }
    }

    /// <summary>Whether the outline is thick. A change becomes visible with the next <see cref="ApplyProperties"/>.</summary>
    public bool IsOutLineThick { get => outLineThick; set => outLineThick = value; }

    /// <summary>
    /// Whether the text has one of the game's standard colours. A change becomes visible with the next <see cref="ApplyProperties"/>.
    /// </summary>
    public bool EnableFontColor { get => enableFontColor; set => enableFontColor = value; }

    /// <summary>Whether the text is on a disabled button. Then it is drawn white with a pale outline, whatever its own colours are.</summary>
    public bool IsOnDisabledButton { get; set; }

    /// <summary>The number of characters in the text, without tags: see <see cref="Label.VisibleCount"/>.</summary>
    public int TextLength => Layout.CharacterCount;

    protected override (Color Color, TextStyle Style) Look => IsOnDisabledButton
        ? (Color.White.WithAlpha(Color.A), new TextStyle { Outline = offOutline, OutlineWidth = 0.2f, FaceDilation = 0.2f })
        : base.Look;

    /// <summary>Sets the colours of a selected or an unselected label.</summary>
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

    /// <summary>Looks the text up by its id again. Does nothing if <see cref="TextIdValid"/> is false.</summary>
    public void UpdateText()
    {
        if (!(textIdValid ?? textId.Length > 0) || !LanguageService.IsValid) return;
        var text = LanguageService.Instance.Text(textId, parameters);
        Text = enableLinefeed ? text : text.Replace("\r", "").Replace("\n", "");
    }

    /// <summary>Applies the fields for font size, colours and outline to the label.</summary>
    public void ApplyProperties()
    {
        if (enableFontSizeEven) FontSize = EvenSize(FontSize);
        if (enableFontColor) Color = ColorHelper.GetColor((int)standardFontColor, 255);
        LetterSpacing = outLineThick ? 3 : 1.5f;
        // If the standard outline is switched off, the text keeps the outline that the scene file gives it.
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
        // The text is needed here already, as the first frame may be drawn before OnStart.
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
