/*
 * Shows the values handed over in the context and reports the answer only through its two
 * callbacks. It stores and sends nothing itself: the input form's OnYes does the sending.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up that shows the names and the birthday that a new player has entered, and asks whether they are right.</summary>
public sealed class TutorialUserInputConfirmView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private StandardText scenarionameText = null!, nicknameText = null!, birthdayText = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        // Without a matching context the initial one stays, so the texts get empty names and 1/1
        // instead of failing on null.
        context = viewLoadEvent.GetContext<Context>() ?? context;
        scenarionameText.SetTextParams(context.Familyname, context.Firstname);
        nicknameText.SetTextParams(context.Nickname);
        birthdayText.SetTextParams(context.Birthmonth, context.Birthday);
        yield break;
    }

    private void OnYes() => Close(context.OnYes);

    /// <summary>
    /// The input form leaves OnNo null, so "no" only closes the pop-up.
    /// </summary>
    private void OnNo() => Close(context.OnNo);

    public sealed class Context : TivaneViewContext
    {
        /// <summary>
        /// The input form has already replaced empty names with the defaults, so the player
        /// confirms exactly what will be sent.
        /// </summary>
        public string Familyname = "", Firstname = "", Nickname = "";
        /// <summary>
        /// Both count from 1: list indices 1 and 28 in the form arrive as 2 and 29, for 29
        /// February.
        /// </summary>
        public int Birthmonth = 1, Birthday = 1;
        public Action? OnYes;
        public Action? OnNo;

        public override IEnumerator FillSample()
        {
            (Familyname, Firstname, Nickname) = ("Keys", "Robin", "Robin");
            yield break;
        }
    }
}
