/*
 * Shows the letter from the context with the name it will carry, which follows the toggle. Yes
 * sends the letter, runs the opener's callback and then closes the pop-up. No closes it without
 * the callback, so the opener can take the callback as proof of sending.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows the player's letter before it is sent to the radio. The player can choose to send it anonymously.</summary>
public sealed class RadioPostConfirmView : FramedPopupView, IViewDidAddHandler
{
    private const string AnonymousTextId = "Radio019";

    [FromScene] private StandardText userName = null!, postContent = null!;
    [FromScene] private StandardToggle secret = null!;
    private Context context = new();

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>()!;
        postContent.Text = context.PostContent;
        // Called directly so that the name matches the toggle's initial state before the player
        // touches it.
        OnValueChanged(secret.IsOn);
        yield break;
    }

    private void OnValueChanged(bool isOn)
    {
        // The anonymous name is a text id, but the nickname is plain text, so the flag has to
        // change with the toggle.
        userName.TextIdValid = isOn;
        if (isOn) userName.SetTextId(AnonymousTextId);
        else userName.Text = UserService.Instance.StructCache.Get<UserStruct>()?.Nickname ?? "";
    }

    private void OnClickYesButton()
    {
        if (!IsClosing) StartStep(Send());
    }

    private IEnumerator Send()
    {
        yield return APIService.Instance.SendAsync("radio/post", new RadioPostStruct(context.Recruitment.RadioId, context.PostContent, secret.IsOn));
        // Runs before closing, so the writing screen below has already switched to its posted
        // state.
        context.OnClose?.Invoke();
        Close();
    }

    private void OnClickNoButton() => Close();

    public sealed class Context : TivaneViewContext
    {
        public RadioRecruitmentStruct Recruitment = new();
        public string PostContent = "";

        /// <summary>Called after the player's letter has been sent to the radio show.</summary>
        public Action? OnClose;

        public override IEnumerator FillSample()
        {
            PostContent = "The sound of nine people being quiet at once!";
            yield return APIService.Instance.SendAsync("radio/collect", new RadioTopStruct(), top => Recruitment = top.Recruitment);
        }
    }
}
