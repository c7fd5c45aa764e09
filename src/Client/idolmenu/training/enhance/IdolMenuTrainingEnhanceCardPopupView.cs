using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lets the player pick the copies of a card that its enhancement uses up.</summary>
public sealed class IdolMenuTrainingEnhanceCardPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private CardPicker picker = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        yield return picker.LoadCopies(context.SelectCard!, context.NeedCardCount);
    }

    private void OnDecide()
    {
        var cards = picker.Picked;
        ViewService.Instance.AddView(new IdolMenuTrainingEnhanceConfirmPopupView.Context
        {
            Cards = cards,
            StartEnhance = () =>
            {
                context.StartEnhance?.Invoke(cards);
                Close();
            },
        });
    }

    public sealed class Context : TivaneViewContext
    {
        public int NeedCardCount;

        /// <summary>The card that is to be enhanced.</summary>
        public UserCardBaseStruct? SelectCard;

        /// <summary>Called with the picked copies when the player has confirmed, just before this pop-up closes.</summary>
        public Action<List<UserCardBaseStruct>>? StartEnhance;

        public override IEnumerator FillSample()
        {
            NeedCardCount = 2;
            yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), cards => SelectCard = cards.ListData[^1]);
        }
    }
}
