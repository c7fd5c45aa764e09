/*
 * Fills the screen from the recruitment in its context, which also supplies the show's id when the
 * letter is sent. Typing enables the post button, and the end of editing shortens the text. The
 * post button only opens the confirmation pop-up, which does the sending and calls back so that
 * this screen replaces its input field with the posted notice.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Screen on which the player writes a letter to the next radio show. It shows the show's question, and the prize if the letter is read.
/// </summary>
public sealed class RadioPostView : TivaneViewBase, IViewDidLoadHandler, IViewDidAddHandler
{
    [FromScene] private ImageSelector characterIcon = null!, nextThemeFrame = null!;
    [FromScene] private Image characterNameBack = null!, prizeIcon = null!;
    [FromScene] private StandardText characterName = null!, nextTheme = null!, themeDescription = null!, prizeQuantity = null!, prizeName = null!,
        prizeDescription = null!;
    [FromScene] private StandardInputField inputField = null!;

    /// <summary>Shown instead of the input field after the player has sent a letter to the radio show.</summary>
    [FromScene] private SceneObject posted = null!;
    [FromScene] private StandardButton postButton = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>()!;
        var recruitment = context.Recruitment;
        // The character's id selects the icon and the frame, and below also the colour and the
        // name's text id.
        characterIcon.SelectedKey = nextThemeFrame.SelectedKey = recruitment.CharacterId;
        characterNameBack.Color = IdolColor.Of(recruitment.CharacterId);
        characterName.SetTextId("IdolName" + recruitment.CharacterId);
        nextTheme.SetTextId(recruitment.Theme);
        themeDescription.SetTextId(recruitment.Description);
        // Only the first prize is displayed. With an empty list, the prize fields keep what the
        // scene contains.
        if (recruitment.Present.PresentGoodsList.ListData is [var prize, ..])
        {
            prizeIcon.Load(prize.PicturePath);
            prizeQuantity.SetTextParams(prize.Quantity);
            prizeName.SetTextId(prize.Name);
            prizeDescription.SetTextId(recruitment.PresentDescription);
        }
        ShowPosted(recruitment.IsPosted);
        yield break;
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        yield break;
    }

    private void ShowPosted(bool isPosted)
    {
        (inputField.Object.Active, posted.Active) = (!isPosted, isPosted);
        // Only switches the button off. Switching it on is left to the input handler, because a
        // letter that isn't posted yet may still be empty.
        if (isPosted) postButton.Interactable = false;
    }

    private void OnValueChanged() => postButton.Interactable = inputField.Text.Length > 0;

    /// <summary>Shortens the player's letter to its first line, and to the input field's limit.</summary>
    private void OnEndEdit()
    {
        // Splitting an empty text still gives one empty string, so the index is valid. With a
        // limit of 3, "Hello\nBye" first becomes "Hello" and then "Hel".
        var line = inputField.Text.Split('\n')[0];
        inputField.Text = line.Length > inputField.Limit ? line[..inputField.Limit] : line;
    }

    /// <summary>
    /// The pop-up gets the text as it is at this moment. If the player declines there, the callback
    /// doesn't run and the letter stays editable.
    /// </summary>
    private void OnClickPostButton() =>
        ViewService.Instance.AddView(new RadioPostConfirmView.Context
        {
            Recruitment = context.Recruitment,
            PostContent = inputField.Text,
            OnClose = () => ShowPosted(true),
        });

    private void OnClickBackButton() => ViewService.Instance.ChangeView(new RadioView.Context());

    public sealed class Context : TivaneViewContext
    {
        public RadioRecruitmentStruct Recruitment = new();

        public override IEnumerator FillSample() => APIService.Instance.SendAsync("radio/collect", new RadioTopStruct(), top => Recruitment = top.Recruitment);
    }
}
