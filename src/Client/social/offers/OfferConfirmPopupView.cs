using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks the player to confirm which two idols are sent to an offer.</summary>
public sealed class OfferConfirmPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private StandardText title = null!, charaName1 = null!, charaName2 = null!;
    [FromScene] private Image charaIcon1 = null!, charaIcon2 = null!, charaNameFrame1 = null!, charaNameFrame2 = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>()!;
        title.SetTextId(context.Offer.Title);
        Show(context.Chara1, charaIcon1, charaNameFrame1, charaName1);
        Show(context.Chara2, charaIcon2, charaNameFrame2, charaName2);
        yield break;
    }

    private void Show(string characterId, Image icon, Image nameFrame, StandardText name)
    {
        icon.Load($"Tivane/Common/Image/Portrait/{characterId}.png");
        nameFrame.Color = IdolColor.Of(characterId);
        name.SetTextId("IdolName" + characterId);
    }

    private void OnClickYesButton() => Close(() => context.OnYes?.Invoke(context.Chara1, context.Chara2));

    private void OnClickNoButton() => Close();

    public sealed class Context : TivaneViewContext
    {
        public OfferStruct Offer = new();

        /// <summary>Ids of the two idols, in the order in which the player has selected them.</summary>
        public string Chara1 = "", Chara2 = "";

        /// <summary>Called with the ids of both idols after the pop-up has closed.</summary>
        public Action<string, string>? OnYes;

        public override IEnumerator FillSample()
        {
            yield return APIService.Instance.SendAsync("offer/collect", new OfferList(), list => Offer = list.ListData[0]);
            (Chara1, Chara2) = (Offer.CharacterIdList[0], Offer.CharacterIdList[1]);
        }
    }
}
