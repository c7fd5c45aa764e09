using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up in which the player enters a line of text, such as a name. The text isn't checked here: the opener has to do that.</summary>
public sealed class TextEditPopupView : FramedPopupView, IViewDidAddHandler
{
    [FromScene] private StandardText titleText = null!, limitText = null!, placeholderText = null!;
    [FromScene] private StandardInputField inputField = null!;
    private Context context = new();

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        inputField.Limit = context.TextLimit;
        UpdateText();
        yield break;
    }

    private void UpdateText()
    {
        Popup.TitleText.SetTextId(context.HeaderTextId);
        titleText.SetTextId(context.BodyTextId);
        limitText.SetTextId(context.LimitTextId, context.TextLimit);
        inputField.Text = context.ContentText;
        placeholderText.Object.Active = context.PlaceholderTextId is not null;
        if (context.PlaceholderTextId is { } id) placeholderText.SetTextId(id);
    }

    private void OnDeceide() => Close(() => context.OnDeceide?.Invoke(inputField.Text));

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Called with the text that the player has entered. It may be empty.</summary>
        public Action<string>? OnDeceide;
        public string ContentText = "", HeaderTextId = "", BodyTextId = "";

        /// <summary>Id of the text that tells the maximum length. The text has one parameter, which is <see cref="TextLimit"/>.</summary>
        public string LimitTextId = "";
        public string? PlaceholderTextId;
        public int TextLimit = 10;

        public override IEnumerator FillSample()
        {
            (HeaderTextId, BodyTextId, LimitTextId, ContentText) = ("IdolMenuDeckEdit024", "IdolMenuDeckEdit025", "IdolMenuDeckEdit026", "Nine Stars");
            yield break;
        }
    }
}
