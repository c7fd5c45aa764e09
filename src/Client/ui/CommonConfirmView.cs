using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The game's dialog: a question, a notice or a choice. It is opened with one of its contexts, which says what it shows and which buttons it
/// has. What the player chooses is done when the dialog has gone from the screen.
/// </summary>
public class CommonConfirmView : FramedPopupView, IViewDidLoadHandler
{
    /// <summary>The colours whose buttons the back key stands for, the first one present.</summary>
    private static readonly ButtonColor[] backOrder = [ButtonColor.White, ButtonColor.Blue, ButtonColor.Yellow, ButtonColor.Red];

    [FromScene] private StandardText? bodyText;
    [FromScene] private SceneObject? bodyTextRoot;
    [FromScene] private Template[] buttonObject = [];
    [FromScene] private SceneObject? background;
    [FromScene] private BackButtonHandler? backButtonHandler;
    private BaseContext? context;

    /// <summary>Also the place among the dialog's button templates.</summary>
    public enum ButtonColor
    {
        Blue = 0,
        Yellow = 1,
        Red = 2,
        White = 3,
    }

    public virtual IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<BaseContext>()
            ?? throw new InvalidOperationException($"The dialog can't show a {viewLoadEvent.Context!.GetType()}; open it with one of its own contexts.");
        background!.Active = context.isDisplayBackground;
        ShowButtons();
        ShowTexts();
        yield break;
    }

    public void Close() => Choose(null);

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        yield return base.OnViewRemoveEffectCoroutine(viewRemoveContext);
        context?.OnRemoved?.Invoke();
    }

    private void ShowButtons()
    {
        switch (context)
        {
            case YesContext yes:
                AddButton(new() { Color = ButtonColor.Yellow, TextId = "Embed.Popup004", OnClick = yes.OnYes });
                SetBackKey(yes.OnYes);
                break;
            case YesNoContext choice:
                AddButton(new() { Color = ButtonColor.Blue, TextId = "Embed.Popup002", OnClick = choice.OnNo });
                AddButton(new() { Color = ButtonColor.Yellow, TextId = "Embed.Popup001", OnClick = choice.OnYes });
                SetBackKey(choice.OnNo);
                break;
            case CloseContext:
                AddButton(new() { Color = ButtonColor.Blue, TextId = "Embed.Popup003" });
                SetBackKey(null);
                break;
            case CustomConfirmContext { ButtonContexts: { } buttons } custom:
                foreach (var button in buttons) AddButton(button);
                if (custom.IgnoresBackKey)
                {
                    // It doesn't lead back below the dialog either.
                    backButtonHandler!.SetEvent(static () => { });
                    break;
                }
                var first =
                    backOrder.Select(color => buttons.Where(button => button.Color == color).ToArray()).FirstOrDefault(sameColor => sameColor.Length > 0);
                if (first is not null) SetBackKey(first.Select(button => button.OnClick).FirstOrDefault(action => action is not null));
                break;
        }
    }

    private void ShowTexts()
    {
        Popup.TitleText.SetTextId(context!.TitleTextId, context.TitleTextParameters);
        if (context is not CustomConfirmContext { BodyTextContexts: { Length: > 0 } lines })
        {
            bodyText!.SetTextId(context.BodyTextId, context.BodyTextParameters);
            return;
        }
        foreach (var line in lines)
        {
            var text = bodyText!.Object.Clone(bodyTextRoot).Get<StandardText>()!;
            // Ordinary lines have the colour that the dialog's template gives them.
            text.EnableFontColor = line.Font != FontColor.DarkGray;
            text.FontColor = line.Font;
            text.HasTags = !line.IsPlain;
            text.SetTextId(line.TextId, line.TextParameters);
        }
        bodyText!.Object.Active = false;
    }

    private void AddButton(ButtonContext wanted) => buttonObject[(int)wanted.Color].Create(Popup.ButtonArea.Object, item =>
    {
        var button = item.GetBelow<StandardButton>(includeInactive: true)!;
        button.OnClick.Add(() => Choose(wanted.OnClick));
        if (wanted.SeId != 0) button.SeId = wanted.SeId;
        if (wanted.Width != 0) item.Transform.Size = item.Transform.Size with { X = wanted.Width };
        item.GetBelow<StandardText>(includeInactive: true)!.SetTextId(wanted.TextId, wanted.TextParameters);
    });

    /// <summary>The back key does what a press of the button would do that it stands for.</summary>
    private void SetBackKey(Action? action) => backButtonHandler!.SetEvent(() => Choose(action));

    private void Choose(Action? action)
    {
        if (!IsClosing) context?.OnClose?.Invoke();
        Close(action);
    }

    public struct ButtonContext
    {
        public ButtonColor Color;
        public string TextId;
        public object?[]? TextParameters;
        public Action? OnClick;

        /// <summary>0 for the usual one.</summary>
        public int Width;

        /// <summary>0 for the usual one.</summary>
        public SeId SeId;
    }

    public struct BodyTextContext
    {
        public FontColor Font;
        public string TextId;
        public object?[]? TextParameters;

        /// <summary>What other players have written stands there as it is: their tags are no markup.</summary>
        public bool IsPlain;
    }

    public class BaseContext : TivaneViewContext
    {
        public string TitleTextId = "";
        public object?[]? TitleTextParameters;
        public string BodyTextId = "";
        public object?[]? BodyTextParameters;

        /// <summary>Called when the dialog begins to close.</summary>
        public Action? OnClose;

        /// <summary>Darkens what lies behind.</summary>
        public bool isDisplayBackground;

        /// <summary>Called last, after what the player has chosen.</summary>
        public Action? OnRemoved;

        public override IEnumerator FillSample()
        {
            (TitleTextId, BodyTextId, isDisplayBackground) = ("Popup021", "Popup022", true);
            yield break;
        }
    }

    /// <summary>Something to agree to.</summary>
    public class YesContext : BaseContext
    {
        public Action? OnYes;
    }

    public class YesNoContext : BaseContext
    {
        public Action? OnYes;
        public Action? OnNo;
    }

    /// <summary>Something to know.</summary>
    public class CloseContext : BaseContext;

    /// <summary>Buttons and lines as the caller wants them. Without buttons, the caller closes the dialog.</summary>
    public class CustomConfirmContext : BaseContext
    {
        public ButtonContext[]? ButtonContexts;

        /// <summary>Shown in place of the one body text.</summary>
        public BodyTextContext[]? BodyTextContexts;

        /// <summary>For a choice that nobody can take back: a key pressed once too often doesn't make it.</summary>
        public bool IgnoresBackKey;

        public override IEnumerator FillSample()
        {
            yield return base.FillSample();
            ButtonContexts = [new() { Color = ButtonColor.Blue, TextId = "Popup002" }, new() { Color = ButtonColor.Yellow, TextId = "Popup004" }];
        }
    }
}
