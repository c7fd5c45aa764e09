using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows how many medals the player has received for withdrawn cards.</summary>
public sealed class IdolMenuWithdrawalResultPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private StandardText peopleCountText = null!, medalCountText = null!, medalPlusCountText = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        peopleCountText.SetTextParams(context.PeopleCount);
        medalCountText.SetTextParams(context.UserHoldMedal);
        medalPlusCountText.SetTextParams(context.PlusMedal);
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeReceive);
        yield break;
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Number of cards that were withdrawn.</summary>
        public int PeopleCount;

        /// <summary>The player's medals after the withdrawal, and how many of them are new.</summary>
        public int UserHoldMedal, PlusMedal;

        public override IEnumerator FillSample()
        {
            (PeopleCount, UserHoldMedal, PlusMedal) = (3, 80, 60);
            yield break;
        }
    }
}
