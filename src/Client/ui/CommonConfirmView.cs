using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The game's dialog: a question, a notice or a choice. It is opened with a context (a subclass of <see cref="BaseContext"/>) that contains its texts
/// and buttons. The callback of the button that the player presses runs after the dialog's closing animation.
/// </summary>
public class CommonConfirmView : FramedPopupView, IViewDidLoadHandler
{
    /// <summary>The order in which the back key looks for a button to press: the dialog's white button, otherwise the blue one, and so on.</summary>
    private static readonly ButtonColor[] backOrder = [ButtonColor.White, ButtonColor.Blue, ButtonColor.Yellow, ButtonColor.Red];

    [FromScene] private StandardText? bodyText;
    [FromScene] private SceneObject? bodyTextRoot;
    [FromScene] private Template[] buttonObject = [];
    [FromScene] private SceneObject? background;
    [FromScene] private BackButtonHandler? backButtonHandler;
    private BaseContext? context;

    /// <summary>The values are also the indices of the button templates in <see cref="buttonObject"/>.</summary>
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
                    // An empty handler: without one, the back key would be passed on to the view below the dialog.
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
            // Lines in the default colour keep the colour of the dialog's text template.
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

    /// <summary>Makes the back key close the dialog and run the given action, which is that of one of the dialog's buttons.</summary>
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

        /// <summary>Width of the button; 0 for that of its template.</summary>
        public int Width;

        /// <summary>Sound effect of the button; 0 for that of its template.</summary>
        public SeId SeId;
    }

    public struct BodyTextContext
    {
        public FontColor Font;
        public string TextId;
        public object?[]? TextParameters;

        /// <summary>Whether the text is shown without interpreting markup tags. Needed for texts that other players have written.</summary>
        public bool IsPlain;
    }

    public class BaseContext : TivaneViewContext
    {
        public string TitleTextId = "";
        public object?[]? TitleTextParameters;
        public string BodyTextId = "";
        public object?[]? BodyTextParameters;

        /// <summary>Called when the dialog begins to close, before its closing animation.</summary>
        public Action? OnClose;

        /// <summary>Whether the screen behind the dialog is darkened.</summary>
        public bool isDisplayBackground;

        /// <summary>Called after the closing animation and after the callback of the pressed button.</summary>
        public Action? OnRemoved;

        public override IEnumerator FillSample()
        {
            (TitleTextId, BodyTextId, isDisplayBackground) = ("Popup021", "Popup022", true);
            yield break;
        }
    }

    /// <summary>A dialog with a single "yes" or "OK" button, which also the back key presses.</summary>
    public class YesContext : BaseContext
    {
        public Action? OnYes;
    }

    public class YesNoContext : BaseContext
    {
        public Action? OnYes;
        public Action? OnNo;
    }

    /// <summary>A notice with a single "close" button.</summary>
    public class CloseContext : BaseContext;

    /// <summary>A dialog with freely chosen buttons and lines of text. If it has no buttons, the caller has to close it.</summary>
    public class CustomConfirmContext : BaseContext
    {
        public ButtonContext[]? ButtonContexts;

        /// <summary>
        /// The lines of the body, each with a style of its own. If there are any, <see cref="BaseContext.BodyTextId"/> isn't shown.
        /// </summary>
        public BodyTextContext[]? BodyTextContexts;

        /// <summary>
        /// Whether the back key does nothing. For decisions that can't be undone, so that one key press too many doesn't make them.
        /// </summary>
        public bool IgnoresBackKey;

        public override IEnumerator FillSample()
        {
            yield return base.FillSample();
            ButtonContexts = [new() { Color = ButtonColor.Blue, TextId = "Popup002" }, new() { Color = ButtonColor.Yellow, TextId = "Popup004" }];
        }
    }
}
